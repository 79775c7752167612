namespace Varoland;

// The way to other players, and their post.
public sealed partial class MarketObserver
{
    /// <summary>Shows where others are found; whoever knows that hears of new post.</summary>
    void ExplainOthers()
    {
        if (!PlayerManager.GetInstance().IsPlayerCreated)
            return;
        if (!HelpManager.GetInstance().Validate(this, HelpTag.SOCIAL_1, (_, _) => ValidateInboxHelp(), HELP_DELAY))
            ValidateInboxHelp();
    }

    void OnInboxUpdated(List<InboxEntity> items) => ValidateInboxHelp();

    bool ValidateInboxHelp() =>
        InboxManager.GetInstance().HasNew
        && Context.UI_ADAPTER.MarketMain is { IsActive: true }
        && HelpManager.GetInstance().Validate(this, HelpTag.SOCIAL_2, null, HELP_DELAY);
}
