namespace Varoland;

/// <summary>One product to look for.</summary>
public sealed class UIProductButton : Component
{
    EANEntity m_Entity = new();

    Image Icon_Product => field ??= Part("Icon_Product");
    Image Icon_Success => field ??= Part("Icon_Success");
    Image Icon_Footer => field ??= Part("Icon_Footer");
    Image Icon_FairBio => field ??= Part("Icon_FairBio");
    Text Product_Name => field ??= Object.Find("Product_Name", inactive: true)!.Get<Text>()!;

    public Button Button => field ??= Get<Button>()!;
    public EANEntity Entity => m_Entity;
    public bool AlreadyScanned { get; private set; }

    /// <summary>It was found already.</summary>
    public bool Disabled { get; private set; }

    Image Part(string name) => Object.Find(name, inactive: true)!.Get<Image>()!;

    public void Init(EANEntity product, bool scanned)
    {
        m_Entity = Varoland.Entity.Clone(product);
        Icon_FairBio.Object.Active = product.IsFairBio;
        UpdateView(product.Icon, product.Name, scanned);
    }

    public void InitPromotion(Picture? icon)
    {
        Icon_FairBio.Object.Active = false;
        UpdateView(icon, "", false);
        Icon_Footer.Object.Active = false;
    }

    public void UpdateView(Picture? icon, string name, bool complete)
    {
        AlreadyScanned = complete;
        Product_Name.Value = name;
        Icon_Product.Picture = icon;
        ShowComplete(complete);
    }

    void ShowComplete(bool complete)
    {
        Icon_Success.Object.Active = Disabled = complete;
        Icon_Footer.Object.Active = !complete;
        Icon_Product.Color = Color.White.WithAlpha(complete ? 0.5f : 1);
    }
}
