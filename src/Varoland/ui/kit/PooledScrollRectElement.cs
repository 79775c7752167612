/*
 * PooledScrollRect calls Setup with an index whenever it makes, moves or refreshes a row, so one
 * row shows many items in turn.
 */
using static Engine.Building;

namespace Varoland;

/// <summary>A row that can show any item.</summary>
public abstract class PooledScrollRectElement<T> : Component
{
    public sealed record PooledScrollRectElementArgs<U>(U data, int index);

    /// <summary>
    /// Does nothing unless overridden; an override must replace whatever the row showed for its
    /// previous item.
    /// </summary>
    public virtual void Setup(PooledScrollRectElementArgs<T> elementArgs) { }

    /// <summary>
    /// The index counts in the whole list, not among the visible rows; one outside the list throws.
    /// </summary>
    public virtual void Setup(int index, List<T> alldata) => Setup(new PooledScrollRectElementArgs<T>(alldata[index], index));
}
