namespace Varoland;

/// <summary>Leads from slide to slide: the new one comes in from the side while the old one goes.</summary>
public sealed class StorySlides : Component
{
    public const string TRIGGER_NEXT_SLIDE = "NextSlide";
    public const string TRIGGER_PREVIOUS_SLIDE = "PreviousSlide";
    const float SECONDS = 0.55f;

    readonly List<SceneObject> slides = [];
    int shown;
    int gone = -1;
    double since = double.NegativeInfinity;

    protected override void Created()
    {
        slides.AddRange(Object.Children);
        foreach (var slide in slides)
            slide.Active = slide == slides[0];
    }

    /// <summary>Has a slide drawn before it is shown.</summary>
    public void Prepare(int number)
    {
        float unitPixels = Above<Canvas>()!.ScaleFactor;
        foreach (var place in slides[number].AllBelow<Backdrop>(inactive: true))
            place.Prepare(unitPixels);
        foreach (var figure in slides[number].AllBelow<Flipbook>(inactive: true))
            figure.Prepare(unitPixels);
    }

    public void SetTrigger(string trigger)
    {
        int next = Math.Clamp(shown + (trigger == TRIGGER_NEXT_SLIDE ? 1 : -1), 0, slides.Count - 1);
        if (next == shown)
            return;
        if (gone >= 0)
            Leave();
        (gone, shown, since) = (shown, next, Time.Now);
        slides[shown].Active = true;
        Place(0);
    }

    protected override void EachFrame()
    {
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
