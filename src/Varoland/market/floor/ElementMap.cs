using System.Text;

namespace Varoland;

/// <summary>The cells of the floor and what covers each of them.</summary>
public sealed class ElementMap
{
    readonly int sizeX;
    readonly int sizeY;

    public ElementMap(Vector2 size)
    {
        (sizeX, sizeY) = ((int)size.X, (int)size.Y);
        Clear();
    }

    /// <summary>One entry a cell, column by column.</summary>
    public Element?[] Entries { get; private set; } = [];

    public Vector2 Size => new(sizeX, sizeY);

    public Element? this[int x, int y]
    {
        get => IsWithinBounds(x, y) ? Entries[x * sizeY + y].Alive() : null;
        set
        {
            if (IsWithinBounds(x, y))
                Entries[x * sizeY + y] = value;
        }
    }

    /// <summary>What covers several cells comes several times.</summary>
    public IEnumerable<Element> Elements => Entries.Where(e => e.IsAlive())!;

    public List<Element> GetElements() => [.. Elements.Distinct()];

    public void Clear() => Entries = new Element?[sizeX * sizeY];

    // ---- footprints ----

    static readonly SVector2[] OneCell = [default];

    static IEnumerable<(int X, int Y)> Cells(IReadOnlyList<SVector2>? parts, int x, int y) =>
        (parts is { Count: > 0 } ? parts : OneCell).Select(p => (x + (int)p.x, y + (int)p.y));

    /// <summary>What something covers at a place.</summary>
    public static HashSet<(int X, int Y)> CellsOf(IElementMapable mapable, Vector2 at) =>
        [.. Cells(mapable.HasMultiParts ? mapable.FlipDependendParts : null, (int)at.X, (int)at.Y)];

    /// <summary>Writes something, or nothing, into every cell of an element at (x, y); flip takes the cells as if it were turned.</summary>
    public void SetElement(Element element, int x, int y, Element? value, bool flip)
    {
        var record = element.Entity;
        var parts = record.IsFlipped != flip ? record.FlippedParts : record.Parts;
        foreach (var (cx, cy) in Cells(parts, x, y))
            this[cx, cy] = value;
    }

    public void MoveElement(Element element, int x, int y)
    {
        SetElement(element, (int)element.Position.X, (int)element.Position.Y, null, false);
        SetElement(element, x, y, element, false);
        element.Position = new(x, y, 0);
    }

    public void MoveElement(Element element, Vector2 position) => MoveElement(element, (int)position.X, (int)position.Y);

    /// <summary>Turns an element, if need be and allowed at the nearest cell where it fits then.</summary>
    public bool FlipElement(Element element, out Vector2 newPosition, bool allowPositionChange)
    {
        var record = element.Entity;
        newPosition = record.Position;
        var (oldX, oldY) = ((int)newPosition.X, (int)newPosition.Y);
        record.IsFlipped = !record.IsFlipped;
        if (allowPositionChange && GetNearestFreePosition(element, oldX, oldY, out var nearest))
            newPosition = nearest;
        if (!IsFree(element, newPosition))
        {
            record.IsFlipped = !record.IsFlipped;
            newPosition = record.Position;
            return false;
        }
        SetElement(element, oldX, oldY, null, true);
        SetElement(element, (int)newPosition.X, (int)newPosition.Y, element, false);
        element.Position = new(newPosition, 0);
        return true;
    }

    /// <summary>Puts an element back as it stood before, cell and turn in one step, whatever its neighbours are.</summary>
    public void RestoreElement(Element element, Vector2 position, bool flipped)
    {
        SetElement(element, (int)element.Position.X, (int)element.Position.Y, null, false);
        element.Entity.IsFlipped = flipped;
        SetElement(element, (int)position.X, (int)position.Y, element, false);
        element.Position = new(position, 0);
    }

    public bool DeleteElement(int x, int y)
    {
        if (this[x, y] is not { } element)
            return false;
        SetElement(element, (int)element.Position.X, (int)element.Position.Y, null, false);
        return true;
    }

