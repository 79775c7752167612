/*
 * Ties the three switches to the sound settings and the wish for push messages, and the two
 * buttons to their handlers. Init sets each switch from the stored value before it listens to it,
 * so that opening the tab neither writes nor reports a change. A like sets hearts and mascot in
 * motion for a while, and a reset has to pass a dialog first.
 */
namespace Varoland;

/// <summary>Settings, and a new beginning.</summary>
public sealed partial class UIMainMenuTabMore : UIMenuTab
{
    const float CHEER_SECONDS = 2.5f;

    UISwitch music = null!;
    UISwitch sound = null!;
    UISwitch push = null!;
    Button reset = null!;
    Button like = null!;
    Pemby pemby = null!;
    readonly SceneObject[] hearts = new SceneObject[3];

    /// <summary>
    /// The Looks template must have filled the fields before this runs, since the wiring uses them
    /// at once.
    /// </summary>
    public override void Init(CanvasTag canvas, bool active = true)
    {
        Wire(reset, OnResetButtonClicked);
        Wire(like, OnLikeButtonClicked);
        base.Init(canvas, active);
        var sounds = TheSounds;
        (music.IsOn, sound.IsOn) = (sounds.MusicEnabled, sounds.SoundEnabled);
        music.OnToggleChanged.Listen(this, () => sounds.MusicEnabled = music.IsOn);
        var messages = CloudMessagingManager.GetInstance();
        push.IsOn = messages.IsWanted;
        push.OnToggleChanged.Listen(this, () =>
        {
            messages.IsWanted = push.IsOn;
            // Reports count those who have had enough.
            TrackingManager
                .GetInstance()
                .LogEvent(
                    TrackingCategory.MAINMENUE,
                    TrackingAction.PUSHOPTION,
                    TrackingLabel.SWITCH,
                    CustomDimension.PUSCHENABLED,
                    push.IsOn ? "0" : "1"
                );
        });
        sound.OnToggleChanged.Listen(this, () => sounds.SoundEnabled = sound.IsOn);
    }

    /// <summary>It's mutual.</summary>
    void OnLikeButtonClicked()
    {
        foreach (var heart in hearts)
            heart.Swell();
        pemby.SetState(Pemby.STATE_CHEER);
        // A second like within the 2.5 seconds starts the wait anew; without this, the first call
        // would end the new cheer too soon.
        CancelDelay(CalmDown);
        Delay(CHEER_SECONDS, CalmDown);
    }

    void CalmDown() => pemby.SetState(Pemby.STATE_WELCOME);

    static void OnResetButtonClicked() =>
        TheDialogs.CreateStartOverDialog(CloudSaveManager.GetInstance().DescribeCurrent(), static (_, id) =>
        {
            if (id == UIDialogStartOver.BUTTON_NEW)
                WhoPlays.LetPlay(null, static outcome => UIAccount.TellWhyNot(outcome, null));
            // Just the positive button gets past this point; another answer leaves the running
            // game as it is.
            if (id != UIDialogDual.BUTTON_POSITIVE)
                return;
            // Report and hiding of the menu come before ResetGame. If there is no market, the
            // hiding is skipped and the reset goes on.
            TrackingManager.GetInstance().LogEvent(TrackingCategory.MAINMENUE, TrackingAction.RESETGAME);
            TheGame.Market?.UI_ADAPTER.SetMainMenuVisibility(false, -1, 0);
            TheGame.ResetGame(false);
        });
}
