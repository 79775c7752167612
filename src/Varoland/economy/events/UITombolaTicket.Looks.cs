/*
 * Builds the winner's ticket: a paper card with a heading, the name and three tiles for age,
 * gender and hair, whose texts and pictures SetCustomer fills in later.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UITombolaTicket
{
    public static SceneObject Looks()
    {
        var ticket = new UITombolaTicket { m_Name = Label("", 26, Ink, "Black") };
        var paper = new ShapeStyle
        {
            Radius = 17,
            Fill = Color.Parse("FFFDF8"),
            FillBottom = Color.Parse("FFEFD2"),
            Lip = 5.5f,
            LipColor = Color.Parse("E9C9A8"),
            Border = 3.5f,
            BorderColor = Sun,
            Shadow = new(Ink.WithAlpha(0.35f), 7, 8.5f),
        };
        // The clip looks up its part by the name Card, so this name and that of the child below
        // must change together.
        ticket.m_Animator = new() { Clips = [UITombola.PopsUp(ANIM_TRIGGER_SHOW, "Card")] };
        var card = Filling("Card", new Shape { Style = paper, IsPointerTarget = false })
            .Add(
                Rect("Heading", 0, 0, Words("ui_tombola_ticket", 17, InkSoft)).Top(24, 14, 10),
                Rect("Name", 0, 0, ticket.m_Name).Top(34, 14, 33),
                Fact("Age", -80, out ticket.age),
                Fact("Gender", 0, out ticket.gender),
                Fact("Hair", 80, out ticket.hair)
            );
        // Set here once, since SetCustomer changes the colour of the hair and not its picture.
        ticket.hair.Picture = IconOf("Textures/UI/ui_icon_hair");
        // Anybody of that age is meant, not somebody with just this face.
        ticket.age.Grey = 1;
        return Rect("Ticket", 277, 154, ticket, ticket.m_Animator).Add(card);
    }

    /// <summary>
    /// Tiles 70 wide, placed at -80, 0 and 80, leave gaps of 10 between them.
    /// </summary>
    static SceneObject Fact(string name, float x, out Image picture) =>
        Rect(name, 70, 70, UIDialogSpecialEvent.Pale(17)).Pin(0.5f, 0, x, 14).Add(Icon("Picture", null, 64).Out(out picture));
}
