namespace Varoland;

/// <summary>Gives the employees their work.</summary>
public sealed class JobDuty : MarketDuty
{
    /// <summary>So many people waiting to pay are a reason to open another till.</summary>
    const int LONG_LINE = 4;

    readonly List<Staff.Job> jobs = [];
    int counter;

    public Staff.Job? FindJob(Intent intent, Interactable target) => jobs.Find(j => j.Intent == intent && j.Target == target);

    public int GetJobCount(Intent intent) => jobs.Count(j => j.Intent == intent);

    public void Plan()
    {
        // An empty till keeps nobody, but whoever is on the way there goes on: two who changed places at each turn would never arrive.
        var before = jobs.ToList();
        jobs.RemoveAll(j => !j.IsActive || !j.Validate());
        foreach (var kind in JobKinds.Of(Market.Level))
        {
            var places = kind.FindPlaces(TheFloor);
            if (!kind.IsPost)
                ScheduleNearest(kind.Intent, places);
            else
                foreach (var place in places)
                    ScheduleOnce(kind.Intent, place, before.Find(j => j.Intent == kind.Intent && j.Target == place)?.Actor);
        }
        var tills = TheFloor.Checkouts;
        bool isCrowded = tills.Sum(static t => t.ActorCount) >= LONG_LINE;
        foreach (var till in tills)
            till.AskForCashier(isCrowded && FindJob(Intent.CASH_UP, till) == null);
    }

    void ScheduleOnce(Intent intent, Interactable target, Staff? staff)
    {
        if (FindJob(intent, target) == null)
            ScheduleJob(intent, target, staff is { IsDestroyed: false, IsBound: false } ? staff : null);
    }

    void ScheduleNearest(Intent intent, List<Element> elements)
    {
        elements.RemoveAll(e => FindJob(intent, e) != null);
        var idle = ThePeople.Staff.FindAll(s => !s.HasJob() && s.Accept(intent));
        if (elements.Count > 0 && idle.Count > 0 && FindNearestPair(elements, idle, out var staff) is { } target)
            ScheduleJob(intent, target, staff);
    }

    /// <summary>Gives a job to the employee, or to another one who is free for it.</summary>
    public bool ScheduleJob(Intent intent, Interactable target, Staff? staff)
    {
        if (staff == null || staff.HasJob() || !staff.Accept(intent))
            staff = ThePeople.FindStaff(intent, target, true);
        if (staff == null || !CanReach(staff, target, intent == Intent.FILL_UP))
            return false;
        jobs.Add(new(++counter, intent, staff, target));
        return true;
    }

    // Without a place to stand there is no work, even if the origin that stands for it can be reached.
    static bool CanReach(Staff staff, Interactable target, bool walk)
    {
        var place = target.GetWaitingPosition(staff, 0);
        return place != Vector3.Zero && (!walk || staff.IsDestinationReachableFromCurrentPos(place));
    }

    /// <summary>The element that lies nearest to one of the people, of those that can be reached; of several none, any.</summary>
    public static T? FindNearestPair<T>(List<T> elements, List<Staff> actors, out Staff? actor)
        where T : Element
    {
        var pairs = elements.ConvertAll(e => (Element: e, Actor: actors.MinBy(a => Distance(e, a))!));
        // Whether there is a way costs far more to know than how far it is.
        var near = pairs
            .OrderBy(p => Distance(p.Element, p.Actor))
            .Cast<(T Element, Staff Actor)?>()
            .FirstOrDefault(static p => CanReach(p!.Value.Actor, p.Value.Element, true))
            ?? pairs.Random();
        actor = near.Actor;
        return near.Element;

        static float Distance(Element element, Staff staff) => Vector2.Distance(element.Entity.Position, staff.Position);
    }
}
