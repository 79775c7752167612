using static Art.Palette;

namespace Art;

/// <summary>Things in hands. The hand is at (0, 0); y points down.</summary>
public static class Props
{
    public static void Paint(Pen g, Prop what)
    {
        switch (what)
        {
            case Prop.Bag:
                g.Stroke("M-6 8 C-6 -3 6 -3 6 8", Cocoa, 2.4f); g.Body("M-7 10 C-8 0 -9 -4 -5 -7 C-1 -4 -2 2 -2 10Z", Leaf, 0.7f);
                g.Small("baguette", 3, 10, 62);
                g.Block(-9, 7, 18, 17, 2.6f, WoodLight, 0.8f); g.Dot(0, 15.4f, 4, Coral); g.Dot(0, 15.4f, 1.8f, White);
                break;
            case Prop.Basket:
                g.Stroke("M-12 10 C-12 -4 12 -4 12 10", Teal, 2.8f);
                g.Small("apple", -5, 12, 56); g.Small("milk", 4, 13, 56);
                g.Body("M-15 8 L15 8 L12 22 C4 24 -4 24 -12 22Z", Coral); g.Bar(-16, 6.6f, 32, 4, 2, Coral.Tone(0.3f));
                g.Line(Coral.Tone(-0.36f), 2, -8, 14, -4, 14); g.Line(Coral.Tone(-0.36f), 2, 1, 14, 6, 14);
                g.Line(Coral.Tone(-0.36f), 2, -6, 18.4f, 5, 18.4f);
                break;
            case Prop.Broom: // runs from the upper hand through the lower one to the floor
                g.Bar(-1.7f, -34, 3.4f, 58, 1.7f, Wood); g.Line(Wood.Tone(0.4f), 1, -0.8f, -32, -0.8f, 20);
                g.Block(-9, 21, 18, 5, 2.2f, Coral, 0.8f); g.Body("M-9 26 L9 26 L12 37 C4 39 -4 39 -12 37Z", Sun.Tone(0.1f));
                g.Stroke("M-5 29 L-7 36 M0 29 L0 37 M5 29 L7 36", Sun.Tone(-0.4f).A(0.6f), 1.3f);
                break;
            case Prop.Box:
                g.Block(-13, -11, 26, 19, 2.4f, Wood); g.Bar(-13, -4.6f, 26, 3.4f, 0, Wood.Tone(0.4f));
                g.Bar(-2.4f, -11, 4.8f, 19, 0, Hex("F7DDA8").A(0.8f));
                break;
            case Prop.Goods: g.Block(-7, -13, 14, 17, 2.4f, Grape, 0.8f); g.Bar(-7, -7.4f, 14, 6, 0, White.A(0.9f));
                g.Dot(0, -4.4f, 2, Coral); break;
            case Prop.Board:
                g.Block(-11, -15, 22, 27, 3, WoodDark, 0.7f); g.Bar(-8.8f, -11.6f, 17.6f, 21, 1.6f, White);
                g.Block(-5, -17.4f, 10, 5.4f, 2, Steel, 0.7f);
                for (int i = 0; i < 4; i++) { g.Dot(-6, -6.6f + i * 4.4f, 1.2f, i < 3 ? Leaf : Stone); g.Line(InkSoft, 1.2f, -2.6f,
                    -6.6f + i * 4.4f, 6, -6.6f + i * 4.4f); }
                break;
        }
    }

    // A product standing at a place, in hundredths.
    static void Small(this Pen g, string name, float x, float y, float percent)
        => g.At(x, y, () => Products.Draw(g, name), percent / 100);
}
