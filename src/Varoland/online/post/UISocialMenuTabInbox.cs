/*
 * Shows the letters in TheInbox and answers those that need more than the base page does.
 * UILetterPage draws the list and calls OnShown, which marks the letters as read. Quiz and friend
 * requests are answered here, each between BeginAnswer and EndAnswer; other letters go on to the
 * base class.
 */
namespace Varoland;

/// <summary>All letters of other players.</summary>
public sealed partial class UISocialMenuTabInbox : UILetterPage
{
    const float READ_SECONDS = 0.1f;

    Button clear = null!;
    Button addFriends = null!;

    protected override IEnumerable<InboxEntity> Letters => TheInbox.Letters;

    public override void Init(CanvasTag canvas, bool active = true)
    {
        clear.OnTap(AskToEmpty);
        addFriends.OnTap(UISocialMenuTabFriends.AddFriends);
        base.Init(canvas, active);
    }

    static void AskToEmpty() =>
        TheDialogs.CreateDualDialog(
            LanguageManager.GetString("dialog_clear_inbox_title"),
            LanguageManager.GetString("dialog_clear_inbox_message"),
            UIDialogDual.MODE_FINAL,
            iconResId: "Textures/UI/ui_icon_dialog_pemby_sad",
            listener: static (_, id) =>
            {
                // Any other way out of the dialog leaves the inbox as it is.
                if (id == UIDialogDual.BUTTON_POSITIVE)
                    TheInbox.Empty();
            }
        );

    /// <summary>A letter that is shown counts as read; it looks new until the page is drawn another time.</summary>
    protected override void OnShown(List<InboxEntity> letters)
    {
        clear.Object.Active = letters.Count > 0;
        if (letters.Count > 0)
            TheHelp.Skip(HelpTag.SOCIAL_2);
        Explain(letters.Count > 0 ? HelpTag.SOCIAL_12 : HelpTag.SOCIAL_4);
        // Marks just the letters of the list that was shown; one that arrives within the 0.1
        // seconds stays new.
        Delay(READ_SECONDS, () => letters.ForEach(static letter => letter.Noticed = true));
    }

    public override void OnDualOptionSelected(InboxEntity entity, bool result)
    {
        if (entity.Tag == InboxTag.QUIZ_REQUEST)
            AnswerChallenge(entity, result);
        else if (entity.Tag == InboxTag.FRIEND_REQUEST)
            AnswerFriend(entity, result);
        else
            base.OnDualOptionSelected(entity, result);
    }

    void AnswerChallenge(InboxEntity entity, bool isAccepted)
    {
        // The market is checked first: once BeginAnswer has agreed, End must follow, and without a
        // market nothing would call it.
        if (TheGame.Market is not { } market || !TheInbox.BeginAnswer(entity))
            return;
        CurrentLayout = LAYOUT_LOADING;
        if (isAccepted)
            market.Observer.Quiz.AcceptChallenge(entity, _ => End());
        else
            QuizDuty.DeclineChallenge(entity, End);

        void End()
        {
            // Both answers end here. The letter must be released before the redraw, or its row
            // would still show as waiting, since UIInboxItem asks TheInbox.IsAnswering.
            TheInbox.EndAnswer(entity);
            Invalidate();
        }
    }

    void AnswerFriend(InboxEntity entity, bool isAccepted)
    {
        if (!entity.HasPlayer)
        {
            // Messages of the system can't be answered.
            TheInbox.UpdateInboxItem(entity, InboxOptionTag.DECLINED);
            Invalidate();
            return;
        }
        // Nothing is sent if the inbox refuses to begin, and the page stays as it was.
        if (!TheInbox.BeginAnswer(entity))
            return;
        CurrentLayout = LAYOUT_LOADING;
        ThePlayer.UpdateFriend(entity.Player!, isAccepted ? FriendshipTag.ACCEPTED : FriendshipTag.DECLINED, (isSent, _) =>
        {
            // Comes first whether or not the answer was sent, so that a failed one can be tried
            // again. The letter's option changes only on success.
            TheInbox.EndAnswer(entity);
            if (isSent)
                TheInbox.UpdateInboxItem(entity, isAccepted ? InboxOptionTag.ACCEPTED : InboxOptionTag.DECLINED);
            // The new friend shall be there when the player looks for them.
            if (isSent && isAccepted)
                ThePlayer.LoadFriends(null);
            // A failure shows on the page only if it is still loading; otherwise the letters are
            // drawn again.
            OnAnswered(isSent ? AnswerResult.Done : AnswerResult.Failed);
        });
    }
}
