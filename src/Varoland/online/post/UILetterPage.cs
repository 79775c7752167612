namespace Varoland;

/// <summary>A page of letters, the newest first. What the player answers counts, whatever becomes of the page.</summary>
public abstract partial class UILetterPage : UIMenuTab, IInboxOptionHandler
{
    public const int LAYOUT_EMPTY = 0;
    public const int LAYOUT_ACCOUNT = 1;
    public const int LAYOUT_LIST = 2;
    public const int LAYOUT_LOADING = 3;

    readonly UIRowList list = new();
    readonly UILayouts layouts = new();
    SceneObject header = null!;
    UIAnswer answer = null!;
    Button refresh = null!;

    /// <summary>Those that belong on this page.</summary>
    protected abstract IEnumerable<InboxEntity> Letters { get; }

    public int CurrentLayout
    {
        get => layouts.Shown;
        protected set
        {
            layouts.Shown = value;
            header.Active = value != LAYOUT_ACCOUNT;
            if (value == LAYOUT_LOADING)
                answer.Wait();
            else
                answer.End();
            if (value == LAYOUT_ACCOUNT)
                Explain(HelpTag.SOCIAL_3);
        }
    }

    protected void Explain(HelpTag tag) => TheHelp.Validate(this, tag);

    public override void Init(CanvasTag canvas, bool active = true)
    {
        answer.Retried.Listen(this, Look);
        refresh.OnTap(OnRefreshClicked);
        TheInbox.OnInboxUpdated.Listen(this, OnInboxUpdated);
        base.Init(canvas, active);
    }

    protected internal override void OnResume()
    {
        base.OnResume();
        Look();
    }

    /// <summary>Shows what is there, and asks for what came since. Only the server can say that there is nothing.</summary>
    void Look()
    {
        Invalidate(fromTop: true);
        if (!ThePlayer.IsSignedIn)
            return;
        bool isEmpty = CurrentLayout == LAYOUT_EMPTY;
        if (isEmpty)
            CurrentLayout = LAYOUT_LOADING;
        TheInbox.LoadPost(letters =>
        {
            if (!isEmpty || this.Alive() == null)
                return;
            if (letters == null && !Endpoints.IsHome && !Letters.Any())
                answer.Fail();
            else
                Invalidate();
        });
    }

    // What is just being answered must not come back to be answered twice.
    void OnInboxUpdated(List<InboxEntity> items)
    {
        if (!answer.IsWaiting)
            Invalidate();
    }

    /// <summary>Whoever reads or answers further down stays there.</summary>
    protected void Invalidate(bool fromTop = false)
    {
        // A hidden letter isn't read.
        if (this.Alive() == null || !Content.IsActiveInHierarchy)
            return;
        if (!ThePlayer.IsSignedIn)
        {
            CurrentLayout = LAYOUT_ACCOUNT;
            return;
        }
        var letters = Letters.OrderByDescending(static i => i.Timestamp).ToList();
        CurrentLayout = letters.Count > 0 ? LAYOUT_LIST : LAYOUT_EMPTY;
        list.Show<UIInboxItem, InboxEntity>(letters, (row, item) => row.Update(item, this), fromTop ? 1 : null);
        OnShown(letters);
    }

    protected abstract void OnShown(List<InboxEntity> letters);

    void OnRefreshClicked()
    {
        CurrentLayout = LAYOUT_LOADING;
        TheInbox.DoUpdate(_ => Invalidate());
    }

    // ---- answers ----

    public void OnSingleOptionSelected(InboxEntity entity)
    {
        if (entity.Tag == InboxTag.HOME_BRANCH_WIN)
        {
            TheInbox.CollectWin(entity);
            Invalidate();
        }
        else
            Answer(entity, true);
    }

    public virtual void OnDualOptionSelected(InboxEntity entity, bool result) => Answer(entity, result);

    void Answer(InboxEntity entity, bool isAccepted)
    {
        CurrentLayout = LAYOUT_LOADING;
        TheInbox.Answer(entity, isAccepted, result => OnAnswered(result, new TradeEntity(entity).RecipientTradeValue?[0]));
    }

    protected void OnAnswered(AnswerResult result, Quantity? price = null)
    {
        if (result == AnswerResult.CantPay && price != null)
            UIMarketAdapter.ShowInsufficientResourcesDialog(price);
        if (this.Alive() == null)
            return;
        // The page may have been closed and opened meanwhile: then the letter gets its buttons back.
        if (result == AnswerResult.Failed && CurrentLayout == LAYOUT_LOADING)
            answer.Fail();
        else
            Invalidate();
    }
}
