namespace Varoland;

/// <summary>
/// A kind of thing that stands on the floor or around it. The catalogue, saved markets, pictures, sounds and `--check` follow the table of all
/// kinds, <see cref="ElementKinds"/>.
/// </summary>
public abstract class ElementKind
{
    /// <summary>The name of its class; with it the IDs of its records begin.</summary>
    public string Name => Element.Name;

    /// <summary>The file of its records.</summary>
    public required string List { get; init; }

    /// <summary>It has cells and pictures of its own; everything else is drawn with the surroundings.</summary>
    public bool IsOnFloor { get; init; } = true;

    /// <summary>It is found by its ID, to be bought or upgraded.</summary>
    public bool IsOffered { get; init; } = true;

    /// <summary>A saved market lists it; signs are kept one by one instead.</summary>
    public bool IsListed { get; init; } = true;

    /// <summary>The tab of the build catalogue that sells it; none for what comes with the market.</summary>
    public int? Tab { get; init; }

    /// <summary>Its menu offers upgrades and asks with two texts of its name; else a screen of its own sells them.</summary>
    public bool IsUpgradedInMenu { get; init; } = true;

    /// <summary>The keys of what is asked before an upgrade.</summary>
    public (string Title, string Message) UpgradeTexts =>
        ($"dialog_{InKeys(Name)}_upgrade_title", $"dialog_{InKeys(Name)}_upgrade_message");

    /// <summary>How the keys of texts name a thing: CartStation is cart_station there.</summary>
    public static string InKeys(string name) =>
        string.Concat(name.Select(static (c, i) => i > 0 && char.IsUpper(c) ? "_" + c : $"{c}")).ToLowerInvariant();

    /// <summary>What the staff does there.</summary>
    public JobKind? Job { get; init; }

    public abstract Type Record { get; }
    public abstract Type Element { get; }

    /// <summary>The catalogue's own records, for reading.</summary>
    public abstract IReadOnlyList<ElementEntity> Records { get; }

    /// <summary>What the build catalogue sells: of what comes in levels, the one that this market has been upgraded to.</summary>
    public IEnumerable<ElementEntity> GetOffers(MarketEntity market) =>
        Records
            .GroupBy(static r => r.Level == 0 ? r.ID! : IDFactory.WithoutLevels(r.ID!))
            .Select(things =>
            {
                // What only a larger market has is shown as it will be there.
                int level = things.Max(r => r.MarketLevel <= market.Level ? r.MarketLevel : 0);
                if (level == 0)
                    level = things.Min(static r => r.MarketLevel);
                var steps = things.Where(r => r.MarketLevel == level).ToList();
                return steps.Find(r => market.UpgradeInfo.Contains(r.ID!)) ?? steps[0];
            })
            .Select(r => Find(r.ID!)!);

    /// <summary>Heard when one is chosen in the build catalogue.</summary>
    public abstract SoundTag SoundOf(ElementEntity record);

    /// <summary>A copy of the record with that ID.</summary>
    public abstract ElementEntity? Find(string id);

    /// <summary>Puts one on the floor, where its record says.</summary>
    public abstract Element? Build(ElementManager floor, ElementEntity record);
}

public sealed class ElementKind<T, E> : ElementKind
    where T : Element, new()
    where E : ElementEntity, new()
{
    /// <summary>For kinds that take more than being put there.</summary>
    public Func<ElementManager, E, Element?> Builder { get; init; } =
        static (floor, record) => floor.CreateElement<T, E>(record, record.Position);

    /// <summary>Heard when it is chosen in the build catalogue.</summary>
    public Func<E, SoundTag> Sound { get; init; } = static _ => SoundTag.FX_BUILD;

    public override Type Record => typeof(E);
    public override Type Element => typeof(T);

    public override IReadOnlyList<ElementEntity> Records => TheLists.GetRecords<E>();

    public override SoundTag SoundOf(ElementEntity record) => Sound((E)record);

    public override ElementEntity? Find(string id) => TheLists.TryGet<E>(id);

    public override Element? Build(ElementManager floor, ElementEntity record) => Builder(floor, (E)record);
}
