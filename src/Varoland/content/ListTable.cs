/*
 * Carries numbers between a JSON list and a table with separators, in both directions. Export
 * finds the list by the table's file name and lets Write turn its records into rows. Import reads
 * the file into rows and hands them to Take, where Arrange brings them back to the list's order
 * and fixed cells, and Parse compares them with the records and edits only the values that differ.
 * Faults are gathered and thrown together, before the list is written. A subclass with another
 * layout overrides Write and Take.
 */
using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;
using Microsoft.VisualBasic.FileIO;

namespace Varoland;

/// <summary>
/// A content list as a table for a spreadsheet, where hundreds of numbers are balanced more easily. Columns and rows are known by their names,
/// wherever people move them; columns that the list doesn't know are free for notes and formulas.
/// </summary>
partial class ListTable(string name, Func<string, IEnumerable<Entity>> read, params ListTable.Column[] columns)
{
    /// <summary>
    /// The order counts: whatever stands after SHOW is taken for a number that Write prints and
    /// Parse takes back.
    /// </summary>
    internal enum Use
    {
        /// <summary>Tells whose row it is.</summary>
        FIND,

        /// <summary>Only for people.</summary>
        SHOW,

        /// <summary>
        /// Takes "1.5", "1,5" and "1E-05", the form in which very small numbers are printed, but no
        /// sign.
        /// </summary>
        FRACTION,
        /// <summary>
        /// Digits only: "12" fits, while "12.0" and "-12" are faults.
        /// </summary>
        WHOLE,

        /// <summary>One of several, each in a row of its own.</summary>
        WHOLE_OF_MANY,
    }

    internal sealed record Column(int Cell, string Field, Use Use)
    {
        /// <summary>
        /// Field must be the exact name of a public property of the record, as it is looked up by
        /// reflection.
        /// </summary>
        public object? Of(Entity record) => record.GetType().GetProperty(Field)!.GetValue(record);

        /// <summary>
        /// Gives one entry for a single value and as many as there are for an array. List and table
        /// are both compared as float, so equal numbers match however they are written.
        /// </summary>
        public float[] NumbersOf(Entity record) =>
            Of(record) is int[] many ? [.. many.Select(static n => (float)n)] : [Convert.ToSingle(Of(record))];
    }

    internal sealed record Row(long Line, string[] Cells)
    {
        /// <summary>
        /// Rows may be shorter than the header; a cell beyond their end reads as empty.
        /// </summary>
        public string this[int cell] => Cells.ElementAtOrDefault(cell) ?? "";
        public string this[Column column] => this[column.Cell];
    }

    /// <summary>
    /// The cell numbers are places in the exported table and in the rows that Parse expects, so two
    /// columns of a table must not share one. The FIND columns together pick the rows of a record.
    /// </summary>
    static readonly ListTable[] All =
    [
        new(
            "Products",
            static text => ContentReader.Parse<ProductEntity>(text, "Products"),
            new(0, "Index", Use.FIND),
            new(1, "Name", Use.SHOW),
            new(7, "RetailFactor", Use.FRACTION),
            new(8, "Price", Use.FRACTION),
            new(9, "Type", Use.FIND),
            new(13, "Degeneration", Use.FRACTION)
        ),
        new(
            "Shelves",
            static text => ContentReader.Parse<ShelfEntity>(text, "Shelves"),
            new(2, "MarketLevel", Use.FIND),
            new(3, "Level", Use.FIND),
            new(4, "Capacities", Use.WHOLE_OF_MANY),
            new(6, "Price", Use.WHOLE),
            new(9, "Type", Use.FIND)
        ),
        new(
            "Checkouts",
            static text => ContentReader.Parse<CheckoutEntity>(text, "Checkouts"),
            new(1, "MarketLevel", Use.FIND),
            new(2, "Level", Use.FIND),
            new(3, "Capacity", Use.WHOLE)
        ),
        new TasteTable(),
    ];

    /// <summary>The column with the names of the rows.</summary>
    const string ID = "ID";

