/*
 * Lays the shopping lists of all kinds of customers out as a grid of products and kinds, and reads
 * it back. It gives its base no columns, so Write and Take are its own, while finding the file,
 * reading the records and finding cells by heading are inherited. Products come from their own
 * list, which is only read; Take changes nothing but shopping lists.
 */
using System.Globalization;

namespace Varoland;

/// <summary>Who likes which product: a row for each product, and a column for each kind of customer, with a 1 where they like it.</summary>
sealed class TasteTable() : ListTable("Customers", static text => ContentReader.Parse<CustomerKind>(text, "Customers"))
{
    /// <summary>
    /// These two columns together tell the product when the table is read back; the name beside
    /// them is only for people.
    /// </summary>
    const string GROUP = nameof(ProductEntity.Type);
    const string INDEX = nameof(ProductEntity.Index);

    static List<ProductEntity> ReadProducts() =>
        ContentReader.Parse<ProductEntity>(File.ReadAllText(Named("Products")!.FindList()), "Products");

    /// <summary>
    /// Keeps the order of the list, which Take needs to match kinds with cells and with the
    /// editor's records.
    /// </summary>
    List<CustomerKind> ReadKinds(string list) => [.. Read(list).Cast<CustomerKind>()];

    /// <summary>
    /// The heading is the group whose number follows the "g" in the ID. Two kinds with the same
    /// group would make their column unclear to FindCells.
    /// </summary>
    static string NameOf(CustomerKind kind) => $"{(CustomerGroup)IDFactory.GetAttributeAsInt(kind.ID, IDFactory.ATTRIBUTE_GROUP)}";

    internal override IEnumerable<string[]> Write(string list, CultureInfo culture)
    {
        var kinds = ReadKinds(list);
        yield return ["Name", GROUP, INDEX, .. kinds.Select(NameOf)];
        foreach (var product in ReadProducts())
            yield return
            [
                product.Name!,
                $"{product.Type}",
                $"{product.Index}",
                .. kinds.Select(k => k.ShoppingList.Contains(product.Product) ? "1" : ""),
            ];
    }

    /// <summary>Only a whole number above 0 means that they like it. What has no row stays as it is.</summary>
    internal override string Take(string list, IReadOnlyList<Row> table)
    {
        var kinds = ReadKinds(list);
        // Group and index come first, so the column of kind i is at i + 2.
        int[] cells = FindCells(table[0], [GROUP, INDEX, .. kinds.Select(NameOf)]);
        var products = ReadProducts().ConvertAll(static p => p.Product);
        var rows = new Dictionary<Product, Row>();
        var faults = new List<string>();
        foreach (var row in table.Skip(1).Where(static r => r.Cells.Any(static c => c != "")))
        {
            // A quote marks a text in some spreadsheets.
            var (group, index) = (row[cells[0]].Trim(' ', '\''), row[cells[1]].Trim());
            if (products.Find(p => $"{p.Type}" == group && $"{p.Index}" == index) is not { } product)
                faults.Add($"Line {row.Line}: there is no product {group} {index}");
            else if (!rows.TryAdd(product, row))
                faults.Add($"Line {row.Line}: {group} {index} appears twice");
        }
        // Thrown before the first edit, with all bad rows named at once.
        if (faults.Count > 0)
            throw new ContentException(string.Join('\n', faults));
        var editor = new ListEditor(list);
        foreach (var (i, kind) in kinds.Index())
        {
            // A row decides by its number: "1" and "2" mean yes; "0", "-1", "x" and an empty cell
            // mean no. Without a row, the present list decides.
            bool IsLiked(Product product) =>
                rows.TryGetValue(product, out var row)
                    ? int.TryParse(row[cells[i + 2]], NumberStyles.Integer, CultureInfo.InvariantCulture, out int number) && number > 0
                    : kind.ShoppingList.Contains(product);
            // Present goods come first in their old order, then new ones in the order of the
            // products. From A, B, a table that drops A and adds C gives B, C.
            var liked = kind.ShoppingList.Union(products).Where(IsLiked).ToList();
            if (!liked.SequenceEqual(kind.ShoppingList))
                editor.Set(i, nameof(kind.ShoppingList), $"[{string.Join(", ", liked.Select(static p => $"\"{p.ID}\""))}]");
        }
        return editor.Text;
    }
}
