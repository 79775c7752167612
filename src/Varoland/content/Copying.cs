using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;

namespace Varoland;

/// <summary>Copies records field by field, with the lists and objects that they hold, so that a new field needs no further work.</summary>
static class Copying
{
    static readonly MethodInfo ShallowCopy = typeof(object).GetMethod("MemberwiseClone", BindingFlags.Instance | BindingFlags.NonPublic)!;

    /// <summary>Of each class the fields that hold something that could be changed in place.</summary>
    static readonly ConcurrentDictionary<Type, FieldInfo[]> Holders = new();

    static readonly ConcurrentDictionary<Type, FieldInfo[]> Terms = new();

    public static T Copy<T>(T original)
        where T : class
    {
        var copy = (T)ShallowCopy.Invoke(original, null)!;
        foreach (
            var field in Holders.GetOrAdd(original.GetType(), static type => [.. SaveFormat.FieldsOf(type).Where(f => IsHeld(f.FieldType))])
        )
            field.SetValue(copy, CopyHeld(field.GetValue(original)));
        return copy;
    }

    /// <summary>Takes over what both have of the fields that are marked as terms.</summary>
    public static void TakeTerms(Entity record, Entity now)
    {
        foreach (
            var field in Terms.GetOrAdd(record.GetType(), static type =>
                [.. SaveFormat.FieldsOf(type).Where(SaveFormat.Has<TermAttribute>)]
            )
        )
            if (field.DeclaringType!.IsInstanceOfType(now))
                field.SetValue(record, CopyHeld(field.GetValue(now)));
    }

    static bool IsHeld(Type type) => !type.IsValueType && type != typeof(string);

    static object? CopyHeld(object? held)
    {
        if (held == null || !IsHeld(held.GetType()))
            return held;
        if (held is Array values)
        {
            var copies = (Array)values.Clone();
            if (IsHeld(values.GetType().GetElementType()!))
                for (int i = 0; i < copies.Length; i++)
                    copies.SetValue(CopyHeld(copies.GetValue(i)), i);
            return copies;
        }
        if (held is not IList list)
            return Copy(held);
        var copy = (IList)Activator.CreateInstance(held.GetType())!;
        foreach (object? item in list)
            copy.Add(CopyHeld(item));
        return copy;
    }
}
