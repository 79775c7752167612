namespace Varoland;

/// <summary>All letters of other players.</summary>
public sealed partial class UISocialMenuTabInbox : UILetterPage
{
    const float READ_SECONDS = 0.1f;

    Button clear = null!;
    Button addFriends = null!;

    protected override IEnumerable<InboxEntity> Letters => Inbox.Letters;

    public override void Init(CanvasTag canvas, bool active = true)
    {
        clear.OnTap(Inbox.Empty);
        addFriends.OnTap(static () =>
        {
            GameManager.GetInstance().Market?.UI_ADAPTER.SetSocialMenuVisibility(false, -1, 0);
            DialogManager.GetInstance().CreateAddFriendsDialog();
        });
        base.Init(canvas, active);
    }

    /// <summary>A letter that is shown counts as read; it looks new until the page is drawn another time.</summary>
    protected override void OnShown(List<InboxEntity> letters)
    {
        clear.Object.Active = letters.Count > 0;
        if (letters.Count > 0)
            HelpManager.GetInstance().Skip(HelpTag.SOCIAL_2);
        Explain(letters.Count > 0 ? HelpTag.SOCIAL_12 : HelpTag.SOCIAL_4);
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
        if (GameManager.GetInstance().Market is not { } market || !Inbox.BeginAnswer(entity))
            return;
        CurrentLayout = LAYOUT_LOADING;
        if (isAccepted)
            market.Observer.Quiz.AcceptChallenge(entity, _ => End());
        else
            QuizDuty.DeclineChallenge(entity, End);

        void End()
        {
            Inbox.EndAnswer(entity);
            Invalidate();
        }
    }

    void AnswerFriend(InboxEntity entity, bool isAccepted)
    {
        if (!entity.HasPlayer)
        {
            // There is nobody to answer.
            Inbox.UpdateInboxItem(entity, InboxOptionTag.DECLINED);
            Invalidate();
            return;
        }
        if (!Inbox.BeginAnswer(entity))
            return;
        CurrentLayout = LAYOUT_LOADING;
        Players.UpdateFriend(entity.Player!, isAccepted ? FriendshipTag.ACCEPTED : FriendshipTag.DECLINED, (isSent, _) =>
        {
            Inbox.EndAnswer(entity);
            if (isSent)
                Inbox.UpdateInboxItem(entity, isAccepted ? InboxOptionTag.ACCEPTED : InboxOptionTag.DECLINED);
            // The new friend shall be there when the player looks for them.
            if (isSent && isAccepted)
                Players.LoadFriends(null);
            OnAnswered(isSent ? AnswerResult.Done : AnswerResult.Failed);
        });
    }
}
