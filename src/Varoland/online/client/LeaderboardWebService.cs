/*
 * Fetches a list of players with one GET, whose path and query depend on whether a user is given.
 * The callback gets the list, or null if the code is no success.
 */
using System.Globalization;

namespace Varoland;

/// <summary>The best players.</summary>
public sealed class LeaderboardWebService : VaroWebService
{
    /// <summary>Those around a player, or without one the best of a market level; of one country or of all.</summary>
    public void GetLeaderboard(int marketLevel, string? userId, string? countryCode, Action<PlayerListEntity?>? callback)
    {
        bool isEverywhere = string.IsNullOrEmpty(countryCode);
        string level = QUERY_PARAMETER_MARKET_LEVEL + marketLevel.ToString(CultureInfo.InvariantCulture);
        // With a user the market level isn't sent, and of the country only whether there is none,
        // as True or False. Without one the level always goes along, and the country only if it
        // isn't empty.
        var (path, query) = !string.IsNullOrEmpty(userId)
            ? ($"{API_PATH_LEADERBOARD_USER}/{userId}", new[] { QUERY_PARAMETER_ALL_COUNTRIES + isEverywhere })
            : (API_PATH_LEADERBOARD + "/toplist", isEverywhere ? [level] : [level, QUERY_PARAMETER_COUNTRY_CODE + countryCode]);
        Send(
            "GET",
            path,
            query,
            null,
            (code, _, answer, _) =>
            {
                if (IsSuccess(code))
                    Log(WithoutSecrets(answer!.Text));
                callback?.Invoke(IsSuccess(code) ? PlayerListEntity.FromJson(WireFormat.Wrap(answer!.Text)) : null);
            },
            isJson: false
        );
    }
}
