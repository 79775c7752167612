using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>The pages of friends and ranks, and the search for new friends.</summary>
static class FriendsTemplates
{
    const float HeaderHeight = 74;

    [Template("Prefabs/UI/UISocialMenuTabFriends")]
    static SceneObject Friends() =>
        SocialTemplates.Page(
            new UISocialMenuTabFriends(),
            Rect("Header", 0, 0)
                .Top(HeaderHeight, 20)
                .Add(
                    IconButton("AddFriends", "social_button_add_friends", "Textures/Social/add_friend", 284, Green).Pin(0, 0.5f),
                    Choices("Order", 135, Wording("social_friends_button_name"), Wording("social_friends_button_rank")).Pin(1, 0.5f, -65),
                    SignButton("Refresh", "turn", 50, Sky).Pin(1, 0.5f)
                ),
            Filling("Layouts", new UILayouts())
                .Fill(14, HeaderHeight, 8.5f, 10)
                .Add(
                    Nothing("Empty", IconOf("friends"), "social_friends_hint_empty"),
                    SocialTemplates.SignInFirst(),
                    PlayerTemplates.Players(),
                    PlayerTemplates.Answer()
                )
        );

    public static SceneObject Wording(string key) => Filling("Words", Words(key, 18.5f, Ink));

    /// <summary>A button with a picture before its words.</summary>
    public static SceneObject IconButton(string name, string key, string icon, float width, Color color) =>
        Pressable(
            name,
            width,
            53,
            color,
            Filling("Face")
                .Add(PlayerTemplates.Fading(icon, 41).Pin(0, 0.5f, 10, 2), Filling("Words", Edged(key, 20, color)).Fill(57, 0, 11.5f, 5.5f))
        );

    [Template("Prefabs/UI/UISocialMenuTabLeaderboard")]
    static SceneObject Leaderboard()
    {
        var title = Label("", 24, Coral, "Black");
        title.Align = TextAlign.Left | TextAlign.Middle;
        return SocialTemplates.Page(
            new UISocialMenuTabLeaderboard(),
            Rect("Header", 0, 0, new UILeaderboardHeader())
                .Top(HeaderHeight, 20)
                .Add(
                    Filling("Title", title).Fill(5.5f, 0, 498, 0),
                    Choices("Order", 68, Icon("Around", IconOf("friends"), 38), Icon("Best", IconOf("trophy"), 38)).Pin(1, 0.5f, -356),
                    Choices("Region", 164, Wording("social_leaderboard_button_global"), Wording("")).Pin(1, 0.5f)
                ),
            Filling("Layouts", new UILayouts()).Fill(14, HeaderHeight, 8.5f, 10).Add(PlayerTemplates.Players(), PlayerTemplates.Answer())
        );
    }

    [Template("Prefabs/UI/UIDialogAddFriends")]
    static SceneObject AddFriends()
    {
        var panel = Panel("Panel", 754, 612, Coral, 50);
        panel
            .Find("Sheet")!
            .Add(
                Field("Search", "", 569, limit: 40).Pin(0, 1, 20, -18.5f),
                Pressable("SearchButton", 107, 50, Green, Filling("Face").Add(Icon("Icon", Sign("search"), 37).At(0, 2)))
                    .With(new MainButton())
                    .Pin(1, 1, -20, -18.5f),
                Filling("Layouts", new UILayouts())
                    .Fill(11.5f, 82, 8.5f, 10)
                    .Add(
                        Nothing("Start", IconOf("friends"), "help_social_5"),
                        Nothing("Empty", IconOf("sad"), "dialog_add_friends_empty"),
                        PlayerTemplates.Players(),
                        PlayerTemplates.Answer()
                    )
            );
        panel.Add(
            Rect("Title", 0, 0, Edged("dialog_add_friends_title", 30, Coral)).Top(44, 64, 10),
            SignButton("Cancel", "close", 48, Close).Pin(1, 1, -11.5f, -7)
        );
        return Dialog(new UIDialogAddFriends(), panel);
    }
}