    /// <summary>It takes the first free place.</summary>
    int NameCell => Enumerable.Range(0, columns.Length + 1).First(cell => !columns.Any(c => c.Cell == cell));

    static CsvHelperSettings Settings => CsvHelperSettings.Instance;

    /// <summary>Takes a table into the list of its name.</summary>
    public static int Import(string[] args)
    {
        var (table, file) = Find(args);
        // Records may name what other lists hold, such as colours.
        using var host = new Host();
        string list = table.FindList();
        string before = File.ReadAllText(list);
        // Take throws on a fault, so the list is written either with the whole table or not at
        // all.
        string after = table.Take(before, ReadTable(file));
        if (after != before)
            Files.Write(list, Encoding.UTF8.GetBytes(after));
        Console.WriteLine(after == before ? $"{list} says the same already" : $"{list} has the table's numbers");
        return 0;
    }

    /// <summary>Makes the table to begin with.</summary>
    public static int Export(string[] args)
    {
        var (table, file) = Find(args);
        if (File.Exists(file))
            throw new SwitchException($"{file} is there already");
        using var host = new Host();
        // Spreadsheets read numbers as the system writes them.
        var rows = table.Write(File.ReadAllText(table.FindList()), CultureInfo.CurrentCulture);
        // Write yields its rows lazily, so the records are read in here, while the host still
        // exists.
        try
        {
            File.WriteAllLines(file, rows.Select(static cells => string.Join(Settings.Separator, cells)), Settings.Encoding);
        }
        catch (Exception e) when (Files.IsRefusal(e))
        {
            throw new SwitchException(e.Message);
        }
        Console.WriteLine($"{file} has the list's numbers, with {Settings.Separator} between the cells");
        return 0;
    }

    /// <summary>
    /// Needs exactly one argument. Folder and extension don't matter for the choice, nor does case:
    /// "tables/shelves.csv" leads to Shelves.
    /// </summary>
    static (ListTable, string) Find(string[] args) =>
        args is [var file] && Named(Path.GetFileNameWithoutExtension(file)) is { } table
            ? (table, Path.GetFullPath(file))
            : throw new SwitchException($"A table's name tells the list: {string.Join(", ", All.Select(static t => $"{t.Name}.csv"))}");

