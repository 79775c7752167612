namespace Varoland;

/// <summary>Tells the story in three slides before the first market.</summary>
public sealed partial class Intro : Component, IPointerClick
{
    const int LAST_SLIDE = 3;
    const float REMINDER_SECONDS = 5;

    Button next = null!;
    Button previous = null!;
    Button country = null!;
    LocalizedText text = null!;
    Image nextSign = null!;
    StorySlides stage = null!;
    int currentSlide = 1;
    bool isOver;

    protected override void Started()
    {
        StartRoutine(Open());
        next.ClearListeners();
        next.Clicked += NextSlide;
        previous.ClearListeners();
        previous.Clicked += PreviousSlide;
        country.Clicked += ChooseAgain;
        ShowSlide();
        TheSounds.PlayCrossFade(SoundTag.MUSIC_STORY_VARIANT_A, true);
        Report();
    }

    /// <summary>Lifts the overlay as soon as the first slide is drawn, and has the others drawn meanwhile.</summary>
    IEnumerator<Wait> Open()
    {
        const double longestWait = 10;
        double begun = Time.RealNow;
        bool isSeen = Host.Screen.IsLive;
        SceneLoader.GetInstance().Hold();
        if (isSeen)
        {
            stage.Prepare(0);
            yield return Wait.Until(() => Host.Rasters.Pending == 0 || Time.RealNow > begun + longestWait);
        }
        Scenes.HideLoader(0);
        // Ask for the next slides' pictures again and again: unused ones are dropped from the cache, and some players read slowly.
        while (isSeen && currentSlide < LAST_SLIDE)
        {
            for (int slide = currentSlide; slide < LAST_SLIDE; slide++)
                stage.Prepare(slide);
            yield return Wait.Seconds(REMINDER_SECONDS);
        }
    }

    protected override void EachFrame()
    {
        if (Host.Keyboard.WasPressed(Key.Right))
            NextSlide();
        else if (Host.Keyboard.WasPressed(Key.Left))
            PreviousSlide();
    }

    void ShowSlide()
    {
        text.Key = "story_" + currentSlide;
        previous.Object.Active = currentSlide > 1;
        nextSign.Picture = Kit.Sign(currentSlide == LAST_SLIDE ? "check" : "right");
    }

    void Report() =>
        TrackingManager
            .GetInstance()
            .LogEvent(
                TrackingCategory.INTRO,
                TrackingAction.SEEN,
                TrackingLabel.INTROSCREENID,
                CustomDimension.INTROSCREENID,
                currentSlide.ToString()
            );

    /// <summary>A tap anywhere turns the page, as in any story.</summary>
    public void OnPointerClick(PointerEvent e) => NextSlide();

    public void NextSlide()
    {
        if (isOver)
            return;
        if (currentSlide == LAST_SLIDE)
        {
            isOver = true;
            TheOptions.SetBool(GameManager.KEY_INTRO_PENDING, false);
            StartRoutine(OpenMarket());
            return;
        }
        currentSlide++;
        ShowSlide();
        TheSounds.Play(SoundTag.FX_UI_BUTTON_TAP);
        stage.SetTrigger(StorySlides.TRIGGER_NEXT_SLIDE);
        Report();
    }

    /// <summary>Back to the first questions, for whoever can't read the story.</summary>
    void ChooseAgain()
    {
        if (isOver)
            return;
        isOver = true;
        TheSounds.Play(SoundTag.FX_UI_BUTTON_TAP);
        TheLanguage.AskAgain();
        Scenes.Load(Scene.LOADER, autoHide: true, noSave: true);
    }

    static IEnumerator<Wait> OpenMarket()
    {
        TheSounds.Play(SoundTag.FX_UI_COLLECT);
        yield return Wait.Seconds(0.33);
        var game = TheGame;
        game.LoadMarket(game.MARKET_INDEX_DEFAULT);
    }

    public void PreviousSlide()
    {
        TheSounds.Play(SoundTag.FX_UI_BUTTON_TAP);
        if (currentSlide == 1 || isOver)
            return;
        currentSlide--;
        ShowSlide();
        stage.SetTrigger(StorySlides.TRIGGER_PREVIOUS_SLIDE);
        Report();
    }
}
