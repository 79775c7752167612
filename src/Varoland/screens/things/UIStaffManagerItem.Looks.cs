/*
 * Builds an employee's row: a portrait in a frame, name and task beside it, and at the right a
 * button for each job. Looks makes the row and calls Job for every job kind; Job stores the parts
 * of its button in the component's Jobs dictionary under the job's intent, where the dialog's code
 * can reach them.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIStaffManagerItem
{
    const float HEIGHT = 94;
    /// <summary>
    /// All buttons with the gaps between them must fit in here. For n jobs a side is 427 / n - 7:
    /// six jobs give about 64.2, five would give 78.4 and are held at 74.
    /// </summary>
    const float JOBS_WIDTH = 420;
    const float GAP = 7;

    /// <summary>Of a job; many share the room.</summary>
    static readonly float Side = Math.Min(74, (JOBS_WIDTH + GAP) / JobKinds.All.Count - GAP);

    [Template("Prefabs/UI/UIStaffManagerItem")]
    static SceneObject Looks()
    {
        var item = new UIStaffManagerItem { label = Label("", 21, Ink), task = Words("", 17, InkSoft, "Bold") };
        item.label.Align = item.task.Align = TextAlign.Left | TextAlign.Middle;
        var jobs = Rect("Jobs", JOBS_WIDTH, 78, new Row { Spacing = GAP, Align = TextAlign.Right | TextAlign.Middle })
            .Pin(1, 0.5f, -10, 0.5f);
        foreach (var job in JobKinds.All)
            jobs.Add(item.Job(job));
        // The portrait is larger than its frame, 136 against 74, so the frame clips it to the same
        // rounded corners as this shape.
        var frame = new Shape
        {
            Style = new() { Radius = 15.5f, Fill = Color.Parse("DFF3F4") },
            IsPointerTarget = false,
        };
        return Rect("Row", 0, HEIGHT, item, new LayoutElement { Height = HEIGHT }, new Shape { Style = CardStyle, IsPointerTarget = false })
            .Add(
                Rect("Frame", 74, 74, frame, new Clip { Radius = 15.5f })
                    .Pin(0, 0.5f, 10, 2)
                    .Add(Icon("Portrait", null, 136).At(0, -26).Out(out item.portrait)),
                Rect("Name", 190, 30, item.label).Pin(0, 0.5f, 98, 15),
                Rect("Task", 190, 24, item.task).Pin(0, 0.5f, 98, -12),
                jobs
            );
    }

    /// <summary>
    /// Makes one button and registers it; without the entry in Jobs nothing could switch its
    /// ground, check and lock.
    /// </summary>
    SceneObject Job(JobKind job)
    {
        var chosen = new Shape
        {
            Style = new() { Radius = 15.5f, Fill = Sun },
            IsPointerTarget = false,
        };
        // Check and lock share one corner and are both built here; which of them shows is decided
        // through the stored choice. The icon shrinks with the button: 55 at a side of 74, about
        // 47.7 at 64.2.
        var face = Filling("Face")
            .Add(
                Filling("Chosen", chosen).Fill(3.5f, 3.5f, 3.5f, 8).Out(out var ground),
                Icon("Icon", SpriteLoader.GetInstance().TryGetSprite(job.ListIcon), Side * 55 / 74).At(0, 2),
                Icon("Check", IconOf("yes"), 27).Pin(1, 1, 4.5f, 4.5f).Out(out var check),
                Icon("Lock", IconOf("lock"), 31).Pin(1, 1, 4.5f, 4.5f).Out(out var locked)
            );
        var made = Pressable("Job" + (int)job.Intent, Side, Side, Color.Parse("EFE6F3"), face).Out(out Button button);
        Jobs[job.Intent] = new(button, ground, check, locked);
        return made;
    }
}
