namespace Varoland;

// The player's hands, and time.
public sealed partial class UIBlockGame
{
    /// <summary>Parts of a cell that a swipe must cover to mean a drop or a shift.</summary>
    const float DROP_THRESHOLD = 0.33f;
    const float SHIFT_THRESHOLD = 0.25f;

    /// <summary>A held key shifts again after the first time, and then that often.</summary>
    const float REPEAT_DELAY = 0.17f;
    const float REPEAT_SECONDS = 0.045f;

    /// <summary>For a step while the player hurries, and from the ground to the end of a throw.</summary>
    const float HURRY_SECONDS = 0.045f;
    const float THROW_SECONDS = 0.16f;

    /// <summary>Long enough to see why it is over.</summary>
    const float JAM_SECONDS = 0.9f;

    float untilStep;
    float untilRepeat;
    int streak;
    bool isPressing;
    bool isHurried;

    bool CanPlay => IsRunning && !IsPaused && !isPressing && Board.Current != null;

    protected override void EachFrame()
    {
        base.EachFrame();
        if (IsRunning && WasPressed(Key.P) && IsPaused == pausePanel.Active)
            SetPausePanel(!IsPaused);
        if (!IsActive || !IsRunning || IsPaused || isPressing)
            return;
        if (Board.Current == null)
            Spawn();
        HearKeys();
        untilStep -= Time.Delta;
        if (isHurried)
            untilStep = Math.Min(untilStep, HURRY_SECONDS);
        if (untilStep > 0)
            return;
        untilStep += Board.StepSeconds;
        Step();
    }

    void Spawn()
    {
        blockField.ShowPiece(Board.Spawn());
        preview.Show(Board.Next, PreviewSize);
        untilStep = Board.StepSeconds;
        // A key that is still held must not hurry the next shape.
        isHurried = false;
    }

    void Step()
    {
        var landed = Board.Current!.Blocks;
        if (!Board.Step())
        {
            blockField.MovePiece();
            return;
        }
        TheSounds.Play(SoundTag.FX_WASTEPRESS_STONE_FALL);
        blockField.Settle(landed);
        isPressing = true;
        StartRoutine(UpdateGrid());
    }

    /// <summary>What a landing leads to.</summary>
    IEnumerator<Wait> UpdateGrid()
    {
        var rows = Board.Grid.GetCompleteRows();
        if (rows.Count == 0)
            streak = 0;
        else
        {
            compactCount++;
            yield return Wait.Until(StartRoutine(blockField.Press(rows, OnRowsCleared)));
        }
        isPressing = false;
        if (!Board.IsOver)
            yield break;
        isPressing = true;
        blockField.Jam();
        yield return Wait.Seconds(JAM_SECONDS);
        Finish(showFailure: true);
    }

    void OnRowsCleared()
    {
        int level = Board.Level,
            rows = Board.Press();
        var sounds = TheSounds;
        for (int i = 0; i < rows; i++)
        {
            float pitch = SoundManager.PitchInRow(streak + i);
            Delay(i * 0.09f, () => sounds.Play(SoundTag.FX_MATCH3_COMBO, pitch: pitch));
        }
        streak++;
        ShowRows();
        rowsText.Object.Parent!.Swell();
        if (Board.Level > level)
            StartRoutine(CelebrateLevel());
        else
            bazzo.Nod();
    }

    /// <summary>What was won shows at the rows, and flies to where it counts.</summary>
    IEnumerator<Wait> CelebrateLevel()
    {
        Vector3 from = rowsText.Object.Position,
            to = levelText.Object.Position;
        var won = ShowGain("+1", from);
        TheSounds.Play(SoundTag.FX_UI_COLLECT);
        bazzo.Cheer(2);
        yield return Wait.Seconds(NOTIFICATION_ANIMATION_DURATION);
        won.MoveTo(from, to, FLIGHT_SECONDS, "easeInOutCubic");
        won.Tween(FLIGHT_SECONDS, t => won.LocalScale = new(1 + 0.5f * MathF.Sin(t * MathF.PI) - 0.4f * t));
        yield return Wait.Seconds(FLIGHT_SECONDS);
        won.Destroy();
        ShowLevel();
        levelText.Object.Parent!.Swell();
        EffectManager.GetInstance().CreateEffect(EffectTag.CONFETTI, default, levelText.Object, 0).Play();
    }

    // ---- moves ----

    public void MoveCurrentBlockLeft() => Shift(-1);

    public void MoveCurrentBlockRight() => Shift(1);

    void Shift(int columns)
    {
        if (!CanPlay || !Board.Shift(columns))
            return;
        TheSounds.Play(SoundTag.FX_MINIGAME_RUNNING_ROW);
        blockField.MovePiece();
    }

    public void RotateCurrentBlock()
    {
        if (!CanPlay || !Board.Turn())
            return;
        TheSounds.Play(SoundTag.FX_MINIGAME_RUNNING_ROW, pitch: 1.5f);
        blockField.MovePiece();
    }

    public void MoveCurrentBlockDown()
    {
        if (!CanPlay)
            return;
        blockField.DropPiece(Board.Drop());
        untilStep = Math.Min(untilStep, THROW_SECONDS);
    }

    // ---- keys ----

    bool IsHeld(params ReadOnlySpan<Key> keys)
    {
        foreach (var key in keys)
            if (Host.Keyboard.IsHeld(key))
                return true;
        return false;
    }

    bool WasPressed(params ReadOnlySpan<Key> keys)
    {
        foreach (var key in keys)
            if (Host.Keyboard.WasPressed(key))
                return true;
        return false;
    }

    void HearKeys()
    {
        if (WasPressed(Key.Up, Key.W))
            RotateCurrentBlock();
        if (WasPressed(Key.Space))
            MoveCurrentBlockDown();
        isHurried = IsHeld(Key.Down, Key.S) && (isHurried || WasPressed(Key.Down, Key.S));
        int aside = (IsHeld(Key.Right, Key.D) ? 1 : 0) - (IsHeld(Key.Left, Key.A) ? 1 : 0);
        if (WasPressed(Key.Left, Key.A, Key.Right, Key.D))
            untilRepeat = REPEAT_DELAY;
        else if ((untilRepeat -= Time.Delta) > 0)
            return;
        else
            untilRepeat = REPEAT_SECONDS;
        if (aside != 0)
            Shift(aside);
    }

    // ---- swipes ----

    bool OnDrag(Vector2 way)
    {
        float size = blockField.BlockSize;
        if (way.Y < -DROP_THRESHOLD * size)
            MoveCurrentBlockDown();
        else if (MathF.Abs(way.X) > SHIFT_THRESHOLD * size)
            Shift(MathF.Sign(way.X));
        else
            return false;
        return true;
    }
}
