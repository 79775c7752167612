namespace Varoland;

/// <summary>The sign with the market's name. A tap opens the page about the market.</summary>
public sealed class MarketSign : InputEventBehaviour
{
    Market? market;

    public Text? Text => field ??= Below<Text>(inactive: true);

    protected override void Created()
    {
        Object.Layer = Layers.SIGN;
        if (Host.Find<CameraController>() is { } camera) AddInputEventHandler(camera);
    }

    public void Init(Market owner)
    {
        OnMarketNameChangedEvent(owner.Name);
        if (market.Alive() is { } old) old.OnMarketNameChangedEvent -= OnMarketNameChangedEvent;
        market = owner;
        owner.OnMarketNameChangedEvent += OnMarketNameChangedEvent;
    }

    protected override void Destroyed()
    {
        if (market.Alive() is { } old) old.OnMarketNameChangedEvent -= OnMarketNameChangedEvent;
    }

    void OnMarketNameChangedEvent(string name)
    {
        if (Text is not { } text) return;
        // The player wrote it: nothing in it is markup.
        text.Markup = false;
        text.Value = name;
    }
}
