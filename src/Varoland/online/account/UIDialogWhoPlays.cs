namespace Varoland;

/// <summary>Asks who plays, where several people have a market on one computer.</summary>
public sealed partial class UIDialogWhoPlays : UIDialog
{
    public const int BUTTON_NEW = 1;

    /// <summary>The first game's number; the others follow.</summary>
    public const int FIRST_GAME = 2;

    Button beside = null!;
    Button cancel = null!;
    SceneObject panel = null!;
    Grid cards = null!;

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        Wire(beside, () => OnButtonClick(BUTTON_BACKGROUND));
        Wire(cancel, () => OnButtonClick(BUTTON_CANCEL));
    }

    public void Init(IReadOnlyList<LocalGame> games, DialogManager.OnDialogClickListener? listener, bool cancelable)
    {
        Init(listener, cancelable, usePassiveMode: true);
        cancel.Object.Active = cancelable;
        bool isLong = MakeRoom(games.Count + 1);
        // Whoever is new needn't look for their card behind a whole class.
        if (isLong)
            AddNew();
        for (int i = 0; i < games.Count; i++)
            Add(games[i], FIRST_GAME + i);
        if (!isLong)
            AddNew();
    }

    void AddNew()
    {
        var card = NewCard();
        cards.Object.Add(card);
        Wire(card.Get<Button>()!, () => OnButtonClick(BUTTON_NEW));
    }

    void Add(LocalGame game, int id)
    {
        var card = Card(out var face, out var player);
        cards.Object.Add(card);
        UIComponentExtensions.SetupAvatarImage(face, game.AvatarId);
        player.Value = game.Player;
        card.Get<GameCard>()!.Show(game.Facts, game.PlayedOn, () => OnButtonClick(id));
    }
}
