namespace Varoland;

/// <summary>Leads from slide to slide: the new one comes in from the side while the old one goes.</summary>
public sealed class StorySlides : Component
{
    public const string TRIGGER_NEXT_SLIDE = "NextSlide";
    public const string TRIGGER_PREVIOUS_SLIDE = "PreviousSlide";
    const float SECONDS = 0.55f;

    /// <summary>A slow machine may draw for so long before an unfinished slide comes in.</summary>
    const double PATIENCE = 10;

    readonly List<SceneObject> slides = [];
    int shown;
    int wanted;
    double wantedSince;
    int gone = -1;
    double since = double.NegativeInfinity;

    protected override void Created()
    {
        slides.AddRange(Object.Children);
        foreach (var slide in slides)
            slide.Active = slide == slides[0];
    }

    float UnitPixels => Above<Canvas>()!.ScaleFactor;

    /// <summary>Has a slide drawn before it is shown.</summary>
    public void Prepare(int number)
    {
        foreach (var place in slides[number].AllBelow<Backdrop>(inactive: true))
            place.Prepare(UnitPixels);
        foreach (var figure in slides[number].AllBelow<Flipbook>(inactive: true))
            figure.Prepare(UnitPixels);
    }

    /// <summary>The one before stays until there is something to see.</summary>
    bool IsDrawn(int number) =>
        !Host.Screen.IsLive
        || Time.RealNow > wantedSince + PATIENCE
        || slides[number].AllBelow<Backdrop>(inactive: true).All(p => p.IsDrawn(UnitPixels))
            & slides[number].AllBelow<Flipbook>(inactive: true).All(f => f.IsDrawn(UnitPixels));

    public void SetTrigger(string trigger)
    {
        wanted = Math.Clamp(wanted + (trigger == TRIGGER_NEXT_SLIDE ? 1 : -1), 0, slides.Count - 1);
        wantedSince = Time.RealNow;
        Turn();
    }

    void Turn()
    {
        if (wanted == shown || !IsDrawn(wanted))
            return;
        if (gone >= 0)
            Leave();
        (gone, shown, since) = (shown, wanted, Time.Now);
        slides[shown].Active = true;
        Place(0);
    }

    protected override void EachFrame()
    {
        Turn();
        if (gone < 0)
            return;
        float t = (float)((Time.Now - since) / SECONDS);
        Place(Math.Min(1, t));
        if (t >= 1)
            Leave();
    }

    void Leave()
    {
        slides[gone].Active = false;
        gone = -1;
    }

    void Place(float t)
    {
        float eased = 1 - MathF.Pow(1 - t, 3),
            side = shown > gone ? 1 : -1,
            width = Object.Rect!.Width;
        Put(slides[shown], side * width * (1 - eased));
        if (gone >= 0)
            Put(slides[gone], -side * width * 0.3f * eased);
        slides[Math.Max(shown, gone)].MoveToFront();

        static void Put(SceneObject slide, float x) => slide.Rect!.AnchoredPosition = new(x, 0);
    }
}
