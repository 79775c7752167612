/*
 * Lists ranked stores, with a StoreRank for each row.
 */
namespace Varoland;

public sealed class StoreRankView : PooledScrollRect<RankView.RankedStore, StoreRank>;
