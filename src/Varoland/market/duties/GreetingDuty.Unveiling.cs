namespace Varoland;

// A grown market is looked at before it is spoken of: the view goes from one group of things to the next, they sparkle, and who is
// there cheers.
public sealed partial class GreetingDuty
{
    const float SECONDS_PER_STOP = 1;
    const int MOST_STOPS = 3;
    const float CHEER_SECONDS = 2.4f;
    const int VOICES = 3;

    /// <summary>People fall in one after the other, and the confetti comes when they have.</summary>
    const float VOICE_PAUSE = 0.4f;
    const string CHEERING = "cheering";

    /// <summary>Seen from afar.</summary>
    const float CONFETTI_SCALE = 2.2f;

    /// <summary>What is so near to each other is seen at once, in units of the picture.</summary>
    const float GROUP_RADIUS = 3.5f;

    /// <summary>One thing after the other sparkles; a sound is heard with the first at each stop.</summary>
    const float SPARKLE_PAUSE = 0.1f;

    static readonly Func<float, float> Glide = Ease.Named("easeInOutSine");

    bool isUnveiling;
    UIDialogPemby? card;

    /// <summary>The new shop is shown, or its card read: nothing else comes up, and nobody misses anything.</summary>
    public bool IsCelebrating => isUnveiling || card.Alive() is { IsActive: true };

    IEnumerator<Wait> Unveil(UI ui, Action then)
    {
        isUnveiling = ui.LockEnabled = true;
        var middle = new Vector3(Market.Size.X, 0, Market.Size.Y) / 2;
        var stops = FindStops(middle);
        var at = stops[0];
        var camera = ui.CameraController;
        camera?.CenterCamera(at, CameraController.ZoomFocus, pushZoom: false);
        while (SceneLoader.GetInstance().IsActive)
            yield return Wait.Frame;

        var things = TheFloor.GetElements<Element>().OrderBy(static e => AcrossWindow(e.GetCenter())).ToList();
        double start = Time.Now,
            seenSince = Time.RealNow,
            sparkleAt = start,
            soundAt = start;
        for (float part = 0; part < 1 && !IsCutShort(seenSince); )
        {
            yield return Wait.Frame;
            part = Math.Min(1, (float)(Time.Now - start) / (SECONDS_PER_STOP * stops.Count));
            at = Along(stops, part);
            camera?.CenterCamera(at, pushZoom: false);
            Cheer();
            if (Time.Now < sparkleAt || things.Find(e => IsBeside(e.GetCenter(), at)) is not { } next)
                continue;
            things.Remove(next);
            next.PlayNewContentEffect();
            sparkleAt = Time.Now + SPARKLE_PAUSE;
            if (Time.Now < soundAt)
                continue;
            TheSounds.Play(SoundTag.FX_BUILD);
            soundAt = Time.Now + SECONDS_PER_STOP;
        }

        StartRoutine(CheerAloud(stops), CHEERING);
        start = Time.Now;
        for (float part = 0; part < 1 && !IsCutShort(seenSince); )
        {
            yield return Wait.Frame;
            part = Math.Min(1, (float)(Time.Now - start) / CHEER_SECONDS);
            float away = Glide(Math.Min(1, part * 2));
            float zoom = float.Lerp(CameraController.ZoomFocus, CameraController.ZoomMinimum, away);
            camera?.CenterCamera(Vector3.Lerp(at, middle, away), zoom, pushZoom: false);
            Cheer();
        }
        camera?.CenterCamera(middle, CameraController.ZoomMinimum, pushZoom: false);
        StopRoutines(CHEERING);
        isUnveiling = ui.LockEnabled = false;
        then();
    }

    static IEnumerator<Wait> CheerAloud(List<Vector3> stops)
    {
        foreach (var customer in ThePeople.Customers.DistinctBy(static c => (c.Type, c.IsMale)).Take(VOICES).ToList())
        {
            UIMarketAdapter.Greet(customer);
            yield return Wait.Seconds(VOICE_PAUSE);
        }
        TheSounds.Play(SoundTag.FX_EVENT_CONFETTI);
        foreach (var place in stops)
        {
            var confetti = EffectManager.GetInstance().CreateEffect(EffectTag.CONFETTI, place + Vector3.UnitY * 2, null, 0);
            confetti.Object.LocalScale = new(CONFETTI_SCALE);
        }
    }

    /// <summary>Where there is most to see, from left to right. What is new counts twice.</summary>
    List<Vector3> FindStops(Vector3 middle)
    {
        var rest = TheFloor
            .GetElements<Element>()
            .Select(static e => e.GetCenter())
            .Concat(NewThings.Select(static t => t.GetCenter()))
            .Where(p => TheUI?.CameraController?.IsNear(p) == true)
            .OrderBy(AcrossWindow)
            .ToList();
        var groups = new List<List<Vector3>>();
        while (rest.Count > 0)
        {
            var first = rest[0];
            groups.Add(rest.FindAll(p => IsBeside(p, first)));
            rest.RemoveAll(p => IsBeside(p, first));
        }
        var stops = groups
            .OrderByDescending(static g => g.Count)
            .Take(MOST_STOPS)
            .Select(static g => g.Aggregate(static (a, b) => a + b) / g.Count)
            .OrderBy(AcrossWindow)
            .ToList();
        return stops.Count > 0 ? stops : [middle];
    }

    /// <summary>The view rests at each stop, and glides to the next.</summary>
    static Vector3 Along(List<Vector3> stops, float part)
    {
        float way = Math.Clamp(part * stops.Count - 0.5f, 0, stops.Count - 1);
        int from = (int)way;
        return Vector3.Lerp(stops[from], stops[Math.Min(from + 1, stops.Count - 1)], Glide(way - from));
    }

    static bool IsBeside(Vector3 a, Vector3 b) =>
        Vector2.Distance(CameraController.InPicture(a), CameraController.InPicture(b)) < GROUP_RADIUS;

    /// <summary>Who is still at it goes on.</summary>
    static void Cheer()
    {
        foreach (var actor in ThePeople.Actors)
            if (!actor.IsBound)
                actor.TriggerTapAnimation();
    }

    static float AcrossWindow(Vector3 place) => CameraController.InPicture(place).X;

    bool IsCutShort(double since) => Host.Pointer.LatestTouch > since || Host.Keyboard.Held.Count > 0;
}
