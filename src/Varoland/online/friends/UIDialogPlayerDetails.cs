using System.Globalization;

namespace Varoland;

/// <summary>One market in figures, or two side by side.</summary>
public sealed class UIDialogPlayerDetails : UIDialog
{
    public static readonly Currency[] Wallet = [Currency.MONEY, Currency.VARO_POINTS];

    /// <summary>In the order in which they are shown.</summary>
    public static readonly Currency[] Games =
    [
        Currency.SCORE_MINI_GAME_1,
        Currency.SCORE_MINI_GAME_3,
        Currency.SCORE_MINI_GAME_2,
        Currency.SCORE_MINI_GAME_4,
    ];

    const string Unknown = "?";

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        Wire(Below<Button>(inactive: true)!, () => OnButtonClick(BUTTON_BACKGROUND));
        Wire("Cancel", () => OnButtonClick(BUTTON_CANCEL));
    }

    public void Init(PlayerEntity[] players, DialogManager.OnDialogClickListener? listener)
    {
        Init(listener, cancelable: true, uiSensitive: false);
        UpdateDetails(players);
    }

    void UpdateDetails(PlayerEntity[] players)
    {
        var columns = Object.Find("Columns")!;
        foreach (var (i, column) in columns.Children.Index())
        {
            column.Active = i < players.Length;
            if (column.Active)
                Fill(column, players[i]);
            column.Find("TrophyHead")!.Active = players.Any(static p => p.Trophies.Count > 0);
        }
        // Rows stay side by side: the column with fewer trophies is as long as the other.
        var grids = columns.Children.Where(static c => c.Active).Select(static c => c.Find("Trophies")!).ToList();
        Layout.Rebuild(Object);
        float height = grids.Max(static g => g.Rect!.Height);
        foreach (var grid in grids)
            grid.Get<LayoutElement>()!.MinHeight = players.Length > 1 ? height : 0;
        Layout.Rebuild(Object);
        Below<ScrollView>()?.VerticalPosition = 1;
    }

    static void Fill(SceneObject column, PlayerEntity player)
    {
        column.Below<UILeaderboardItem>()!.Update(player);
        Write(nameof(Currency.SCORE), player.Score);
        Write("MarketLevel", player.MarketLevel);
        foreach (var currency in Wallet.Concat(Games))
            Write($"{currency}", player.Currencies.GetValueOrDefault(currency, -1));
        ShowTrophies(column.Find("Trophies")!, player.Trophies);

        void Write(string box, long value) =>
            column.Find(box)!.Find("Value")!.Get<Text>()!.Value = value < 0 ? Unknown : value.ToString("N0", CultureInfo.CurrentCulture);
    }

    static void ShowTrophies(SceneObject grid, Dictionary<AchievableTag, int> trophies)
    {
        // Newer versions of the game may know others.
        var known = trophies
            .Select(static t => (Trophy: AchievableManager.GetInstance().GetTrophy(t.Key, 0), Level: t.Value))
            .Where(static t => t.Trophy != null)
            .ToList();
        foreach (var (trophy, level) in known)
        {
            var cell = Host.Current.Templates.Build("Prefabs/UI/UIDetailTrophy", grid)!;
            cell.Find("Icon")!.Get<Image>()!.Picture = trophy!.GetIcon(true);
            foreach (var (i, star) in cell.Find("Stars")!.Children.Index())
                star.Active = level >= i;
        }
    }
}
