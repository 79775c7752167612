using System.Collections;
using System.Reflection;

namespace Varoland.Tests;

public sealed class CatalogueTests : SmallHost
{
    const BindingFlags OWN = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static IEnumerable<Entity> Everything => TheLists.Lists.SelectMany(static list => list.Records());

    [Fact]
    public void ContentAndTextsAreWhole()
    {
        host.Templates.AddFrom(typeof(Game).Assembly);
        Assert.Empty(ContentCheck.Run(host));
    }

    sealed class Without(string picture) : IPictures
    {
        readonly DrawnPictures all = new();

        public Picture? Find(string path) => path == picture ? null : all.Find(path);
    }

    /// <summary>What a player would meet instead: goods that nobody can offer, a present, a thing half as large as its place, a warning sign.</summary>
    [Fact]
    public void WhatRecordsForgetIsNamed()
    {
        host.Templates.AddFrom(typeof(Game).Assembly);
        host.Pictures = new Without("Textures/UI/ui_icon_indicator_clean_up");
        TheLists.Products.Find(static p => p.ID == "Product_g1_5")!.Level = 1;
        TheLists.Checkouts[0].UpgradePrice = 0;
        TheLists.Decors[0].Parts = [new(0, 0), new(0, 1)];
        Assert.Equal(
            [
                "CLEAN_UP: there is no picture Textures/UI/ui_icon_indicator_clean_up",
                "Checkout_m1_l1: is upgraded for nothing",
                $"{TheLists.Decors[0].ID}: stands on 2 cells, but is drawn for fewer",
                "Product_g1_5: must have the number behind those that are there before it",
            ],
            ContentCheck.Run(host).Where(static f => !f.Contains(".xml")).Order(StringComparer.Ordinal)
        );
    }

    [Fact]
    public void FilesThatAreNoneAreNamed()
    {
        string folder = Directory.CreateTempSubdirectory("content").FullName;
        Directory.CreateDirectory(Path.Combine(folder, "fonts"));
        Directory.CreateDirectory(Path.Combine(folder, "Textures"));
        foreach (string name in new[] { "fonts/Bold.ttf", "Textures/Tree.png", "Textures/Bush.svg" })
            File.WriteAllText(Path.Combine(folder, name), "nothing");
        Assert.Equal(
            ["Bold", "Textures/Bush", "Textures/Tree"],
            ContentCheck.Files(folder).Select(static f => f.Split('.', ':')[0]).Order()
        );
        Directory.Delete(folder, recursive: true);
    }

    static T Copy<T>(T record)
        where T : Entity, new() => Entity.Clone(record);

    static T Saved<T>(T record)
        where T : Entity => SaveFormat.Read<T>(SaveFormat.Write(record));

    [Fact]
    public void EveryRecordSurvivesAFile()
    {
        foreach (var record in Everything)
            Assert.Equal(record.ToString(), ((Entity)Saved((dynamic)record)).ToString());
    }

    /// <summary>Who changes a list of a copy must not change what the next one gets.</summary>
    [Fact]
    public void CopiesShareNoListWithTheCatalogue()
    {
        foreach (var record in Everything)
        {
            Entity copy = Copy((dynamic)record);
            for (var type = record.GetType(); type != typeof(object); type = type.BaseType!)
                foreach (var field in type.GetFields(OWN))
                    if (field.GetValue(record) is ICollection { Count: > 0 } list)
                        Assert.False(ReferenceEquals(list, field.GetValue(copy)), $"{record.ID} shares {field.Name}");
        }
    }

    sealed class DrinksEntity : ElementEntity
    {
        public int Served { get; set; }

        [Term]
        public List<int> Sizes { get; set; } = [];
    }

    [Fact]
    public void ANewFieldIsCopiedAndTakenFromTheListsIfItIsATerm()
    {
        var saved = new DrinksEntity
        {
            Served = 7,
            Sizes = [1, 2],
            Price = 5,
        };
        var copy = Entity.Clone(saved);
        copy.Sizes.Add(3);
        Assert.Equal((7, 5, 2), (copy.Served, copy.Price, saved.Sizes.Count));
        copy.TakeTerms(new DrinksEntity { Sizes = [4], Price = 6 });
        Assert.Equal((7, 6, 4), (copy.Served, copy.Price, Assert.Single(copy.Sizes)));
    }

    [Fact]
    public void LookUpsFindByIdGroupAndLevel()
    {
        Assert.Equal("Shelf_g1_m2_l2", TheLists.TryGetShelf(ProductGroup.FRUITS_AND_VEGETABLES, 2, 2)?.ID);
        Assert.IsType<DecorEntity>(TheLists.TryGetElement("Decor_m2_1"));
        Assert.Null(TheLists.TryGetElement("Compactor_m3_l1"));
        Assert.Null(TheLists.TryGetShelf("shelf_g1_m1_l1"));
        Assert.NotSame(TheLists.TryGetCheckout(1, 1), TheLists.TryGetCheckout(1, 1));
    }

    [Theory]
    [InlineData("""[{"ID": "Checkout_m1_l1", "Prise": 5}]""", "Test, Checkout_m1_l1: there is no field Prise. Allowed: ")]
    [InlineData("""[{"ID": "Checkout_m1_l1", "Price": "five"}]""", "Test, Checkout_m1_l1, Price: \"five\" does not fit")]
    [InlineData("""[{"ID": "Checkout_m1_l1", "Currency": "GOLD"}]""", "Allowed: MONEY, VARO_POINTS")]
    [InlineData("""[{"ID": "Checkout_m1_l1", "Parts": [[1]]}]""", "two numbers are expected")]
    [InlineData("""{}""", "Test: a list is expected")]
    [InlineData("""[{]""", "Test: not readable")]
    public void AWrongFieldIsNamed(string json, string expected) =>
        Assert.Contains(expected, Assert.Throws<ContentException>(() => ContentReader.Parse<CheckoutEntity>(json, "Test")).Message);

    [Fact]
    public void QuestsTellWhatTheyAreAbout()
    {
        TheLanguage.SetLanguage(Language.EN);
        var quest = new QuestEntity
        {
            Tag = AchievableTag.QUEST_SELL_PRODUCT_GROUP,
            ResId = 28,
            SubTag = 3,
            Trigger = 15,
            Value = 4,
        };
        string group = LanguageManager.GetString("product_group_3");
        Assert.Contains("15", quest.GetMessage());
        Assert.Contains(group, quest.GetMessage());
        Assert.Contains("11", quest.GetMessageRemaining());
        Assert.Equal("QUEST_SELL_PRODUCT_GROUP", Entity.Clone(quest).ID);
    }
}
