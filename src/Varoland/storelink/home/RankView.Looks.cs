/*
 * Builds the ranking with the own store on the left and the others on the right, and stores in the
 * view the parts that Init fills.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class RankView
{
    public static SceneObject Looks()
    {
        const float side = 398;
        var view = new RankView { info = Words("", 20, Ink), remaining = Label("", 20, Ink) };
        var list = UISocialMenuTabHomeBranch
            .Entries("Others", SceneObject.Of(static () => StoreRank.Looks("Rank")).Out(out view.template))
            .With(view.others);
        var own = Filling("Own")
            .Add(
                Rect("Title", 0, 0, Words("homebranch_ranking", 28, Coral, "Black")).Top(43, 0, 11.5f),
                Icon("Picture", IconOf("Textures/UI/ui_social_btn_popup_header_homestore"), 135).Pin(0.5f, 1, 0, -60),
                StoreRank.Looks("MyStore").Top(74, 0, 208).Out(out view.mine),
                Rect("Info", 0, 0, view.info).Top(121, 7, 299),
                Pill("Time", side - 43, 46, Filling("Remaining", view.remaining).Fill(14, 0, 14, 3)).Pin(0.5f, 1, 0, -435)
            );
        // The entries should begin at 435, 20 beyond the own column, which ends at 415. The list
        // itself is made wider by SHADOW_ROOM on both sides, so a change to that constant leaves
        // the entries' distance alone.
        return Filling("Ranked", view)
            .Add(UISocialMenuTabHomeBranch.AtLeft(own, side, 0), list.Fill(side + 37 - SHADOW_ROOM, 17, 17 - SHADOW_ROOM, 17));
    }
}
