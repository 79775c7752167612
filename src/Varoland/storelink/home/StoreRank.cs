/*
 * Shows a ranked store as a row with address, points and a medal. Setup hands the list's data to
 * InitStoreRank, and a click runs the action which the store itself carries.
 */
using System.Globalization;

namespace Varoland;

/// <summary>A store with its place in the week.</summary>
public sealed partial class StoreRank : PooledScrollRectElement<RankView.RankedStore>
{
    readonly Button button = new();
    Medal medal = null!;
    Text street = null!;
    Text town = null!;
    Text points = null!;
    RankView.RankedStore? store;

    protected override void Created() => button.Clicked += ClickOnStore;

    public override void Setup(PooledScrollRectElementArgs<RankView.RankedStore> elementArgs) => InitStoreRank(elementArgs.data);

    public void InitStoreRank(RankView.RankedStore row)
    {
        store = row;
        street.Value = StoreEntry.Address(row.Store?.StreetName, row.Store?.StreetNumber) ?? "";
        // Without a zip the space in front would stay, so " Ulm" is trimmed to "Ulm".
        town.Value = $"{row.Store?.Zip} {row.Store?.City}".Trim();
        points.Value = row.StoreHighScore.Points.ToString("N0", CultureInfo.CurrentCulture);
        int rank = row.StoreHighScore.Rank;
        // Rank 4 gets no metal, but its number is still passed on.
        medal.Set(
            rank switch
            {
                1 => Medal.MedalType.Gold,
                2 => Medal.MedalType.Silver,
                3 => Medal.MedalType.Bronce,
                _ => Medal.MedalType.None,
            },
            rank
        );
    }

    /// <summary>
    /// Does nothing while there is no row, store or action.
    /// </summary>
    public void ClickOnStore() => store?.Store?.OnStoreClicked?.Invoke();
}
