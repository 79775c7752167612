using System.Globalization;

namespace Varoland;

/// <summary>Trades and gifts.</summary>
public sealed class TradeWebService : VaroWebService
{
    const string API_PATH = "trade";

    /// <summary>The latest answer came too late: the trade had another one.</summary>
    public bool WasAnsweredOtherwise => LatestStatusCode == CONFLICT;

    /// <summary>The trade gets the ID under which the server keeps it.</summary>
    public void CreateTrade(TradeEntity trade, Action<TradeEntity?>? callback) =>
        Send("POST", API_PATH, null, trade.ToJson(), (code, _, answer, _) =>
        {
            if (IsSuccess(code))
                trade.ID = answer!.Text;
            string failed = "Failed to create trade: " + trade.SenderId;
            callback?.Invoke(Report(code, "New trade: " + trade, failed, failed) ? trade : null);
        });

    public void UpdateTrade(string? id, TradeTag state, Action<bool>? callback)
    {
        string body = WireFormat.Write(new { TradeId = id, Status = ((int)state).ToString(CultureInfo.InvariantCulture) });
        string failed = $"Failed to update trade: {id} ({state})";
        Send("PUT", API_PATH, null, body, (code, _, _, _) =>
            callback?.Invoke(Report(code, $"Trade updated: {id} ({state})", failed, failed))
        );
    }
}
