/*
 * Builds the statistics tab from four sheets, whose order gives the page numbers that pick the
 * matching entry of Helps.
 */
namespace Varoland;

partial class UIMainMenuTabStatistics
{
    [Template("Prefabs/UI/UIMainMenuTabStatistics")]
    static SceneObject Looks() =>
        Paged(
            new UIMainMenuTabStatistics(),
            UIStatisticsCustomers.Looks(),
            UIStatisticsHappiness.Looks(),
            UIStatisticsTopProductGroups.Looks(),
            UIStatisticsProductPanel.Looks()
        );
}
