using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>The pages of friends and ranks, and the search for new friends.</summary>
static class FriendsTemplates
{
    const float HeaderHeight = 104;

    [Template("Prefabs/UI/UISocialMenuTabFriends")]
    static SceneObject Friends() =>
        SocialTemplates.Page(
            new UISocialMenuTabFriends(),
            Rect("Header", 0, 0)
                .Top(HeaderHeight * Px, 28 * Px)
                .Add(
                    IconButton("AddFriends", "social_button_add_friends", "Textures/Social/add_friend", 400, Green).Pin(0, 0.5f),
                    Choices("Order", 190, Wording("social_friends_button_name"), Wording("social_friends_button_rank"))
                        .Pin(1, 0.5f, -92 * Px),
                    SignButton("Refresh", "turn", 70, Sky).Pin(1, 0.5f)
                ),
            Filling("Layouts", new UILayouts())
                .Fill(20 * Px, HeaderHeight * Px, 12 * Px, 14 * Px)
                .Add(
                    Nothing("Empty", IconOf("friends"), "social_friends_hint_empty"),
                    SocialTemplates.SignInFirst(),
                    PlayerTemplates.Players(),
                    PlayerTemplates.Answer()
                )
        );

    public static SceneObject Wording(string key) => Filling("Words", Words(key, 26, Ink));

    /// <summary>A button with a picture before its words.</summary>
    public static SceneObject IconButton(string name, string key, string icon, float width, Color color) =>
        Pressable(
            name,
            width,
            74,
            color,
            Filling("Face")
                .Add(
                    PlayerTemplates.Fading(icon, 58).Pin(0, 0.5f, 14 * Px, 3 * Px),
                    Filling("Words", Edged(key, 28, color)).Fill(80 * Px, 0, 16 * Px, 8 * Px)
                )
        );

    [Template("Prefabs/UI/UISocialMenuTabLeaderboard")]
    static SceneObject Leaderboard()
    {
        var title = Label("", 34, Coral, "Black");
        title.Align = TextAlign.Left | TextAlign.Middle;
        return SocialTemplates.Page(
            new UISocialMenuTabLeaderboard(),
            Rect("Header", 0, 0, new UILeaderboardHeader())
                .Top(HeaderHeight * Px, 28 * Px)
                .Add(
                    Filling("Title", title).Fill(8 * Px, 0, 700 * Px, 0),
                    Choices("Order", 96, Icon("Around", IconOf("friends"), 54), Icon("Best", IconOf("trophy"), 54)).Pin(1, 0.5f, -500 * Px),
                    Choices("Region", 230, Wording("social_leaderboard_button_global"), Wording("")).Pin(1, 0.5f)
                ),
            Filling("Layouts", new UILayouts())
                .Fill(20 * Px, HeaderHeight * Px, 12 * Px, 14 * Px)
                .Add(PlayerTemplates.Players(), PlayerTemplates.Answer())
        );
    }

    [Template("Prefabs/UI/UIDialogAddFriends")]
    static SceneObject AddFriends()
    {
        var panel = Panel("Panel", 1060, 860, Coral, 70);
        panel
            .Find("Sheet")!
            .Add(
                Field("Search", "", 800, limit: 40).Pin(0, 1, 28 * Px, -26 * Px),
                Pressable("SearchButton", 150, 70, Green, Filling("Face").Add(Icon("Icon", Sign("search"), 52).At(0, 3 * Px)))
                    .With(new MainButton())
                    .Pin(1, 1, -28 * Px, -26 * Px),
                Filling("Layouts", new UILayouts())
                    .Fill(16 * Px, 116 * Px, 12 * Px, 14 * Px)
                    .Add(
                        Nothing("Start", IconOf("friends"), "help_social_5"),
                        Nothing("Empty", IconOf("sad"), "dialog_add_friends_empty"),
                        PlayerTemplates.Players(),
                        PlayerTemplates.Answer()
                    )
            );
        panel.Add(
            Rect("Title", 0, 0, Edged("dialog_add_friends_title", 42, Coral)).Top(62 * Px, 90 * Px, 14 * Px),
            SignButton("Cancel", "close", 68, Close).Pin(1, 1, -16 * Px, -10 * Px)
        );
        return DialogTemplates.Dialog(new UIDialogAddFriends(), panel);
    }
}
