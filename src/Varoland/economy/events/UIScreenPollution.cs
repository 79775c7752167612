/*
 * Lets the player sweep pieces off the window with swipes. InitSwipeObjects must come first, as it
 * builds the pieces for a mode into PollutionObjList. OnBeginDrag picks resting pieces near the
 * hand, OnDrag pushes those and the ones the hand passes over, and a pushed piece then moves by
 * itself. When a piece has left the window, OnGone fades the background, drops the piece and,
 * after the last one, tells GameFinishDelegate.
 */
namespace Varoland;

/// <summary>What covers the window: the player wipes it off.</summary>
public sealed partial class UIScreenPollution : UIComponent, IBeginDrag, IDrag, IEndDrag
{
    /// <summary>In one swipe.</summary>
    const int MAX_OBJECTS_TO_DRAG = 4;
    const float MIN_DISTANCE = 5;
    const float REACH = 0.25f;

    readonly List<UIPollutionObject> PollutionObjList = [];
    readonly List<UIPollutionObject> m_pollutionObjectsToDrag = [];
    Vector2 m_StartDragPosition;
    Vector2 latestPosition;
    int pushed;
    float alpha = 1;
    float m_AlphaDecreaseFactor;
    Image m_Background = null!;
    SoundTag sound;

    /// <summary>The last piece has left the window.</summary>
    public Event<Action<bool>> GameFinishDelegate { get; } = new();

    public void InitSwipeObjects(ScreenPollutionMode mode)
    {
        var (template, pictures, count, ground) = mode switch
        {
            ScreenPollutionMode.FLAKES => ("Freeze", "flake", 3, "flake"),
            ScreenPollutionMode.LEAFES => ("Leave", "leaf", 5, "leaves"),
            ScreenPollutionMode.CONFETTI => ("Confetti", "confetti", 8, "konfetti"),
        };
        sound = mode switch
        {
            ScreenPollutionMode.FLAKES => SoundTag.FX_EVENT_ICE_SCRAPER,
            ScreenPollutionMode.LEAFES => SoundTag.FX_EVENT_RUSTLING_LEAVES,
            ScreenPollutionMode.CONFETTI => SoundTag.FX_EVENT_SWEEP,
        };
        m_Background.Picture = Find("bg_" + ground);
        PollutionObjList.AddRange(Host.Templates.Build("Prefabs/Events/" + template, Content)!.AllBelow<UIPollutionObject>());
        // Each piece takes an equal share of the background with it: the 24 pieces of Freeze take
        // about 0.042 each, so 12 of them gone leave an alpha of 0.5.
        m_AlphaDecreaseFactor = 1f / PollutionObjList.Count;
        foreach (var piece in PollutionObjList)
        {
            // Next leaves out its upper bound, so a count of 3 gives flake_0 to flake_2.
            piece.Get<Image>()!.Picture = Find($"{pictures}_{Host.ScenicRandom.Next(count)}");
            if (mode == ScreenPollutionMode.LEAFES)
                piece.Object.LocalAngles = new(0, 0, Host.ScenicRandom.Next(360));
            piece.Gone.Listen(this, OnGone);
        }

        static Picture? Find(string name) => SpriteLoader.GetInstance().TryGetSprite("Textures/Events/Swipe_" + name);
    }

    public void OnBeginDrag(PointerEvent e)
    {
        // Where the hand came down, not where the way became long enough for a swipe.
        m_StartDragPosition = latestPosition = PlaceOf(e) - e.TotalUnits;
        TheSounds.Play(sound);
        m_pollutionObjectsToDrag.Clear();
        pushed = 0;
        // A quarter of the window's height around the starting point: 270 units at a height of
        // 1080.
        float reach = Object.Rect!.Size.Y * REACH;
        m_pollutionObjectsToDrag.AddRange(
            PollutionObjList.Where(p => !p.IsPushed && Vector2.Distance(p.Position, m_StartDragPosition) < reach).Take(MAX_OBJECTS_TO_DRAG)
        );
    }

    public void OnDrag(PointerEvent e)
    {
        var place = PlaceOf(e);
        var way = place - m_StartDragPosition;
        // latestPosition stays at the start until the way is long enough, so the first stretch
        // tested below covers the beginning of the swipe, too. The check also keeps a way of zero
        // length from Normalize.
        if (way.Length() <= MIN_DISTANCE)
            return;
        foreach (var piece in m_pollutionObjectsToDrag)
            Push(piece, way);
        // The picked pieces get one push per swipe. They count as pushed from now on, so the loop
        // below passes them over.
        m_pollutionObjectsToDrag.Clear();
        // A quick swipe passes many pieces between two frames.
        foreach (var piece in PollutionObjList.Where(p => !p.IsPushed && p.IsPassed(latestPosition, place)))
            Push(piece, place - latestPosition);
        latestPosition = place;
    }

    void Push(UIPollutionObject piece, Vector2 way)
    {
        // Picked and passed pieces share one limit: after three picked ones, only one more moves
        // in this swipe.
        if (pushed++ < MAX_OBJECTS_TO_DRAG)
            piece.Push(Vector2.Normalize(way));
    }

    public void OnEndDrag(PointerEvent e) => m_pollutionObjectsToDrag.Clear();

    Vector2 PlaceOf(PointerEvent e) => e.PositionIn(Object);

    void OnGone(UIPollutionObject piece)
    {
        alpha -= m_AlphaDecreaseFactor;
        // Adding up rounded shares may end slightly below 0, hence the lower bound.
        m_Background.Color = Color.White.WithAlpha(Math.Max(0, alpha));
        PollutionObjList.Remove(piece);
        m_pollutionObjectsToDrag.Remove(piece);
        piece.Object.Destroy();
        if (PollutionObjList.Count == 0)
            GameFinishDelegate.Tell(true);
    }
}
