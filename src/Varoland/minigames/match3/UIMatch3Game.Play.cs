namespace Varoland;

// The player's hand, and what the game answers.
public sealed partial class UIMatch3Game
{
    /// <summary>The part of a cell that a drag must cover to mean a swap.</summary>
    public const float DRAG_ITEM_THRESHOLD = 0.25f;

    const float ANIM_DURATION_HINT = 1.75f;
    const float HINT_PULSE = ANIM_DURATION_HINT / 8;
    const int HINTS = 4;
    const int CHEERED_COMBO = 3;

    const float SHAKE = 7;
    const float SHAKE_SECONDS = 0.35f;

    readonly List<Text> hintTexts = [];
    int latestHintText;
    double cheeredUntil;
    Match3Item? currentSelection;
    Match3Item? currentDragItem;
    Match3Item? latestSwapItem;

    /// <summary>Nothing moves that a hand could get in the way of.</summary>
    public bool IsInputEnabled => playField is { IsBusy: false } && latestSwapItem is not { IsInputEnabled: false };

    void Prepare(Match3Item item, Match3Cell cell, IReadOnlyList<Picture?> pictures)
    {
        item.Init(cell, Level.Rows, gridLayout.CellSize.X, pictures);
        (item.Clicked, item.DragBegun, item.Dragged) = (OnItemClicked, OnItemDragBegun, OnItemDragged);
        item.DragEnded = () => currentDragItem = null;
    }

    void ClearSelection()
    {
        currentSelection?.IsSelected = false;
        currentSelection = currentDragItem = null;
    }

    void OnItemClicked(Match3Item item)
    {
        if (!IsInputEnabled)
            return;
        int? distance = currentSelection?.Cell.GetDistance(item.Cell);
        if (distance == 1)
        {
            Swap(currentSelection!, item);
            return;
        }
        ClearSelection();
        if (distance == 0)
            return;
        TheSounds.Play(SoundTag.FX_MATCH3_INSERT);
        currentSelection = item;
        item.IsSelected = true;
    }

    void OnItemDragBegun(Match3Item item)
    {
        if (IsInputEnabled)
            currentDragItem ??= item;
    }

    void OnItemDragged(Match3Item item, PointerEvent e)
    {
        if (!IsInputEnabled || currentDragItem == null)
            return;
        var way = e.TotalUnits;
        float threshold = gridLayout.CellSize.X * DRAG_ITEM_THRESHOLD;
        var (x, y) =
            MathF.Abs(way.X) > threshold ? (MathF.Sign(way.X), 0)
            : MathF.Abs(way.Y) > threshold ? (0, -MathF.Sign(way.Y))
            : (0, 0);
        if ((x, y) != (0, 0) && playField!.GetNeighbor(currentDragItem, x, y) is { } other)
            Swap(currentDragItem, other);
    }

    void Swap(Match3Item item1, Match3Item item2)
    {
        ClearSelection();
        latestSwapItem = item1;
        playField!.Swap(item1, item2);
    }

    // ---- what the board reports ----

    void OnMatchEvent(IReadOnlyList<Match3Item> exploded, int newCombo)
    {
        latestHintIntervalTime = Time.Now;
        if (newCombo != combo)
        {
            combo = newCombo;
            if (combo > 0 && Time.Now >= cheeredUntil)
                ShowHint(LanguageManager.GetString("ui_match3_game_combo", combo), exploded.Random(Host.ScenicRandom)!.Object);
            if (combo >= CHEERED_COMBO || (combo == CHEERED_COMBO - 1 && Host.ScenicRandom.Next(2) == 0))
                avatar.SetTrigger(Quilla.TRIGGER_CHEERING);
            else if (Host.ScenicRandom.Next(4) == 0)
                avatar.PlayRandomAnimation();
        }
        bool wasWon = Score >= Level.Score;
        Score += (combo + 1) * SCORE_PER_MATCH_ITEM * exploded.Count;
        scoreBar.Object.Swell();
        if (!wasWon && Score >= Level.Score)
            Celebrate();
        var sounds = TheSounds;
        if (combo == 0)
        {
            Steps--;
            sounds.Play(SoundTag.FX_MATCH3_MATCH);
        }
        else
            sounds.Play(SoundTag.FX_MATCH3_COMBO, pitch: SoundManager.PitchInRow(combo - 1));
        if (exploded.All(static i => i.Cell.IsCommon))
            return;
        sounds.Play(SoundTag.FX_MATCH3_SPECIAL_1);
        avatar.PlayRandomAnimation();
        var place = tray.Rect!.AnchoredPosition;
        tray.Tween(
            SHAKE_SECONDS,
            t => tray.Rect!.AnchoredPosition = place + SHAKE * (1 - t) * new Vector2(MathF.Sin(t * 25), MathF.Sin(t * 31)),
            ended: () => tray.Rect!.AnchoredPosition = place
        );
    }

    /// <summary>The goal is reached; what is left of the moves is for the best score, on a board that is the same for everybody.</summary>
    void Celebrate()
    {
        board.Kindness = 0;
        // Stop texts that still fly where this one appears.
        foreach (var text in hintTexts)
        {
            text.Object.StopTweens();
            text.Object.Active = false;
        }
        ShowHint(LanguageManager.GetString("ui_match3_game_reached"), tray);
        cheeredUntil = Time.Now + ANIM_DURATION_HINT;
        scoreLevel.Object.Swell();
        ShowWayOut(isWon: true);
        done.Object.Swell();
        foreach (var tag in new[] { EffectTag.CONFETTI, EffectTag.SPARKLES })
            EffectManager.GetInstance().CreateEffect(tag, default, goalIcon.Object, 0).Play();
        TheSounds.Play(SoundTag.FX_UI_QUEST_DONE);
        avatar.SetTrigger(Quilla.TRIGGER_CHEERING);
    }

    /// <summary>Words that rise from the board and fade.</summary>
    void ShowHint(string message, SceneObject from)
    {
        var text = hintTexts[latestHintText++ % hintTexts.Count];
        var words = text.Object;
        words.StopTweens();
        (text.Value, text.Color) = (message, Color.White);
        words.Active = true;
        words.Position = from.Position;
        var place = words.Rect!;
        float way = 2 * gridLayout.CellSize.Y;
        // Keep the whole text within the field.
        var room = (words.Parent!.Rect!.Size - place.Size) / 2;
        var start = Vector2.Clamp(place.AnchoredPosition, -room, room - new Vector2(0, way));
        words.Tween(
            ANIM_DURATION_HINT,
            t =>
            {
                place.AnchoredPosition = start + new Vector2(0, way * t);
                text.Color = text.Color.WithAlpha(1 - t * t);
            },
            ended: () => words.Active = false
        );
        words.Tween(2 * HINT_PULSE, t =>
        {
            float size = 1 + 0.75f * MathF.Sin(t * MathF.PI);
            words.LocalScale = new(size, size, 1);
        });
    }
}
