namespace Varoland;

/// <summary>Somebody who would like to work in the market.</summary>
public sealed class StaffPreview : FigureGraphic
{
    const int VARIATIONS = 3;
    const int APPLICANTS = 6;

    public StaffEntity? Entity { get; private set; }

    public void Init(StaffEntity entity)
    {
        Entity = entity;
        Wear(new(Portrait.LookOf(entity)));
    }

    /// <summary>
    /// Somebody else, dressed as one is at the market's level: of a few who apply, the one who is least like the last one and the staff.
    /// </summary>
    public void Shuffle()
    {
        var known = ThePeople.Staff.Select(static s => s.Entity).Append(Entity).OfType<ActorEntity>().ToList();
        if (
            Enumerable.Range(0, APPLICANTS).Select(_ => Draw()).OfType<StaffEntity>().MinBy(a => known.Sum(k => Likeness(a, k))) is { } next
        )
            Init(next);
    }

    StaffEntity? Draw()
    {
        int level = TheGame.Market?.Level ?? 2;
        if (TheLists.TryGetStaff(level, Host.Random.Next(2) == 0) is not { } entity)
            return null;
        foreach (var color in entity.Colors)
            color.GetRandom(true);
        entity.Variation = Host.Random.Next(VARIATIONS);
        return entity;
    }

    /// <summary>Twins count most.</summary>
    static int Likeness(ActorEntity one, ActorEntity other)
    {
        int alike =
            (one.IsMale == other.IsMale ? 1 : 0)
            + (one.Variation == other.Variation ? 1 : 0)
            + one.Colors.Zip(other.Colors).Take(2).Count(static c => c.First.Values[0] == c.Second.Values[0]);
        return alike * alike * alike;
    }

    public void Wave() => Play(Art.Clips.Greet, Art.Clips.Greet.Length);
}
