namespace Varoland;

/// <summary>Lets what the player has just picked up fly into its pill of the wallet.</summary>
public sealed class FlyingCoins : Component
{
    const int COUNT = 6;
    const float SECONDS = 0.5f;
    const float APART = 0.04f;
    const float SIZE = 40;
    const float BEND = 90;

    /// <summary>From where the pointer is. False when nobody would see it.</summary>
    public bool Fly(SceneObject pill)
    {
        if (!IsActiveAndEnabled)
            return false;
        var icon = pill.Find("Icon")!;
        var start = new Vector3(Host.Pointer.Position, 0);
        for (int i = 0; i < COUNT; i++)
        {
            var coin = Building.Rect(
                "Coin",
                SIZE,
                SIZE,
                new Image
                {
                    Picture = icon.Get<Image>()!.Picture,
                    KeepAspect = true,
                    IsPointerTarget = false,
                }
            );
            Object.Add(coin);
            // Each on a curve of its own, to alternate sides.
            var aside = new Vector3((i % 2 * 2 - 1) * (1 + i / 2) * BEND, -BEND, 0);
            coin.Tween(
                SECONDS,
                t => coin.Position = Vector3.Lerp(start, icon.Position, t) + aside * (2 * t * (1 - t)),
                "easeInQuad",
                i * APART,
                () => Arrive(coin)
            );
        }
        return true;

        void Arrive(SceneObject coin)
        {
            coin.Destroy();
            pill.Swell();
        }
    }
}