    internal static ListTable? Named(string name) => Array.Find(All, t => t.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    string Name => name;

    protected IEnumerable<Entity> Read(string list) => read(list);

    /// <summary>That of the project in which the program is started; elsewhere its own.</summary>
    internal string FindList()
    {
        // Goes up from the current folder to the first parent that has the list, so it works from
        // deep inside a project. The last resort, beside the program, is returned without a check
        // that it exists.
        string path = Path.Combine("content", "Scriptables", name + ".json");
        for (var folder = new DirectoryInfo(Directory.GetCurrentDirectory()); folder != null; folder = folder.Parent)
            if (File.Exists(Path.Combine(folder.FullName, path)))
                return Path.Combine(folder.FullName, path);
        return Path.Combine(AppContext.BaseDirectory, path);
    }

    static List<Row> ReadTable(string file)
    {
        try
        {
            using var parser = new TextFieldParser(file, Settings.Encoding) { Delimiters = [Settings.Separator] };
            var rows = new List<Row>();
            while (!parser.EndOfData)
            {
                long line = parser.LineNumber;
                string[] cells = parser.ReadFields()!;
                // It may have skipped empty lines.
                rows.Add(new(Math.Max(line, parser.LineNumber - 1), cells));
            }
            // A file with another separator comes out as rows of a single cell. An empty file is
            // refused here too.
            return rows.Exists(static r => r.Cells.Length > 1)
                ? rows
                : throw new SwitchException($"{file} must have {Settings.Separator} between its cells");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or MalformedLineException)
        {
            throw new SwitchException(e.Message);
        }
    }

    /// <summary>A row for each record, or for each of its many values.</summary>
    internal virtual IEnumerable<string[]> Write(string list, CultureInfo culture)
    {
        // Wide enough for the highest cell or the names, whichever lies further right. Cells that
        // no column claims stay null and are joined as empty.
        int width = Math.Max(NameCell, columns.Max(static c => c.Cell)) + 1;
        yield return Cells(ID, static c => c.Field);
        // A shelf with three capacities gets the rows "ID", "ID 2" and "ID 3". Its single values,
        // such as the price, are repeated in all three, and Parse expects them to agree.
        foreach (var record in read(list))
            for (int i = 0; i < columns.Max(c => c.Use == Use.WHOLE_OF_MANY ? c.NumbersOf(record).Length : 1); i++)
                yield return Cells(i == 0 ? record.ID! : $"{record.ID} {i + 1}", c =>
                    c.Use > Use.SHOW ? c.NumbersOf(record)[c.Use == Use.WHOLE_OF_MANY ? i : 0].ToString(culture) : $"{c.Of(record)}"
                );

        string[] Cells(string rowName, Func<Column, string> write)
        {
            string[] cells = new string[width];
            cells[NameCell] = rowName;
            foreach (var column in columns)
                cells[column.Cell] = write(column);
            return cells;
        }
    }

    /// <summary>The list with what the table says.</summary>
    /// <exception cref="ContentException">Names what doesn't fit.</exception>
    internal virtual string Take(string list, IReadOnlyList<Row> table) => Parse(list, Arrange(list, table));

    /// <summary>Where each column of these names is.</summary>
    protected static int[] FindCells(Row header, string[] names)
    {
        string[] written = [.. header.Cells.Select(static c => c.Trim())];
        // A missing name and a doubled one are both unclear, as neither tells a single cell. Other
        // headings are ignored.
        string[] unclear = [.. names.Where(name => written.Count(w => w == name) != 1)];
        return unclear.Length == 0
            ? [.. names.Select(name => written.IndexOf(name))]
            : throw new ContentException($"The first row must name each of these columns once: {string.Join(", ", unclear)}");
    }

    /// <summary>"Shelf_g8_m2_l1 2" has the second of its many values.</summary>
    [GeneratedRegex("^(?<id>\\S+)(?: (?<number>[1-9][0-9]?))?$")]
    private static partial Regex RowName();

    /// <summary>The table as it was written, whatever people have moved and sorted since.</summary>
    /// <exception cref="ContentException">A column or a row can't be told by its name.</exception>
    internal List<Row> Arrange(string list, IReadOnlyList<Row> table)
    {
        // The first place is that of the names, so column i is found at i + 1.
        int[] places = FindCells(table[0], [ID, .. columns.Select(static c => c.Field)]);
        int width = columns.Max(static c => c.Cell) + 1;
        var records = read(list).ToList();
        bool isMany = columns.Any(static c => c.Use == Use.WHOLE_OF_MANY);
        // Sorted by record and then by number, which undoes any sorting in the spreadsheet. Parse
        // relies on it, since it takes many values in the order of their rows.
        var rows = new SortedList<(int Record, int Number), Row>();
        var faults = new List<string>();
        foreach (var row in table.Skip(1).Where(static r => r.Cells.Any(static c => c != "")))
        {
            var name = RowName().Match(row[places[0]].Trim());
            // A name without a number stands for the first value, so "ID" and "ID 1" have the same
            // key and count as twice.
            int record = records.FindIndex(r => r.ID == name.Groups["id"].Value),
                number = name.Groups["number"] is { Success: true, Value: var written }
                    ? int.Parse(written, CultureInfo.InvariantCulture)
                    : 1;
            string[] cells = new string[width];
            Array.Fill(cells, "");
            foreach (var (i, column) in columns.Index())
                cells[column.Cell] = row[places[i + 1]];
            // This test comes first, as the next ones use the record's index. A number above 1
            // makes sense only in a table with many values.
            if (record < 0 || (number > 1 && !isMany))
                faults.Add($"Line {row.Line}: {Name}.json has no record \"{name.Value}\"");
            else if (columns.FirstOrDefault(c => c.Use == Use.FIND && cells[c.Cell] != $"{c.Of(records[record])}") is { } wrong)
                faults.Add(
                    $"Line {row.Line}: {wrong.Field} of {records[record].ID} is {wrong.Of(records[record])}, not \"{cells[wrong.Cell]}\""
                );
            else if (!rows.TryAdd((record, number), new(row.Line, cells)))
                faults.Add($"Line {row.Line}: {name.Value} appears twice");
        }
        // Numbers must run from 1 without a gap: 1 and 3 without 2 is a fault at 3. Missing rows
        // at the end are none, so leaving out the last row of a record shortens its array, and a
        // further row lengthens it.
        foreach (var (record, number) in rows.Keys.Where(k => k.Number > 1 && !rows.ContainsKey((k.Record, k.Number - 1))))
            faults.Add($"Line {rows[(record, number)].Line}: there is a {records[record].ID} {number}, but no {number - 1}");
        // The header stays in front because Parse skips the first row.
        return faults.Count == 0 ? [table[0], .. rows.Values] : throw new ContentException(string.Join('\n', faults));
    }

    /// <summary>The list with the table's numbers and all else as it stands. Records that the table leaves out keep theirs.</summary>
    /// <exception cref="ContentException">Names every line that doesn't fit.</exception>
    internal string Parse(string list, IEnumerable<Row> table)
    {
        // Expects the cells at the places that the columns give, as Arrange leaves them.
        var rows = table.Skip(1).Where(static r => r.Cells.Any(static c => c != "")).ToList();
        var faults = new List<(long Line, string What)>();
        var editor = new ListEditor(list);
        // The index is handed to the editor, so the records must come in the order in which they
        // stand in the text.
        foreach (var (i, record) in read(list).Index())
        {
            // Compares the FIND cells as text and not the row's name, which Arrange has dropped. A
            // record without rows is passed over and keeps its values.
            var its = rows.FindAll(row => columns.All(c => c.Use != Use.FIND || row[c] == $"{c.Of(record)}"));
            foreach (var column in its.Count == 0 ? [] : columns.Where(static c => c.Use > Use.SHOW))
            {
                float?[] numbers = [.. its.Select(row => Number(row[column], column.Use))];
                // A single value is checked against the record's first row: prices of 200, 200 and
                // 250 give a fault at the third. With many values, rows may differ.
                foreach (var (row, number) in its.Zip(numbers))
                    if (number == null)
                        faults.Add((row.Line, $"{column.Field} can't be \"{row[column]}\""));
                    else if (column.Use != Use.WHOLE_OF_MANY && number != numbers[0])
                        faults.Add((row.Line, $"{column.Field} is {row[column]} here, but {its[0][column]} in line {its[0].Line}"));
                bool isMany = column.Use == Use.WHOLE_OF_MANY;
                // Equal numbers are left alone, so a 1.50 in the list isn't rewritten as 1.5. For
                // many values the length is compared too. A null can get into an edit, but its
                // fault then keeps the text from being returned.
                if (!numbers.Take(isMany ? numbers.Length : 1).SequenceEqual(column.NumbersOf(record).Cast<float?>()))
                    editor.Set(i, column.Field, isMany ? $"[{string.Join(", ", numbers.Select(Text))}]" : Text(numbers[0]));
            }
        }
        // Faults were found record by record; sorting puts them in the order of the table's lines.
        return faults.Count == 0
            ? editor.Text
            : throw new ContentException(string.Join('\n', faults.Order().Select(static f => $"Line {f.Line}: {f.What}")));
    }

    /// <summary>
    /// JSON needs a decimal point, whatever the system's culture writes.
    /// </summary>
    static string Text(float? number) => string.Create(CultureInfo.InvariantCulture, $"{number}");

    /// <summary>With a comma or a point; nothing if it is none that fits.</summary>
    static float? Number(string cell, Use use) =>
        float.TryParse(
            cell.Replace(',', '.'),
            use == Use.FRACTION ? NumberStyles.AllowDecimalPoint | NumberStyles.AllowExponent : NumberStyles.None,
            CultureInfo.InvariantCulture,
            out float number
        )
            ? number
            : null;
}
