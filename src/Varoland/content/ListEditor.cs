/*
 * Notes where the values of each record lie in the text, collects changes to them and splices
 * these in when Text is read. The constructor walks once through an array of objects, Set only
 * adds to the list of changes, and Text copies the stretches between them unchanged. Positions
 * refer to the text as given, so the order of the Set calls doesn't shift them.
 */
using System.Text;
using System.Text.Json;

namespace Varoland;

/// <summary>Changes single values of a list and leaves all else as people wrote it: comments, order and line breaks.</summary>
sealed class ListEditor
{
    /// <summary>
    /// Start and End enclose the value alone, without its name. They count bytes of UTF-8, not
    /// characters, which is why the text is kept as bytes.
    /// </summary>
    sealed record Field(string Name, int Start, int End);

    readonly byte[] list;
    readonly List<List<Field>> records = [];
    readonly List<(int Start, int End, string Text)> changes = [];

    public ListEditor(string text)
    {
        list = Encoding.UTF8.GetBytes(text);
        var reader = new Utf8JsonReader(list, new() { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip });
        reader.Read();
        while (reader.Read() && reader.TokenType == JsonTokenType.StartObject)
        {
            var fields = new List<Field>();
            while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
            {
                string name = reader.GetString()!;
                reader.Read();
                int start = (int)reader.TokenStartIndex;
                // Moves to the end of an array or object, so that BytesConsumed is the end of the
                // whole value; a plain value is left where it is.
                reader.Skip();
                fields.Add(new(name, start, (int)reader.BytesConsumed));
            }
            records.Add(fields);
        }
    }

    /// <summary>
    /// The value must be finished JSON, with quotes where it is a text. Set a field once at most:
    /// two changes to the same stretch can't both be spliced in.
    /// </summary>
    public void Set(int record, string name, string value)
    {
        var fields = records[record];
        if (fields.Find(f => f.Name == name) is { } old)
        {
            changes.Add((old.Start, old.End, value));
            return;
        }
        // Where others have it, or at the end.
        var usual = records.Find(r => r.Exists(f => f.Name == name))?.TakeWhile(f => f.Name != name).Select(static f => f.Name).ToList();
        // If the first record with the field has ID, Type, Price and this one has ID, Type, Name,
        // Price goes in behind Type. With no such record, or no shared field before it, the last
        // field is taken.
        var before = fields.FindLast(f => usual?.Contains(f.Name) != false) ?? fields[^1];
        changes.Add((before.End, before.End, $", \"{name}\": {value}"));
    }

    public string Text
    {
        get
        {
            var text = new StringBuilder();
            int done = 0;
            // Copying runs forward only, so changes must come by position. The sort is stable:
            // fields added at the same place keep the order of their calls.
            foreach (var (start, end, value) in changes.OrderBy(static c => c.Start))
            {
                text.Append(Encoding.UTF8.GetString(list, done, start - done)).Append(value);
                done = end;
            }
            return text.Append(Encoding.UTF8.GetString(list, done, list.Length - done)).ToString();
        }
    }
}
