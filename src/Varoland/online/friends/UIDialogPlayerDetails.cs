namespace Varoland;

/// <summary>One market in figures, or two side by side.</summary>
public sealed partial class UIDialogPlayerDetails : UIDialog
{
    readonly UIPlayerFigures[] columns = new UIPlayerFigures[2];
    ScrollView view = null!;
    Button cancel = null!;
    Button beside = null!;

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        Wire(beside, () => OnButtonClick(BUTTON_BACKGROUND));
        Wire(cancel, () => OnButtonClick(BUTTON_CANCEL));
    }

    public void Init(PlayerEntity[] players, DialogManager.OnDialogClickListener? listener)
    {
        Init(listener, cancelable: true, uiSensitive: false);
        bool hasTrophies = players.Any(static p => p.Trophies.Count > 0);
        foreach (var (i, column) in columns.Index())
        {
            column.Object.Active = i < players.Length;
            if (i < players.Length)
                column.Show(players[i], hasTrophies);
        }
        // Rows stay side by side: the column with fewer trophies is as long as the other.
        Layout.Rebuild(Object);
        float height = players.Length > 1 ? columns.Max(static c => c.TrophiesHeight) : 0;
        foreach (var column in columns)
            column.TrophiesHeight = height;
        Layout.Rebuild(Object);
        view.VerticalPosition = 1;
    }
}
