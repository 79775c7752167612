namespace Art;

/// <summary>
/// Everybody as they stand, from the front and from behind, by the names of their records. On the floor they move: there their parts are
/// put together anew in every frame.
/// </summary>
public static partial class Gallery
{
    const string PEOPLE_FOLDER = "Textures/People/";

    static void HangPeople()
    {
        for (int i = 0; i < Figures.People.Length; i++)
        {
            var (_, him, her) = Figures.People[i];
            Stand($"Customer_g{i + 1}_male", him);
            Stand($"Customer_g{i + 1}_female", her);
            Stand($"Customer_g{i + 1}_winter", (i % 2 == 0 ? her : him).InWinter());
        }
        for (int market = 2; market <= 5; market++)
        {
            Stand($"Staff_m{market}_male", Figures.Staff(1, market));
            Stand($"Staff_m{market}_female", Figures.Staff(0, market));
        }
        for (int i = 0; i < Figures.Clowns.Length; i++) Stand($"Clown_{i + 1}", Figures.Clowns[i]);
        for (int i = 0; i < Pug.Pack.Length; i++) Stand($"Pug_{i + 1}", Pug.Pack[i]);
        foreach (var mascot in new[] { Mascot.Pemby, Mascot.Bazzo, Mascot.Quilla }) Stand(mascot.Name, mascot);
    }

    static void Stand(string name, IFigure who)
    {
        var room = new SkiaSharp.SKRect(-0.55f, -1.5f, 0.55f, 0.12f);
        foreach (bool back in new[] { false, true })
            Hang(PEOPLE_FOLDER + name + (back ? "_back" : ""), room, g => g.Contour(Pen.CONTOUR_WIDTH, Pen.CONTOUR_ALPHA,
                () => g.Card(0, 0, () => Rig.Draw(g, who, who is Pug ? Pug.Sit.At(0) : Clips.Stand.At(0.4f), back)), room));
    }
}
