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
        var panel = UI.GetInstance()!.Show<UIGlimmarkPanel>(CanvasTag.SCREEN)!;
        panel.OnTextConfirmed(code);
        Assert.Equal(isGood, Options.GetInstance().HasCode(code));
        Assert.Equal(!isGood, DialogManager.GetInstance()[DialogManager.DIALOG_TYPE_NORMAL] is UIDialogDual);
        if (!isGood)
            return;
        Assert.IsType<UIDialogPresent>(DialogManager.GetInstance()[DialogManager.DIALOG_TYPE_NORMAL]);
        DialogManager.GetInstance().Cancel();
        panel.OnTextConfirmed(code);
        Assert.IsType<UIDialogDual>(DialogManager.GetInstance()[DialogManager.DIALOG_TYPE_NORMAL]);
    }
}
