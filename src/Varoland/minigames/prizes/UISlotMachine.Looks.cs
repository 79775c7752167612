/*
 * Builds the slot machine's object tree and fills the fields that the rest of the class works
 * with. Looks creates the component first; Lever, Stock and Winning then each build a branch and
 * store the parts that Init, Activate and Award later wire, fill or move. Those fields are null
 * until Looks has run, so it must come before Init.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

// The machine with its lever, and beside it what the player has won so far.
partial class UISlotMachine
{
    /// <summary>Of the cabinet's own units.</summary>
    const float SCALE = 0.98f;

    const string LAMPS = "lamps_";

    /// <summary>A drawing at its own size, with its point (0, 0) where it is put.</summary>
    internal static SceneObject Drawn(string name)
    {
        var picture = IconOf("Textures/Games/Slot_" + name)!;
        var drawn = Rect(name, picture.Size.X, picture.Size.Y, new Image { Picture = picture, IsPointerTarget = false });
        // Turns the corner of the drawing into a share of its size: bounds that start at (-30,
        // -10) with a size of 120 by 40 give the pivot (0.25, 0.25).
        drawn.Rect!.Pivot = -new Vector2(picture.Bounds.X, picture.Bounds.Y) / picture.Size;
        return drawn;
    }

    [Template("Prefabs/UI/UISlotMachine")]
    static SceneObject Looks()
    {
        var slots = new UISlotMachine();
        var machine = Rect("Machine", 0, 0)
            .At(70, -14)
            .Add(Drawn("machine"), Rect("Lamps", 0, 0, new Blinking(slots)).Add(Drawn(LAMPS + 1), Drawn(LAMPS + 2)));
        // Added from left to right, so that index 1 in slots is the middle reel, which GetPrize
        // picks unless there is a pair. Three reels also keep its index into Rewards in range.
        for (int i = -1; i <= 1; i++)
        {
            machine.Add(UISlotView.Reel().At(i * Art.Gallery.REEL_STEP, 0).Out(out UISlotView slot));
            slots.slots.Add(slot);
        }
        machine.Add(Drawn("line"), slots.Lever().At(308, -30));
        machine.LocalScale = new(SCALE, SCALE, 1);
        return Filling("UISlotMachine", slots)
            .Add(
                Filling("Content", new CanvasGroup())
                    .Add(
                        Dusk(0.72f).Out(out slots.background),
                        machine,
                        slots.Stock().At(-352, -14),
                        slots.Winning(),
                        SignButton("Close", "close", 60, Close).Pin(1, 1, -20, -20).Out(out slots.closeButton)
                    )
            );
    }

    SceneObject Winning()
    {
        prizeAmount = Title("", 43, Deep(Coral, 0.6f));
        prizeAmount.Wrap = false;
        prizeName = Title("", 26, Deep(Coral, 0.6f));
        var light = new Image { Picture = IconOf("Textures/UI/Rewards/rays"), IsPointerTarget = false };
        // Init hides it until Award has something to show. Rays and name are kept in fields of
        // their own because they vanish before the flight, while picture and amount fly on.
        return prize = Rect("Prize", 110, 110)
            .Add(
                Rect("Rays", 360, 360, light, new Turning { DegreesPerSecond = UIDialogReward.EFFECT_SPEED }).Out(out rays),
                Filling("Picture", prizePicture = new() { KeepAspect = true, IsPointerTarget = false }),
                Rect("Amount", 90, 60, prizeAmount).Pin(1, 0, 26, -16),
                Rect("Name", 200, 40, prizeName).Pin(0.5f, 0, 0, -62)
            );
    }

    SceneObject Lever()
    {
        // As a child of the lever, the knob carries the sparkles of Invite along when the lever
        // swings back up.
        lever = Drawn("lever").Add(Rect("Knob", 0, 0).Pin(0.5f, 1, 0, -32).Out(out knob));
        lever.Name = "Lever";
        var reach = new Shape { Style = new() { Fill = Color.Clear } };
        // The button sits on the handle, so its reach doesn't turn with the lever. A tap and a
        // downward drag both end in OnLeverClicked; a second call within LEAST_SPIN of a paid pull
        // changes nothing.
        return Rect("Handle", 0, 0)
            .Add(
                Drawn("socket"),
                lever,
                Rect("LeverButton", 130, 280, reach, leverButton = new(), new UISlotMachineLever { Pulled = OnLeverClicked }).At(0, 90)
            );
    }

    SceneObject Stock()
    {
        var column = new Column
        {
            Stretch = true,
            Spacing = 9,
            Padding = new(21, 15.5f, 17, 17),
        };
        header = Label("", 18, Ink);
        var card = Rect("Stock", 235, 0, new Shape { Style = CardStyle, IsPointerTarget = false }, column, new SizeFitter { Height = true })
            .Add(
                Counter("Coins", IconOf("coin")).Out(out coinBar),
                Line("Header", header, 28),
                Line("Title", Words("ui_slotmachine_premiumgoods", 18, InkSoft), 46)
            );
        // Award looks up stock[good] without a check, so each good that a reel can draw needs its
        // entry here.
        foreach (var good in UISlotView.Goods)
        {
            card.Add(Counter(good.ToString(), UISlotView.PictureOf(good)).Out(out UICounterBar bar).Out(out Image icon));
            stock[good] = (bar, icon.Object);
        }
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

    /// <summary>Shows its objects in turn, in a hurry while the reels run.</summary>
    sealed class Blinking(UISlotMachine machine) : Component
    {
        const float CALM = 0.7f;
        const float HURRIED = 0.14f;

        protected override void EachFrame()
        {
            // The clock alone picks the lamp: at 10 seconds, calm gives 14 % 2 = 0 and hurried 71
            // % 2 = 1. With no children the remainder would throw.
            int shown = (int)(Time.RealNow / (machine.SlotsRunning ? HURRIED : CALM)) % Object.Children.Count;
            for (int i = 0; i < Object.Children.Count; i++)
                Object.Children[i].Active = i == shown;
        }
    }
}
