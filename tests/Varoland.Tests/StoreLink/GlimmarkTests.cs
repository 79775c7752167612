/*
 * Confirms codes in the panel and checks that one from 1000000 to 9000000, both included, is
 * stored and brings a present, while any other text brings a plain dialog.
 */
namespace Varoland.Tests;

public sealed class GlimmarkTests : EmptyScreen
{
    [Theory]
    [InlineData("999999", false)]
    [InlineData("1000000", true)]
    [InlineData("9000000", true)]
    [InlineData("9000001", false)]
    [InlineData("12 3456", false)]
    [InlineData("", false)]
    public void ACodeIsGoodOnce(string code, bool isGood)
    {
        var panel = TheUI!.Show<UIGlimmarkPanel>(CanvasTag.SCREEN)!;
        panel.OnTextConfirmed(code);
        Assert.Equal(isGood, TheOptions.HasCode(code));
        Assert.Equal(!isGood, TheDialogs[DialogManager.DIALOG_TYPE_NORMAL] is UIDialogDual);
        if (!isGood)
            return;
        Assert.IsType<UIDialogPresent>(TheDialogs[DialogManager.DIALOG_TYPE_NORMAL]);
        TheDialogs.Cancel();
        // The code is stored by now, so a second try is turned down.
        panel.OnTextConfirmed(code);
        Assert.IsType<UIDialogDual>(TheDialogs[DialogManager.DIALOG_TYPE_NORMAL]);
    }
}
