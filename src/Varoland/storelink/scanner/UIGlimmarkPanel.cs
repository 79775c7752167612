/*
 * Takes a number from the field or the keypad and gives a large present for a valid one that
 * wasn't used before. Key presses arrive in NumberKeyboardnumberPressed, which edits the text
 * through SetText or hands it to OnTextConfirmed. There it is checked against the codes in
 * TheOptions and then against the range. Success stores the code and opens the present dialog,
 * failure opens an error dialog that empties the field. The panel doesn't close itself: its two
 * events tell the owner when to do so.
 */
using System.Globalization;

namespace Varoland;

/// <summary>Takes the numbers of promotions: each brings a large present, once.</summary>
public sealed partial class UIGlimmarkPanel : UIComponent
{
    public const int CODE_RANGE_MIN = 1_000_000;
    public const int CODE_RANGE_MAX = 9_000_000;

    /// <summary>
    /// The keypad sends 0 to 9 for the digits themselves, so the two other keys follow at 10 and
    /// 11.
    /// </summary>
    const int KEY_DELETE = 10;
    const int KEY_CONFIRM = 11;

    InputField m_InputField = null!;
    SceneObject m_ContentPanel = null!;
    UINumberKeyboard keyboard = null!;
    Button close = null!;

    public Event<Action> OnCloseButtonClick { get; } = new();
    public Event<Action> OnRewardDialogClicked { get; } = new();

    public override void Init(CanvasTag canvas, bool active = true)
    {
        keyboard.ButtonPressed.Listen(this, NumberKeyboardnumberPressed);
        Wire(close, () => OnCloseButtonClick.Tell());
        base.Init(canvas, active);
    }

    protected internal override void OnResume()
    {
        base.OnResume();
        // An accepted code hides the panel, so it has to be shown again on each return.
        m_ContentPanel.Active = true;
        m_InputField.Text = "";
        m_InputField.Activate();
    }

    public void SetText(string text)
    {
        // A limit of 0 means no limit. A text that is too long is dropped whole instead of cut, so
        // an eighth digit changes nothing.
        if (m_InputField.CharacterLimit == 0 || text.Length <= m_InputField.CharacterLimit)
            m_InputField.Text = text;
    }

    void NumberKeyboardnumberPressed(int index)
    {
        string written = m_InputField.Text;
        // In an empty field the delete key would ask for a length of -1; Math.Max turns it into 0
        // and the text stays empty.
        if (index == KEY_CONFIRM)
            OnTextConfirmed(written);
        else if (index == KEY_DELETE)
            SetText(written[..Math.Max(0, written.Length - 1)]);
        else
            SetText(written + index.ToString(CultureInfo.InvariantCulture));
    }

    public void OnTextConfirmed(string input)
    {
        var tracking = TrackingManager.GetInstance();
        int code = 0;
        // A used code is not parsed at all. NumberStyles.None lets only digits through, no sign,
        // space or separator. Both ends of the range count: 1000000 and 9000000 pass, 9000001
        // doesn't.
        bool isUsed = TheOptions.HasCode(input),
            isValid =
                !isUsed
                && int.TryParse(input, NumberStyles.None, CultureInfo.InvariantCulture, out code)
                && code is >= CODE_RANGE_MIN and <= CODE_RANGE_MAX;
        Host.Log.Info($"{input} is valid: {isValid}");
        if (isValid)
        {
            m_ContentPanel.Active = false;
            // Stored before the present is shown, so that HasCode can refuse the same number from
            // here on.
            TheOptions.SetCode(input);
            TheDialogs.ShowPresentDialog(PresentTag.LARGE, (_, _) => OnRewardDialogClicked.Tell());
            tracking.LogEvent(TrackingCategory.GLIMMARK, TrackingAction.CODEVALID, TrackingLabel.CODEUSED, code);
            return;
        }
        TheDialogs.CreateDualDialog(
            LanguageManager.GetString("dialog_error_title"),
            LanguageManager.GetString(isUsed ? "ui_glimmark_already_used" : "ui_glimmark_invalid_code"),
            UIDialogDual.MODE_POSTIVE,
            SoundTag.FX_UI_NOTIFICATION_ERROR,
            "Textures/UI/ui_icon_dialog_pemby_sad",
            (_, _) => m_InputField.Text = ""
        );
        tracking.LogEvent(TrackingCategory.GLIMMARK, isUsed ? TrackingAction.CODEALREADYUSED : TrackingAction.CODEINVALID);
    }
}
