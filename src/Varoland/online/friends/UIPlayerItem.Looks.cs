/*
 * Builds what rows of players have in common: face, flag, name, level and market, and on demand a
 * medal with the place. A derived class calls Row on a new instance and adds its own options at
 * the right end. Row fills the fields that Show later writes to, so it has to come first. Glints
 * draws the moving lights on the medal by itself, frame by frame.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIPlayerItem
{
    /// <summary>
    /// Where the options begin, measured from the right end; derived rows count their own places
    /// from here.
    /// </summary>
    protected const float FIRST_OPTION = 15.5f;
    const float ROW_HEIGHT = 80;

    static readonly ShapeStyle RowUnderHand = CardStyle with { FillBottom = Color.Parse("FFE9CB") };

    /// <summary>A round face, without a flag.</summary>
    public static SceneObject Face(float side, out Image avatar)
    {
        // Half the side as radius makes a circle. The avatar takes 0.94 of it, which leaves a
        // white rim: 63 gives about 59, so nearly 2 on each side.
        var style = new ShapeStyle
        {
            Radius = side / 2,
            Fill = Color.White,
            Shadow = new(Ink.WithAlpha(0.22f), 2, 3),
        };
        return Rect("Face", side, side, new Shape { Style = style, IsPointerTarget = false })
            .Add(Icon("Avatar", null, side * 0.94f).Out(out avatar));
    }

    /// <summary>
    /// Size and offset of the flag are shares of the side, so it sits alike on faces of any size.
    /// </summary>
    public static SceneObject Face(float side, out Image avatar, out Image flag) =>
        Face(side, out avatar).Add(Icon("Flag", null, side * 0.46f).Pin(1, 0, side * 0.1f, -side * 0.06f).Out(out flag));

    /// <summary>A whole row is a button; what can be done stands at its right end.</summary>
    protected SceneObject Row(bool hasPlace, float options, float up = 0)
    {
        // The texts begin 77 after the face, which is 63 wide, so 14 stay between them: at 157
        // with a place, at 94 without.
        float left = hasPlace ? 80 : 17,
            text = left + 77;
        (label, market, level) = (Label("", 23, Ink), Label("", 16.5f, InkSoft, "Bold"), Label("", 16.5f, InkSoft));
        label.Align = market.Align = level.Align = TextAlign.Left | TextAlign.Middle;
        label.Wrap = market.Wrap = false;
        // White here, since ShowPlace tints it in the medal's colour. In a row without a place
        // ShowPlace returns early and the shine stays as built.
        shine = new()
        {
            Style = new()
            {
                Radius = 17,
                Fill = Color.White.WithAlpha(0.3f),
                FillBottom = Color.White.WithAlpha(0.1f),
            },
            IsPointerTarget = false,
        };
        // The object is named after the derived class and carries both the button and this
        // component, so one instance makes one row.
        var row = Rect(
                GetType().Name,
                0,
                ROW_HEIGHT,
                new LayoutElement { Height = ROW_HEIGHT },
                new Shape { Style = CardStyle },
                new PressLook { Style = CardStyle, Over = RowUnderHand },
                whole,
                this
            )
            .Add(
                Filling("Shine", shine).Fill(0, 0, 0, 4.5f),
                Face(63, out avatar, out flag).Pin(0, 0.5f, left, 2),
                Filling("Name", label).Fill(text, 10 - up, options, 38 + up),
                Filling("Second")
                    .Fill(text, 43 - up, options, 11.5f + up)
                    .Add(
                        Icon("Crown", IconOf("crown"), 21).Pin(0, 0.5f),
                        Rect("Level", 28, 24, level).Pin(0, 0.5f, 26),
                        Filling("Market", market).Fill(51)
                    )
            );
        // Only Place sets position, and ShowPlace takes a null there as the sign that the row has
        // no place, medal or glints.
        return hasPlace ? row.Add(Place().Pin(0, 0.5f, 8.5f, 2)) : row;
    }

    SceneObject Place()
    {
        position = Label("", 21, Ink, "Black");
        return Rect("Place", 65, 65)
            .Add(
                Icon("Medal", IconOf("Textures/Social/medal"), 65).Out(out medal),
                Rect("Position", 60, 31, position).At(0, 3),
                Filling("Glints", new Glints()).Fill(-4, -4, -4, -4).Out(out glints)
            );
    }

    /// <summary>Three lights on a medal, one after the other. Drawn as one, so that nothing around them is drawn again.</summary>
    sealed class Glints : Graphic
    {
        static readonly (Vector2 Place, float Side)[] Lights = [(new(-23, 20), 24), (new(26, 5.5f), 18.5f), (new(-15.5f, -23), 15.5f)];

        readonly Picture? star = IconOf("star");

        public Glints() => IsPointerTarget = false;

        /// <summary>
        /// The strength of the lights depends on the time, so the look is out of date in each
        /// frame.
        /// </summary>
        protected override void EachFrame() => Host.LookChanged(this);

        protected override void Draw(UiPainter painter)
        {
            if (star == null)
                return;
            var whole = painter.PlaceOf(Object);
            // The determinant is the factor by which areas grow, its root the one for lengths: a
            // matrix that doubles both sides has 4 and gives 2. The absolute value also covers
            // mirrored ones.
            float unit = MathF.Sqrt(MathF.Abs(whole.GetDeterminant()));
            foreach (var (i, (place, side)) in Lights.Index())
            {
                // A light is out while its sine is not above zero, which is half of a turn of
                // about 2.6 seconds. The offset of 2.1 is about a third of a turn, so the three
                // follow each other evenly.
                float strength = MathF.Sin((float)Time.RealNow * 2.4f + i * 2.1f),
                    scale = side / star.Size.X;
                // Asked for at full size, without the strength, so that the size wanted stays the
                // same while a light grows and shrinks.
                if (strength <= 0 || Host.Rasters.Get(star, scale * unit) is not { } raster)
                    continue;
                // Applied from first to last: the anchor goes to the origin, the star gets its
                // size, then it moves to its place. Only the place goes through the whole matrix,
                // so the star itself is not turned with the row.
                painter.Lay(
                    raster,
                    Matrix3x2.CreateTranslation(-raster.Anchor)
                        * Matrix3x2.CreateScale(strength * scale * unit / raster.Density)
                        * Matrix3x2.CreateTranslation(Vector2.Transform(place, whole)),
                    Color.White.WithAlpha(painter.Alpha)
                );
            }
        }

        /// <summary>
        /// Draw already lays down everything there is to see.
        /// </summary>
        protected override void Paint(SkiaSharp.SKCanvas canvas, Vector2 size) { }
    }

    protected static SceneObject Option(string name, string icon, Color color) =>
        Pressable(name, 54, 50, color, Filling("Face").Add(Fading(icon, 38).At(0, 2)));

    /// <summary>An icon that turns grey while there is nothing to press.</summary>
    public static SceneObject Fading(string icon, float side) =>
        Rect(
            "Icon",
            side,
            side,
            new GrayScaleImage
            {
                Picture = IconOf(icon),
                KeepAspect = true,
                IsPointerTarget = false,
                IsGrayscale = false,
            }
        );
}
