using Varoland;

namespace Journeys;

/// <summary>Finds texts that a player couldn't read well: too long for their place, out of the window, or one on another.</summary>
static class Legible
{
    const float TOLERANCE = 2;

    sealed record Seen(Text Text, Box Ink);

    public static IEnumerable<string> Faults(Host host, SceneObject view)
    {
        var texts = view.AllBelow<Text>().Where(static t => t.Enabled && t.Plain.Trim() != "" && AlphaOf(t) > 0.1f).ToList();
        foreach (var text in texts)
        {
            if (text is { AutoSize: true } && text.UsedSize < Math.Min(text.MinSize, text.FontSize) - 0.3f)
                yield return $"{Tell(text)} is too long for its place";
            if (text.BreaksWord)
                yield return $"{Tell(text)} breaks a word";
            if (!text.AutoSize && text.Plain.Length > 1 && text.InkOfLetters.Width > text.Object.Rect!.Width + TOLERANCE)
                yield return $"{Tell(text)} is wider than its place";
        }
        var seen = texts.Select(t => new Seen(t, InkOf(t))).Where(static s => s.Ink is { Width: > 1, Height: > 1 }).ToList();
        var window = new Box(0, 0, host.Screen.Width, host.Screen.Height);
        foreach (var (text, ink) in seen)
            if (ink.X < -TOLERANCE || ink.Y < -TOLERANCE || ink.Right > window.Right + TOLERANCE || ink.Top > window.Top + TOLERANCE)
                yield return $"{Tell(text)} leaves the window";
        for (int i = 0; i < seen.Count; i++)
        for (int j = 0; j < i; j++)
        {
            // One text below another of the same words is its shadow, or what a chosen tab covers. Digits of a clock stand close.
            if (seen[i].Text.Plain == seen[j].Text.Plain || seen[i].Text.Plain.Length + seen[j].Text.Plain.Length == 2)
                continue;
            var both = Shared(seen[i].Ink, seen[j].Ink);
            if (both.Width > TOLERANCE && both.Height > 0.25f * Math.Min(seen[i].Ink.Height, seen[j].Ink.Height))
                yield return $"{Tell(seen[i].Text)} lies on {Tell(seen[j].Text)}";
        }
    }

    /// <summary>Texts whose letters are smaller than eyes like them, in the window as it is.</summary>
    public static IEnumerable<string> TooSmall(SceneObject view, float smallest)
    {
        foreach (var text in view.AllBelow<Text>().Where(static t => t.Enabled && t.Plain.Trim() != "" && AlphaOf(t) > 0.1f))
        {
            var up = text.Object.ToWorld(new(0, text.UsedSize, 0)) - text.Object.ToWorld(default);
            if (up.Length() < smallest)
                yield return $"{Tell(text)} is too small to read: {up.Length():0.0} pixels";
        }
    }

    static string Tell(Text text) => $"{text.Object.Parent?.Name}/{text.Name} \"{text.Plain}\"";

    static float AlphaOf(Text text)
    {
        float alpha = text.Color.A;
        for (var group = text.Above<CanvasGroup>(); group != null; group = group.Object.Parent?.Above<CanvasGroup>())
            alpha *= group.Alpha;
        return alpha;
    }

    /// <summary>What is seen of the letters, in pixels.</summary>
    static Box InkOf(Text text)
    {
        var ink = BoxOf(text.Object, text.InkOfLetters);
        for (var clip = text.Above<Clip>(); clip != null; clip = clip.Object.Parent?.Above<Clip>())
            ink = Shared(ink, BoxOf(clip.Object, clip.Object.Rect!.Local));
        return ink;
    }

    static Box BoxOf(SceneObject what, Box local)
    {
        Vector3 a = what.ToWorld(new(local.Min, 0)),
            b = what.ToWorld(new(local.Right, local.Top, 0));
        return new(Math.Min(a.X, b.X), Math.Min(a.Y, b.Y), Math.Abs(b.X - a.X), Math.Abs(b.Y - a.Y));
    }

    static Box Shared(Box a, Box b)
    {
        float left = Math.Max(a.X, b.X),
            low = Math.Max(a.Y, b.Y);
        return new(left, low, Math.Max(0, Math.Min(a.Right, b.Right) - left), Math.Max(0, Math.Min(a.Top, b.Top) - low));
    }
}
