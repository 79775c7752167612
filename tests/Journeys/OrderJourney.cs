using Varoland;

namespace Journeys;

/// <summary>Ordering goods by playing for them.</summary>
public sealed class OrderJourney
{
    [Theory]
    [InlineData(Language.EN)]
    [InlineData(Language.DE)]
    public void TheDialogsSayWhatIsAtStake(Language language)
    {
        var host = Playing.Begin(3);
        LanguageManager.GetInstance().SetLanguage(language);
        for (int type = UIDialogMiniGame.TYPE_START; type <= UIDialogMiniGame.TYPE_FAILED; type++)
        {
            var dialog = DialogManager.GetInstance().CreateMatch3GameDialog(type, ProductGroup.FRUITS_AND_VEGETABLES, 3, cancelable: false)!;
            host.Hand.Wait(0.8);
            host.Keep($"match3-dialog-{type}-{language}");
            host.Hand.Click("Play");
            host.Hand.Wait(0.5);
        }
        host.End();
    }
}
