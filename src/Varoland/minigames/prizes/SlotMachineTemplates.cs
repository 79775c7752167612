using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>The prize machine with its lever, and beside it what the player has won so far.</summary>
static class SlotMachineTemplates
{
    /// <summary>Of the cabinet's own units.</summary>
    const float Size = 0.98f;

    const float Symbol = 112;
    const float CardWidth = 235;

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
        var amount = Title("", 43, Deep(Coral, 0.6f));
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
                    .Add(Dusk(0.72f), machine, Card().At(-352, -14), prize, SignButton("Close", "close", 60, Close).Pin(1, 1, -20, -20))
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
            Spacing = 9,
            Padding = new(21, 15.5f, 17, 17),
        };
        var card = Rect(
                "Stock",
                CardWidth,
                0,
                new Shape { Style = CardStyle, IsPointerTarget = false },
                column,
                new SizeFitter { Height = true }
            )
            .Add(
                Counter("Coins", IconOf("coin")),
                Line("Header", Label("", 18, Ink), 28),
                Line("Title", Words("ui_slotmachine_premiumgoods", 18, InkSoft), 46)
            );
        foreach (var good in UISlotView.Goods)
            card.Add(Counter(good.ToString(), Goods(good)));
        return card;
    }

    static SceneObject Line(string name, Text text, float height) => Rect(name, 0, height, text, new LayoutElement { Height = height });

    static SceneObject Counter(string name, Picture? icon)
    {
        var number = Label("0", 21, Ink);
        number.Align = TextAlign.Right | TextAlign.Middle;
        return Pill(name, 0, 43, Icon("Icon", icon, 60).Pin(0, 0.5f, -15.5f, 1.5f), Filling("Number", number).Fill(47, 0, 17, 3))
            .With(new UICounterBar(), new LayoutElement { Height = 43 });
    }
}
