namespace Varoland;

/// <summary>Plays on the screen, at a speed that eyes can follow, what the board's rules decide.</summary>
public sealed class Match3Field(
    Component context,
    Match3Board board,
    IReadOnlyList<Match3Item> items,
    Action<IReadOnlyList<Match3Item>, int> onMatch,
    Action onUpdateComplete
)
{
    const float EXPLODE_PAUSE = 0.25f;
    const float SHUFFLE_PAUSE = Match3Item.ANIM_DURATION_DROP * 1.25f;
    const float MAX_DELAY = 0.2f;

    /// <summary>Seconds between goods that fall into the same column.</summary>
    const float LAG = 0.03f;

    /// <summary>When the first goods that fall hit the ground.</summary>
    const float LANDING_SOUND = 0.2f;

    /// <summary>Something explodes or falls.</summary>
    public bool IsBusy { get; private set; }

    public Match3Item? GetNeighbor(Match3Item item, int dx, int dy) =>
        board.GetNeighbor(item.Cell, dx, dy) is { } cell ? ItemOf(cell) : null;

    Match3Item ItemOf(Match3Cell cell) => items[cell.Position];

    /// <summary>Tries a move: an allowed one sets the board off, any other goes back.</summary>
    public bool Swap(Match3Item item1, Match3Item item2)
    {
        var swap = board.FindSwap(item1.Cell, item2.Cell);
        TheSounds.Play(SoundTag.FX_MATCH3_SWAP);
        item1.PlaySwapAnim(item2, swap == null, () => Update(swap));
        item2.PlaySwapAnim(item1, swap == null);
        return swap != null;
    }

    public void Update(Match3Swap? trigger = null)
    {
        if (!IsBusy)
            context.StartRoutine(Cascade(trigger));
    }

    IEnumerator<Wait> Cascade(Match3Swap? trigger)
    {
        IsBusy = true;
        if (trigger != null)
        {
            trigger.Apply();
            ItemOf(trigger.Item1).Invalidate();
            ItemOf(trigger.Item2).Invalidate();
        }
        for (int combo = 0; board.Explode(trigger) is { } blow; combo++, trigger = null)
        {
            foreach (var cell in blow.Crafted)
                ItemOf(cell).PlayScaleInAnim();
            if (blow.Crafted.Count > 0)
                TheSounds.Play(SoundTag.FX_MATCH3_SPECIAL_2);
            Match3Item[] exploded = [.. blow.Exploded.Select(ItemOf)];
            foreach (var item in exploded)
                item.Explode();
            onMatch(exploded, combo);
            yield return Wait.Seconds(EXPLODE_PAUSE);
            for (int column = 0; column < board.Columns; column++)
                Refill(column);
            context.Delay(LANDING_SOUND, () => TheSounds.Play(SoundTag.FX_MATCH3_INSERT));
            yield return Wait.Seconds(Match3Item.ANIM_DURATION_DROP);
        }
        board.UpdateSwaps();
        if (!board.HasSwaps)
            yield return Wait.Until(context.StartRoutine(ShuffleRoutine(true)));
        onUpdateComplete();
        IsBusy = false;
    }

    /// <summary>The whole column sinks as one; what is new waits right above the board.</summary>
    void Refill(int column)
    {
        var moved = board.ShiftItems(column);
        int added = moved.Count(static m => m.FromRow == null);
        foreach (var (cell, fromRow) in moved)
            if (fromRow is { } row)
                ItemOf(cell).PlayDropDownAnim(row);
            else
                ItemOf(cell).PlayDropInAnim(added, LAG * (added - 1 - cell.Y));
    }

    // ---- a new board ----

    public void Shuffle(bool forceDrop = false)
    {
        Stop();
        context.StartRoutine(Begin());

        IEnumerator<Wait> Begin()
        {
            IsBusy = true;
            yield return Wait.Until(context.StartRoutine(ShuffleRoutine(forceDrop)));
            IsBusy = false;
        }
    }

    IEnumerator<Wait> ShuffleRoutine(bool forceDrop)
    {
        do
        {
            if (forceDrop)
            {
                foreach (var item in items)
                    item.PlayDropOutAnim(Host.Current.ScenicRandom.NextSingle() * MAX_DELAY);
                yield return Wait.Seconds(SHUFFLE_PAUSE);
            }
            board.Fill();
            board.UpdateSwaps();
            // Column by column, the lowest row first, as if poured in.
            foreach (var item in items)
            {
                float above = board.Rows - 1 - item.Cell.Y,
                    aside = item.Cell.X;
                item.PlayDropInAnim(board.Rows, MAX_DELAY * (above / board.Rows + aside / board.Columns) / 2);
            }
            yield return Wait.Seconds(SHUFFLE_PAUSE);
            forceDrop = true;
        } while (!board.HasSwaps);
    }

    public void Stop()
    {
        context.StopRoutines();
        IsBusy = false;
    }

    public void Hide()
    {
        foreach (var item in items)
            item.Hide();
    }

    // ---- what catches the eye ----

    public void OnEffectUpdate()
    {
        var common = items.Where(static i => i.Cell.IsCommon).ToList();
        foreach (var item in items.Where(static i => !i.Cell.IsCommon).Append(common.Random()))
            Sparkle(item);

        static void Sparkle(Match3Item? item)
        {
            if (item != null)
                EffectManager.GetInstance().CreateEffect(EffectTag.SPARKLES, default, item.ContentGroup, 0).Play();
        }
    }

    public void OnHintUpdate()
    {
        if (IsBusy || board.Swaps.Random() is not { } swap)
            return;
        // Don't blink a good that is just moving: the animation would leave it between two cells.
        if (ItemOf(swap.Item1) is { IsInputEnabled: true } item)
            item.PlayBlinkAnim();
    }
}
