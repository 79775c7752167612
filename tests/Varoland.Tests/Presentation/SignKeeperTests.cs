/*
 * Checks how indicators that crowd each other share the picture. Each test hangs signs at nearby
 * scene positions, runs frames so the layout can settle, and then reads the Goal of each sign or
 * the place and scale of its first child. The constructor sets the pictures and builds the camera
 * rig before any sign exists, because spacing and taps are both judged through the camera. Hang
 * gives every sign a cash tag, which a test may replace afterwards.
 */
namespace Varoland.Tests;

public sealed class SignKeeperTests : SmallHost
{
    public SignKeeperTests()
    {
        host.Pictures = new DrawnPictures();
        CameraRig.Build();
        host.Run(0.5);
    }

    static SpriteIndicator Hang(float x, float z)
    {
        var sign = SceneObject.Of(IndicatorTemplate.Build);
        sign.LocalPosition += new Vector3(x, 0, z);
        sign.Get<SpriteIndicator>()!.SetIndicator(IndicatorTag.CASH_UP, "1");
        return sign.Get<SpriteIndicator>()!;
    }

    /// <summary>
    /// Projects the first child rather than the indicator's own position, because the spacing is
    /// judged by where the drawn part ends up.
    /// </summary>
    static Vector2 PlaceOf(SpriteIndicator sign) => CameraController.InPicture(sign.Object.Child(0)!.Position);

    [Fact]
    public void SignsHangBesideEachOtherAtOnceAndThenStayWhereTheyAre()
    {
        SpriteIndicator[] signs = [Hang(0, 0), Hang(0.1f, 0), Hang(0, 0.2f), Hang(0.3f, 0.3f)];
        host.Run(0.3);
        var goals = signs.Select(static s => s.Goal).ToArray();
        // As k stays below i, each pair is compared once: four signs give six distances.
        for (int i = 0; i < signs.Length; i++)
        for (int k = 0; k < i; k++)
            Assert.InRange(Vector2.Distance(PlaceOf(signs[i]), PlaceOf(signs[k])), 1.5f * signs[i].Radius, 4);
        host.Run(5);
        // Exact equality after five more seconds fails a layout that drifts or lets signs trade
        // places.
        Assert.Equal(goals, signs.Select(static s => s.Goal));
    }

    [Fact]
    public void OnceThereIsRoomASignHangsOverItsOwnThingAgain()
    {
        SpriteIndicator[] signs = [Hang(0, 0), Hang(0.05f, 0)];
        host.Run(3);
        // A Goal of default means no shift from the sign's own place, so the neighbour 0.05 away
        // must first have pushed this one aside.
        Assert.NotEqual(default, signs[1].Goal);
        signs[0].Object.Active = false;
        host.Run(3);
        Assert.Equal(default, signs[1].Goal);
    }

    [Fact]
    public void AGroupSaysOnceWhatAllOfItMiss()
    {
        string[] wanted = ["Product_g1_i1", "Product_g1_i1", "Product_g1_i1", "Product_g1_i2"];
        SpriteIndicator[] signs = [Hang(0, 0), Hang(0.5f, 0), Hang(3, 0), Hang(0.5f, 0.5f)];
        foreach (var (i, sign) in signs.Index())
            sign.SetIndicator(IndicatorTag.EMOTICON_PRODUCT, wanted[i]);
        host.Run(0.5);
        // Signs 0 and 1 want the same product 0.5 apart, so the second is scaled away. Sign 2
        // wants it too but hangs 3 away, and sign 3 is near but wants something else.
        Assert.Equal([true, false, true, true], signs.Select(static s => s.Object.Child(0)!.LocalScale.X > 0));
        signs[1].SetIndicator(IndicatorTag.EMOTICON_CART, "");
        host.Run(0.5);
        Assert.True(signs[1].Object.Child(0)!.LocalScale.X > 0);
    }

    [Fact]
    public void EachIsTappedWhereItIsSeen()
    {
        SpriteIndicator[] signs = [Hang(0, 0), Hang(0.1f, 0)];
        host.Run(0.5);
        var camera = host.Find<CameraController>()!.MainCamera;
        foreach (var sign in signs)
        {
            // The counter starts anew for each sign, so a tap that lands on the neighbour leaves
            // it at 0.
            int taps = 0;
            sign.IndicatorClickEvent.Listen(host, _ => taps++);
            var at = camera.ToScreen(sign.Object.Child(0)!.Position);
            host.Hand.Click(new Vector2(at.X, at.Y));
            Assert.Equal(1, taps);
        }
    }
}
