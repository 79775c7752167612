/*
 * Puts a market and its own camera rig under one object, so that it can be shown without the
 * market scene. The five templates differ in the level that Open passes to DemoMarket.Create for
 * the preset.
 */
using static Engine.Building;

namespace Varoland;

/// <summary>A furnished market of each level, to be opened alone: --show Demo/Market_3.</summary>
static class DemoMarkets
{
    [Template("Demo/Market_1")] static SceneObject One() => Open(1);
    [Template("Demo/Market_2")] static SceneObject Two() => Open(2);
    [Template("Demo/Market_3")] static SceneObject Three() => Open(3);
    [Template("Demo/Market_4")] static SceneObject Four() => Open(4);
    [Template("Demo/Market_5")] static SceneObject Five() => Open(5);

    public static SceneObject Open(int level) =>
        new SceneObject("Demo").Add(new SceneObject("Market").With(new Market { Preset = DemoMarket.Create(level) }), CameraRig.Build());
}
