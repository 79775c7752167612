namespace Engine;

/// <summary>Short forms for templates: each returns its object, so that trees read like what they show.</summary>
public static class Building
{
    /// <summary>A new interface object of a size, with its components.</summary>
    public static SceneObject Rect(string name, float width, float height, params ReadOnlySpan<Component> parts)
    {
        var made = new SceneObject(name);
        made.Add<RectTransform>().SizeDelta = new(width, height);
        return made.With(parts);
    }

    /// <summary>A new interface object that fills its parent.</summary>
    public static SceneObject Filling(string name, params ReadOnlySpan<Component> parts) => Rect(name, 0, 0, parts).Fill();

    public static SceneObject With(this SceneObject what, params ReadOnlySpan<Component> parts)
    {
        foreach (var part in parts)
            what.Add(part);
        return what;
    }

    /// <summary>
    /// Hands a part of the tree to the class that works with it: <c>SignButton("Close", …).Out(out menu.close)</c>. Components of
    /// objects below the named one are found, too.
    /// </summary>
    public static SceneObject Out<T>(this SceneObject what, out T part)
        where T : Component
    {
        part = what.Below<T>(inactive: true) ?? throw new InvalidOperationException($"\"{what.Name}\" has no {typeof(T).Name}");
        return what;
    }

    /// <inheritdoc cref="Out{T}(SceneObject, out T)"/>
    public static SceneObject Out(this SceneObject what, out SceneObject part) => part = what;

    /// <inheritdoc cref="RectTransform.Fill"/>
    public static SceneObject Fill(this SceneObject what, float left = 0, float top = 0, float right = 0, float bottom = 0)
    {
        what.GetOrAdd<RectTransform>().Fill(left, top, right, bottom);
        return what;
    }

    /// <inheritdoc cref="RectTransform.Pin"/>
    public static SceneObject Pin(this SceneObject what, float x, float y, float offsetX = 0, float offsetY = 0)
    {
        what.GetOrAdd<RectTransform>().Pin(x, y, offsetX, offsetY);
        return what;
    }

    /// <summary>From the middle of its parent.</summary>
    public static SceneObject At(this SceneObject what, float x, float y)
    {
        what.GetOrAdd<RectTransform>().AnchoredPosition = new(x, y);
        return what;
    }

    /// <summary>Spans its parent's width along the upper edge.</summary>
    public static SceneObject Top(this SceneObject what, float height, float margin = 0, float down = 0) =>
        what.Band(1, height, margin, -down);

    /// <summary>Spans its parent's width along the lower edge.</summary>
    public static SceneObject Bottom(this SceneObject what, float height, float margin = 0, float up = 0) =>
        what.Band(0, height, margin, up);

    static SceneObject Band(this SceneObject what, float edge, float height, float margin, float offset)
    {
        var rect = what.GetOrAdd<RectTransform>();
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (new(0, edge), new(1, edge), new(0.5f, edge));
        (rect.SizeDelta, rect.AnchoredPosition) = (new(-2 * margin, height), new(0, offset));
        return what;
    }
}
