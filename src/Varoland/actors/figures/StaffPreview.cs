namespace Varoland;

/// <summary>Somebody who would like to work in the market.</summary>
public sealed class StaffPreview : FigureGraphic
{
    const int VARIATIONS = 3;

    public StaffEntity? Entity { get; private set; }

    public void Init(StaffEntity entity)
    {
        Entity = entity;
        Wear(new(Portrait.LookOf(entity)));
    }

    /// <summary>Somebody else, dressed as one is at the market's level.</summary>
    public void Shuffle()
    {
        int level = GameManager.GetInstance().Market?.Level ?? 2;
        if (EntityLoader.GetInstance().TryGetStaff(level, Host.Random.Next(2) == 0) is not { } entity)
            return;
        foreach (var color in entity.Colors)
            color.GetRandom(true);
        entity.Variation = Host.Random.Next(VARIATIONS);
        Init(entity);
    }

    public void Wave() => Play(Art.Clips.Greet, Art.Clips.Greet.Length);
}
