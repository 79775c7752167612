namespace Varoland;

/// <summary>A kind of work for the staff, told in the row of the thing at which it is done: <see cref="ElementKinds"/>.</summary>
public abstract class JobKind(Intent intent, string icon)
{
    const string ICON = "Textures/UI/ui_";

    public Intent Intent => intent;

    /// <summary>Its picture in the wheel of an employee.</summary>
    public string Icon => ICON + "btn_action_" + icon;

    /// <summary>Its picture in the list of all employees, which mostly is the same.</summary>
    public string ListIcon
    {
        get => field ?? Icon;
        init => field = ICON + "staffmanager_task_" + value;
    }

    /// <summary>Its name, as a key.</summary>
    public string Text => $"ui_staff_job_{(int)intent}";

    /// <summary>The market's level from which on there is such work; without a word, that of the first of these things.</summary>
    public Func<GameManager, int>? FirstLevel { get; init; }

    /// <summary>Somebody stays at each place; else one goes from the nearest to the next.</summary>
    public bool IsPost { get; init; } = true;

    /// <summary>The class of the things at which it is done.</summary>
    public abstract Type Place { get; }

    /// <summary>Where somebody is wanted now.</summary>
    public abstract List<Element> FindPlaces(ElementManager floor);

    /// <summary>An employee who was sent there still finds something to do.</summary>
    public abstract bool Holds(Interactable place);
}

public sealed class JobKind<T>(Intent intent, string icon) : JobKind(intent, icon)
    where T : Element
{
    public Func<ElementManager, IEnumerable<T?>> Places { get; init; } = static floor => floor.GetElements<T>();

    /// <summary>Who is on the way turns back when this doesn't hold any more.</summary>
    public Func<T, bool> IsWorth { get; init; } = static _ => true;

    public override Type Place => typeof(T);

    public override List<Element> FindPlaces(ElementManager floor) => [.. Places(floor).OfType<T>().Where(static p => !p.IsBound)];

    public override bool Holds(Interactable place) => place is T here && IsWorth(here);
}
