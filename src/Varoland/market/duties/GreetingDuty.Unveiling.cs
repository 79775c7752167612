namespace Varoland;

// A grown market is looked at before it is spoken of: the view passes over it, what it has sparkles, and who is there cheers.
public sealed partial class GreetingDuty
{
    const float SWEEP_SECONDS = 2.2f;
    const float CHEER_SECONDS = 1.8f;
    const int VOICES = 3;

    /// <summary>Seen from afar.</summary>
    const float CONFETTI_SCALE = 2.2f;

    /// <summary>How far from its middle the view passes over the floor, as a part of its breadth in the picture.</summary>
    const float SWEEP_REACH = 0.3f;

    /// <summary>A sound for each thing would be a din.</summary>
    const float SOUND_PAUSE = 0.3f;

    /// <summary>The way over the floor that leads to the right in the window.</summary>
    static readonly Vector3 Rightwards = Vector3.Normalize(new(1, 0, -1));

    static readonly Func<float, float> Glide = Ease.Named("easeInOutSine");

    bool isUnveiling;
    UIDialogPemby? card;

    /// <summary>The new shop is shown, or its card read: nothing else comes up, and nobody misses anything.</summary>
    public bool IsCelebrating => isUnveiling || card.Alive() is { IsActive: true };

    IEnumerator<Wait> Unveil(UI ui, Action then)
    {
        isUnveiling = ui.LockEnabled = true;
        var middle = new Vector3(Market.Size.X, 0, Market.Size.Y) / 2;
        var reach = Rightwards * (Market.Size.X + Market.Size.Y) / MathF.Sqrt(2) * SWEEP_REACH;
        var camera = ui.CameraController;
        camera?.CenterCamera(middle - reach, CameraController.ZoomFocus, pushZoom: false);
        while (SceneLoader.GetInstance().IsActive)
            yield return Wait.Frame;

        var things = new Queue<Element>(ElementManager.GetInstance().GetElements<Element>().OrderBy(AcrossWindow));
        double start = Time.Now,
            seenSince = Time.RealNow,
            soundAt = start;
        for (float part = 0; part < 1 && !IsCutShort(seenSince); )
        {
            yield return Wait.Frame;
            part = Math.Min(1, (float)(Time.Now - start) / SWEEP_SECONDS);
            var at = middle + reach * (2 * Glide(part) - 1);
            camera?.CenterCamera(at, pushZoom: false);
            Cheer();
            while (things.TryPeek(out var next) && (part == 1 || AcrossWindow(next) < Vector3.Dot(at, Rightwards)))
            {
                things.Dequeue().PlayNewContentEffect();
                if (Time.Now < soundAt)
                    continue;
                SoundManager.GetInstance().Play(SoundTag.FX_BUILD);
                soundAt = Time.Now + SOUND_PAUSE;
            }
        }

        SoundManager.GetInstance().Play(SoundTag.FX_EVENT_CONFETTI);
        foreach (var customer in ActorManager.GetInstance().Customers.DistinctBy(static c => (c.Type, c.IsMale)).Take(VOICES))
            UIMarketAdapter.Greet(customer);
        foreach (var place in new[] { middle - reach, middle, middle + reach })
        {
            var confetti = EffectManager.GetInstance().CreateEffect(EffectTag.CONFETTI, place + Vector3.UnitY * 2, null, 0);
            confetti.Object.LocalScale = new(CONFETTI_SCALE);
        }
        start = Time.Now;
        for (float part = 0; part < 1 && !IsCutShort(seenSince); )
        {
            yield return Wait.Frame;
            part = Math.Min(1, (float)(Time.Now - start) / CHEER_SECONDS);
            float away = Glide(Math.Min(1, part * 2));
            float zoom = float.Lerp(CameraController.ZoomFocus, CameraController.ZoomMinimum, away);
            camera?.CenterCamera(middle + reach * (1 - away), zoom, pushZoom: false);
            Cheer();
        }
        camera?.CenterCamera(middle, CameraController.ZoomMinimum, pushZoom: false);
        isUnveiling = ui.LockEnabled = false;
        then();
    }

    /// <summary>Who is still at it goes on.</summary>
    static void Cheer()
    {
        foreach (var actor in ActorManager.GetInstance().Actors)
            if (!actor.IsBound)
                actor.TriggerTapAnimation();
    }

    static float AcrossWindow(Element element) => Vector3.Dot(element.GetCenter(), Rightwards);

    bool IsCutShort(double since) => Host.Pointer.LatestTouch > since || Host.Keyboard.Held.Count > 0;
}
