using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>The prize machine with its lever, and beside it what the player has won so far.</summary>
static class SlotMachineTemplates
{
    /// <summary>Of the cabinet's own units.</summary>
    const float Size = 0.98f;

    const float Symbol = 112;
    const float CardWidth = 330;

    static Picture? Art(string name) => Host.Current.Pictures?.Find("Textures/Games/Slot_" + name);

    /// <summary>A drawing at its own size, with its point (0, 0) where it is put.</summary>
    static SceneObject Drawn(string name)
    {
        var picture = Art(name)!;
        var drawn = Rect(name, picture.Size.X, picture.Size.Y, new Image { Picture = picture, IsPointerTarget = false });
        drawn.Rect!.Pivot = -new Vector2(picture.Bounds.X, picture.Bounds.Y) / picture.Size;
        return drawn;
    }

    [Template("Prefabs/UI/UISlotMachine")]
    static SceneObject Machine()
    {
        var machine = Rect("Machine", 0, 0)
            .At(70, -14)
            .Add(Drawn("machine"), Rect("Lamps", 0, 0, new Blinking()).Add(Drawn("lamps_1"), Drawn("lamps_2")));
        for (int i = -1; i <= 1; i++)
            machine.Add(Reel().At(i * global::Art.Gallery.ReelStep, 0));
        machine.Add(Drawn("line"), Lever().At(308, -30));
        machine.LocalScale = new(Size, Size, 1);
        var amount = Title("", 60, Deep(Coral, 0.6f));
        amount.Wrap = false;
        var rays = new Image { Picture = Host.Current.Pictures?.Find("Textures/UI/Rewards/rays"), IsPointerTarget = false };
        var prize = Rect("Prize", 110, 110)
            .Add(
                Rect("Rays", 360, 360, rays, new Turning { DegreesPerSecond = UIDialogReward.EFFECT_SPEED }),
                Filling("Picture", new Image { KeepAspect = true, IsPointerTarget = false }),
                Rect("Amount", 90, 60, amount).Pin(1, 0, 26, -16)
            );
        return Filling("UISlotMachine", new UISlotMachine())
            .Add(
                Filling("Content", new CanvasGroup())
                    .Add(
                        Dusk(0.72f),
                        machine,
                        Card().At(-352, -14),
                        prize,
                        SignButton("Close", "close", 84, Close).Pin(1, 1, -28 * Px, -28 * Px)
                    )
            );
    }

    /// <summary>Shows its objects in turn, in a hurry while the reels run.</summary>
    sealed class Blinking : Component
    {
        const float Calm = 0.7f;
        const float Hurried = 0.14f;

        protected override void EachFrame()
        {
            bool isRunning = Above<UISlotMachine>() is { SlotsRunning: true };
            int shown = (int)(Time.RealNow / (isRunning ? Hurried : Calm)) % Object.Children.Count;
            for (int i = 0; i < Object.Children.Count; i++)
                Object.Children[i].Active = i == shown;
        }
    }

    static SceneObject Reel()
    {
        var (width, height) = (global::Art.Gallery.ReelSize.Width, global::Art.Gallery.ReelSize.Height);
        var strip = Filling("Reel", new UISlotView());
        foreach (var good in UISlotView.Goods)
            strip.Add(
                Rect(
                    "Symbol",
                    Symbol,
                    Symbol,
                    new Image
                    {
                        Picture = Goods(good),
                        KeepAspect = true,
                        IsPointerTarget = false,
                    }
                )
            );
        return Rect("Window", width, height, new Clip { Radius = 14 }).Add(strip, Drawn("shade"));
    }

    static Picture? Goods(Currency good) => Host.Current.Pictures?.Find("Textures/UI/ui_icon_currency_" + (int)good);

    static SceneObject Lever()
    {
        var lever = Drawn("lever");
        lever.Name = "Lever";
        lever.Add(Rect("Knob", 0, 0).Pin(0.5f, 1, 0, -32));
        return Rect("Handle", 0, 0)
            .Add(
                Drawn("socket"),
                lever,
                Rect("LeverButton", 130, 280, new Shape { Style = new() { Fill = Color.Clear } }, new Button(), new UISlotMachineLever())
                    .At(0, 90)
            );
    }

    static SceneObject Card()
    {
        var column = new Column
        {
            Stretch = true,
            Spacing = 13 * Px,
            Padding = new(30 * Px, 22 * Px, 24 * Px, 24 * Px),
        };
        var card = Rect(
                "Stock",
                CardWidth * Px,
                0,
                new Shape { Style = CardStyle, IsPointerTarget = false },
                column,
                new SizeFitter { Height = true }
            )
            .Add(
                Counter("Coins", IconOf("coin")),
                Line("Header", Label("", 25, Ink), 40),
                Line("Title", Words("ui_slotmachine_premiumgoods", 25, InkSoft), 64)
            );
        foreach (var good in UISlotView.Goods)
            card.Add(Counter(good.ToString(), Goods(good)));
        return card;
    }

    static SceneObject Line(string name, Text text, float height) =>
        Rect(name, 0, height * Px, text, new LayoutElement { Height = height * Px });

    static SceneObject Counter(string name, Picture? icon)
    {
        var number = Label("0", 30, Ink);
        number.Align = TextAlign.Right | TextAlign.Middle;
        return Pill(
                name,
                0,
                60,
                Icon("Icon", icon, 84).Pin(0, 0.5f, -22 * Px, 2 * Px),
                Filling("Number", number).Fill(66 * Px, 0, 24 * Px, 4 * Px)
            )
            .With(new UICounterBar(), new LayoutElement { Height = 60 * Px });
    }
}
