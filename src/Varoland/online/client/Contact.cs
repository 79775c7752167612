namespace Varoland;

/// <summary>Whether the game server answers: pages that show what it has said before tell so.</summary>
sealed class Contact
{
    bool isLost;

    public static Contact Current => Host.Current.State<Contact>();

    public Event<Action> Changed { get; } = new();

    /// <summary>At home there is nobody who could be missed.</summary>
    public bool IsLost => isLost && !Endpoints.IsHome;

    /// <summary>What isn't answering, and that nothing gets lost by it.</summary>
    public static string Complaint =>
        LanguageManager.GetString("dialog_account_hint_silent", Endpoints.Get(VaroWebService.ENDPOINT_LIVE).Host);

    public void Note(bool hasAnswered)
    {
        if (isLost != hasAnswered)
            return;
        isLost = !hasAnswered;
        Changed.Tell();
    }
}
