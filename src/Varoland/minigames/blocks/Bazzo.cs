namespace Varoland;

/// <summary>Bazzo stands beside the waste press and enjoys every load.</summary>
public sealed class Bazzo : MascotGraphic
{
    protected override Art.Mascot Who => Art.Mascot.Bazzo;

    public void Greet() => Play(Art.Clips.Greet, Art.Clips.Greet.Length);

    public void Cheer(int times) => Play(Art.Mascot.Cheer, Art.Mascot.Cheer.Length * times);

    public void Nod() => Play(Art.Mascot.Tip, Art.Mascot.Tip.Length);
}
