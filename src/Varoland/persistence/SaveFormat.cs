using System.Reflection;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Varoland;

/// <summary>
/// Writes records by the names of their fields, each with its own class, and objects that are shared once. Only the classes listed here
/// can come out of a file, whatever it says.
/// </summary>
public static class SaveFormat
{
    static readonly Type[] Elements = [.. ElementKinds.All.Select(static k => k.Record), typeof(StructureEntity), typeof(ElementEntity)];

    static readonly JsonSerializerOptions Options = new()
    {
        ReferenceHandler = ReferenceHandler.Preserve,
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
        MaxDepth = 64,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { UseFields } },
    };

    /// <summary>Says what a file holds: a file of another owner must not pass for an empty record.</summary>
    sealed class Envelope<T>
    {
        public string? Record;
        public T? Content;
    }

    public static byte[] Write<T>(T record)
        where T : class => JsonSerializer.SerializeToUtf8Bytes(new Envelope<T> { Record = typeof(T).FullName, Content = record }, Options);

    /// <summary>Fails for anything but a whole record of this class.</summary>
    public static T Read<T>(ReadOnlySpan<byte> data)
        where T : class => Read<T>(data, ElementKinds.Removed);

    internal static T Read<T>(ReadOnlySpan<byte> data, IReadOnlyCollection<string> removedKinds)
        where T : class
    {
        var read = JsonSerializer.Deserialize<Envelope<T>>(RemovedKinds.LeaveOut(data, removedKinds), Options);
        // Earlier files name the class alone.
        return read?.Content != null && (read.Record == typeof(T).FullName || read.Record == typeof(T).Name)
            ? read.Content
            : throw new JsonException($"This is no {typeof(T).Name}");
    }

    static void UseFields(JsonTypeInfo info)
    {
        if (info.Kind != JsonTypeInfoKind.Object)
            return;
        info.Properties.Clear();
        var nullability = new NullabilityInfoContext();
        foreach (var field in FieldsOf(info.Type))
        {
            var property = info.CreateJsonPropertyInfo(field.FieldType, NameOf(field));
            property.Get = field.GetValue;
            bool canBeNothing = nullability.Create(field).WriteState != NullabilityState.NotNull;
            property.Set = (record, value) =>
            {
                if (value is IEnumerable<object?> list && list.Contains(null))
                    throw new JsonException($"There is nothing in a place of {property.Name}");
                // What must be there is as in a new record.
                if (value != null || canBeNothing)
                    field.SetValue(record, value);
            };
            info.Properties.Add(property);
        }
        if (info.Type.IsSealed || !info.Type.IsAssignableTo(typeof(ElementEntity)))
            return;
        var kinds = new JsonPolymorphismOptions { TypeDiscriminatorPropertyName = "$type" };
        foreach (var type in Elements.Where(t => t.IsAssignableTo(info.Type)))
            kinds.DerivedTypes.Add(new(type, type.Name));
        info.PolymorphismOptions = kinds;
    }

    // Fields of the base class come first, as they are declared.
    internal static IEnumerable<FieldInfo> FieldsOf(Type type)
    {
        if (type.BaseType is { } parent && parent != typeof(object) && parent != typeof(ValueType))
            foreach (var field in FieldsOf(parent))
                yield return field;
        const BindingFlags own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        foreach (var field in type.GetFields(own))
            if (!Has<NotSavedAttribute>(field) && !field.FieldType.IsSubclassOf(typeof(Delegate)))
                yield return field;
    }

    /// <summary>Whether a field is marked so, or the property that it belongs to.</summary>
    internal static bool Has<T>(FieldInfo field)
        where T : Attribute => field.GetCustomAttribute<T>() != null || PropertyOf(field)?.GetCustomAttribute<T>() != null;

    // The compiler calls the field of a property <Name>k__BackingField.
    static string NameOf(FieldInfo field) => field.Name.StartsWith('<') ? field.Name[1..field.Name.IndexOf('>')] : field.Name;

    static PropertyInfo? PropertyOf(FieldInfo field) =>
        !field.Name.StartsWith('<')
            ? null
            : field.DeclaringType!.GetProperty(NameOf(field), BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic);
}
