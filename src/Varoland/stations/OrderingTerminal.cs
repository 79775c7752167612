/*
 * Lets the player order a product by playing a match-3 game. StartGame with a product stores it
 * and calls OnProductSelected, which opens the start dialog. A positive answer leads through a
 * slide show to the other StartGame, which opens the game. The last selected group and index carry
 * the choice from step to step.
 */
namespace Varoland;

/// <summary>Orders one product for all its shelves; the order is won in a game.</summary>
public sealed class OrderingTerminal : Advertisement
{
    public new OrderingTerminalEntity Entity => (OrderingTerminalEntity)base.Entity;

    protected override ElementEntity CreateEntity() => new OrderingTerminalEntity();

    protected override HelpTag ChoiceHelp => HelpTag.NONE;

    /// <summary>Offers the game for a product, which becomes the terminal's.</summary>
    public void StartGame(Product product)
    {
        (LastSelectedProductGroup, LastSelectedProductIndex) = (product.Type, product.Index);
        Apply();
        UpdateProduct();
        OnProductSelected();
    }

    public override void OnProductSelected()
    {
        base.OnProductSelected();
        TheDialogs.CreateMatch3GameDialog(UIDialogMiniGame.TYPE_START, LastSelectedProductGroup, LastSelectedProductIndex, (dialog, id) =>
        {
            if (id != UIDialogMiniGame.BUTTON_POSITIVE)
                return;
            // The product is read back from the dialog and stored first, because StartGame without
            // arguments knows only the stored selection.
            var product = ((UIDialogMatch3Game)dialog).Product;
            (LastSelectedProductGroup, LastSelectedProductIndex) = (product.Type, product.Index);
            SlideShowTag.ORDERING_TERMINAL.ShowOnce(StartGame, usePassiveMode: true);
        });
    }

    void StartGame() =>
        TheGame.Market!.UI_ADAPTER.SetMatch3GameVisibility(true, 0, [(int)LastSelectedProductGroup, LastSelectedProductIndex]);
}