    public bool DeleteElement(Element element)
    {
        var (x, y) = ((int)element.Position.X, (int)element.Position.Y);
        return this[x, y] == element && DeleteElement(x, y);
    }

    /// <summary>Frees every cell that it covers, however it is turned by now.</summary>
    public void Erase(Element element)
    {
        for (int i = 0; i < Entries.Length; i++)
            if (Entries[i] == element)
                Entries[i] = null;
    }

    // ---- keeping room ----

    Element? lifted;
    HashSet<(int X, int Y)> kept = [];

    /// <summary>Nothing else is put where the player has lifted something, since it may go back there; until nothing is lifted.</summary>
    public void KeepPlaceOf(Element? element) =>
        (lifted, kept) = (element, element == null ? [] : CellsOf(element, element.Entity.Position));

    // ---- is there room? ----

    public bool IsWithinBounds(int x, int y) => x >= 0 && x < sizeX && y >= 0 && y < sizeY;

    public bool IsWithinBounds(Vector2 position) => IsWithinBounds((int)position.X, (int)position.Y);

    /// <summary>One cell, where people may walk.</summary>
    public bool IsFree(int x, int y, bool ignoreRubbish) =>
        IsWithinBounds(x, y) && (this[x, y] is not { } element || (ignoreRubbish && element is Rubbish { Entity.Obstacle: false }));

    public bool IsFree(Vector2 position, bool ignoreRubbish) => IsFree((int)position.X, (int)position.Y, ignoreRubbish);

    /// <summary>Every cell that something would cover at (x, y); what covers them already doesn't stand in its own way.</summary>
    public bool IsFree(IElementMapable? mapable, int x, int y) =>
        Cells(mapable is { HasMultiParts: true } ? mapable.FlipDependendParts : null, x, y)
            .All(c =>
                IsWithinBounds(c.X, c.Y)
                && (this[c.X, c.Y] is not { } there || there == mapable)
                && (mapable == lifted || !kept.Contains(c))
            );

    public bool IsFree(IElementMapable? mapable, Vector2 position) => IsFree(mapable, (int)position.X, (int)position.Y);

    // ---- finding room ----

    public IEnumerable<Vector2> GetPositions()
    {
        for (int x = 0; x < sizeX; x++)
        for (int y = 0; y < sizeY; y++)
            yield return new(x, y);
    }

    public List<Vector2> GetFreePositions() => [.. GetPositions().Where(p => this[(int)p.X, (int)p.Y] == null)];

    public Vector2 GetPositionWithinBounds(int x, int y) => new(Math.Clamp(x, 0, sizeX - 1), Math.Clamp(y, 0, sizeY - 1));

    public Vector2 GetPositionWithinBounds(Vector2 position) => GetPositionWithinBounds((int)position.X, (int)position.Y);

    public bool GetNearestFreePosition(IElementMapable? mapable, int x, int y, out Vector2 result)
    {
        result = default;
        if (!IsWithinBounds(x, y))
            return false;
        var wanted = new Vector2(x, y);
        if (!IsFree(mapable, x, y))
            return TryFirst(GetFreePositions().OrderBy(p => Vector2.DistanceSquared(p, wanted)), mapable, out result);
        result = wanted;
        return true;
    }

    public bool GetNearestFreePosition(IElementMapable? mapable, Vector2 position, out Vector2 result) =>
        GetNearestFreePosition(mapable, (int)position.X, (int)position.Y, out result);

    bool TryFirst(IEnumerable<Vector2> cells, IElementMapable? mapable, out Vector2 result)
    {
        foreach (var cell in cells)
            if (IsFree(mapable, cell))
            {
                result = cell;
                return true;
            }
        result = default;
        return false;
    }

    /// <summary>A picture of the floor for developers, the farthest row first.</summary>
    public override string ToString()
    {
        var text = new StringBuilder();
        for (int y = sizeY - 1; y >= 0; y--)
        {
            for (int x = 0; x < sizeX; x++)
                text.Append(x > 0 ? " " : "").Append(this[x, y] == null ? '0' : '1');
            if (y > 0)
                text.Append('\n');
        }
        return text.ToString();
    }
}
