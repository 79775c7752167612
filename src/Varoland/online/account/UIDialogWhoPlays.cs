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
            AddNew(cards.Object, () => OnButtonClick(BUTTON_NEW));
        for (int i = 0; i < games.Count; i++)
        {
            int id = FIRST_GAME + i;
            Add(cards.Object, games[i], () => OnButtonClick(id));
        }
        if (!isLong)
            AddNew(cards.Object, () => OnButtonClick(BUTTON_NEW));
    }

    internal static void AddNew(SceneObject cards, Action chosen)
    {
        var card = NewCard();
        cards.Add(card);
        card.Get<Button>()!.OnTap(chosen);
    }

    internal static void Add(SceneObject cards, LocalGame game, Action chosen)
    {
        var card = Card(out var face, out var player);
        cards.Add(card);
        UIComponentExtensions.SetupAvatarImage(face, game.AvatarId);
        player.Value = game.Player;
        card.Get<GameCard>()!.Show(game.Facts, game.PlayedOn, chosen);
    }
}
