using System.Numerics;

namespace Engine;

/// <summary>Shows one of several options and, when pressed, all of them to choose from.</summary>
public sealed class Dropdown : Control, IPointerClick, ISubmit, ICancel
{
    public sealed record Option(string Text, Picture? Picture = null);

    readonly List<Option> options = [];
    int value;
    SceneObject? veil;
    (Vector2 AnchorMin, Vector2 AnchorMax, Vector2 Position, Vector2 SizeDelta) rest;

    public event Action<int>? Changed;

    /// <summary>Drops every listener, those of the template included.</summary>
    public void ClearListeners() => Changed = null;

    /// <summary>The number of the chosen option.</summary>
    public int Value
    {
        get => value;
        set => Set(value, raise: true);
    }

    public void SetSilently(int to) => Set(to, raise: false);

    /// <summary>Replaces the options; what is chosen stays the same number as far as there are enough.</summary>
    public void SetOptions(IEnumerable<Option> all)
    {
        Close();
        options.Clear();
        options.AddRange(all);
        value = Math.Clamp(value, 0, Math.Max(0, options.Count - 1));
        Show();
    }

    /// <summary>Shows the chosen option's text.</summary>
    public Text? Caption
    {
        get => field.Alive();
        set;
    }

    /// <summary>Shows the chosen option's picture.</summary>
    public Image? CaptionImage
    {
        get => field.Alive();
        set;
    }

    /// <summary>The hidden panel below this object that opens; rows go into its scroll view's content, else into itself.</summary>
    public SceneObject? List
    {
        get => field.Alive();
        set;
    }

    /// <summary>
    /// Builds a row: a button with a text, an image named "Icon", and an object named "Chosen" that only the chosen one shows, each of
    /// them as wanted.
    /// </summary>
    public Func<SceneObject>? Row { get; set; }

    public bool IsOpen => veil != null;

    void Set(int to, bool raise)
    {
        to = Math.Clamp(to, 0, Math.Max(0, options.Count - 1));
        if (to == value)
            return;
        value = to;
        Show();
        if (raise)
            Changed?.Invoke(value);
    }

    void Show() => Fill(options.Count > 0 ? options[value] : null, Caption, CaptionImage);

    static void Fill(Option? option, Text? text, Image? image)
    {
        if (text != null)
            text.Value = option?.Text ?? "";
        if (image == null)
            return;
        image.Picture = option?.Picture;
        image.Enabled = option?.Picture != null;
    }

    public void OnPointerClick(PointerEvent e) => OnSubmit();

    public void OnSubmit()
    {
        if (IsOpen)
            Close();
        else if (IsUsable)
            Open();
    }

    public void OnCancel()
    {
        if (!IsOpen)
            return;
        Host.Keyboard.Use(Key.Escape);
        Close();
    }

    /// <summary>Opens over everything else on its canvas; a press beside the list closes it.</summary>
    public void Open()
    {
        if (IsOpen || options.Count == 0 || List is not { } list || Row == null)
            return;
        var root = Object;
        for (var canvas = Above<Canvas>(); canvas != null; canvas = canvas.Object.Parent?.Above<Canvas>())
            root = canvas.Object;
        veil = Building.Filling("Veil", new Shape { Style = new() { Fill = Color.Clear } }, new Button());
        veil.SetParent(root, keepWorldPlace: false);
        veil.Get<Button>()!.Clicked += Close;

        list.Active = true;
        var scroll = list.Below<ScrollView>();
        var rows = scroll?.Content?.Object ?? list;
        for (int i = 0; i < options.Count; i++)
        {
            int index = i;
            var row = SceneObject.Of(Row, rows);
            Fill(options[i], row.Below<Text>(inactive: true), row.Below<Image>(inactive: true, "Icon"));
            if (row.Find("Chosen") is { } chosen)
                chosen.Active = i == value;
            row.GetOrAdd<Button>().Clicked += () =>
            {
                Close();
                Value = index;
            };
        }
        Lift(list, veil);
        scroll?.Reveal(rows.Children[^(options.Count - value)]);
        Host.Pointer.Select(Object);
    }

    /// <summary>Takes the list out of its place with the size that it has there. If it has no room below, it opens upwards.</summary>
    void Lift(SceneObject list, SceneObject onto)
    {
        Layout.Rebuild(list);
        var (rect, own) = (list.Rect!, Object.Rect!);
        rest = (rect.AnchorMin, rect.AnchorMax, rect.AnchoredPosition, rect.SizeDelta);
        var size = rect.Size;
        // Few options need no long list.
        float spare = list.Below<ScrollView>() is { Content: { } rows } scroll ? Math.Max(0, scroll.Viewport.Height - rows.Height) : 0;
        var place = list.ToWorld(new(0, spare * (1 - rect.Pivot.Y), 0));
        list.SetParent(onto);
        rect.AnchorMin = rect.AnchorMax = new(0.5f);
        rect.SizeDelta = size - new Vector2(0, spare);
        list.Position = place;
        if (rect.World.Y >= 0)
            return;
        float up = own.World.Top - rect.World.Y,
            room = Host.Screen.Height - rect.World.Top;
        list.Position += new Vector3(0, Math.Min(up, room), 0);
    }

    public void Close()
    {
        if (veil == null)
            return;
        var cover = veil;
        veil = null;
        if (List is { } list)
        {
            var rows = list.Below<ScrollView>(inactive: true)?.Content?.Object ?? list;
            foreach (var row in rows.Children.TakeLast(options.Count).ToArray())
                row.Destroy();
            list.Active = false;
            if (!IsDestroyed)
            {
                list.SetParent(Object);
                var rect = list.Rect!;
                (rect.AnchorMin, rect.AnchorMax, rect.AnchoredPosition, rect.SizeDelta) = rest;
            }
        }
        cover.Destroy();
    }

    protected internal override void Deactivated()
    {
        base.Deactivated();
        Close();
    }

    protected internal override void Created()
    {
        base.Created();
        if (List != null)
            List.Active = false;
        Show();
    }
}
