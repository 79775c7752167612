namespace Varoland;

/// <summary>A slide with its text below.</summary>
public sealed partial class UISlideShowPage : UIComponent
{
    LocalizedText text = null!;
    SceneObject stage = null!;
    Animator? slideShowAnimator;

    public void Init(SlideShowItem data)
    {
        Init(CanvasTag.SCREEN);
        text.Key = data.TextId;
        foreach (var old in stage.Children.ToArray())
            old.Destroy();
        slideShowAnimator = ResourceManager.GetPrefab(SlideShowItem.PATH + data.PrefabId)?.Invoke(stage).Get<Animator>();
    }

    public void SetAnimationEnabled(bool enabled) => slideShowAnimator.Alive()?.Enabled = enabled;
}
