namespace Varoland;

/// <summary>Proves the content before anybody plays: every list can be read, and what one names exists in the others.</summary>
public static class ContentCheck
{
    /// <summary>The faults, one a line.</summary>
    public static IEnumerable<string> Run(Host host)
    {
        var faults = new List<string>();
        var loader = TheLists;
        foreach (var (name, records) in loader.Lists)
            Try(faults, () => Records(name, records()));
        if (faults.Count > 0)
            return faults;

        Try(faults, Achievables);
        Try(faults, () => Helps(host, Read<HelpEntity>("Help")));
        Try(faults, () => Enum.GetValues<SlideShowTag>().SelectMany(t => Slides(host, t)));
        Try(faults, () => Read<Match3TypePack>("Match3").SelectMany(p => Products($"Match3, {p.Name}", p.Data)));
        Try(faults, () => Count<MarketDataScriptable>("LevelData").Concat(Count<ExchangeScriptable>("ExchangeScriptable")));
        Try(faults, () => loader.Suppliers.SelectMany(s => Products(s.ID!, s.NewProducts)));
        Try(faults, () => loader.CustomerKinds.SelectMany(k => Products(k.ID!, k.ShoppingList)));
        Try(faults, () => loader.Products.SelectMany(p => Pictures(host, p).Concat(Trade(p))));
        Try(faults, () => Groups(host));
        Try(faults, () => Customers(host));
        Try(faults, Decorations);
        Try(faults, () => ElementKinds.Check(host));
        Try(faults, () => JobKinds.Check(host));
        Try(faults, () => SpecialEventManager.Check(host));
        Try(faults, () => Enum.GetValues<IndicatorTag>().SelectMany(t => Signs(host, t)));
        Try(faults, () =>
            Enum.GetValues<Currency>()
                .Where(c =>
                    IsMissing(host, $"Textures/UI/ui_icon_currency_{(int)c}")
                    || LanguageManager.GetString($"general_currency_{(int)c}") == ""
                )
                .Select(static c => $"{c}: has no icon or no name")
        );
        Try(faults, () =>
            UIDialogTrade
                .RESOURCE_CURRENCIES.Where(static c => new Quantity(c, 1).InWords() == "")
                .Select(static c => $"{c}: can be traded, but has no general_amount_{(int)c}")
        );
        Try(faults, () =>
            Enum.GetValues<SoundTag>()
                .Where(t => t != SoundTag.NONE && host.Clips is { } clips && clips.Find("Sounds/" + t) == null)
                .Select(static t => $"{t}: there is no such sound in src/Art/Sound")
        );
        Try(faults, () => Views(host));
        Try(faults, () => Countries(host));
        Try(faults, () => Files(ContentReader.Folder));
        Try(faults, Endpoints.Check);
        Try(faults, Upgrades);
        Try(faults, () => Enum.GetValues<Language>().SelectMany(l => Letters(host, l)));
        faults.AddRange(TextCheck.Run(Path.Combine(ContentReader.Folder, "Strings")));
        return faults;
    }

    static void Try(List<string> faults, Func<IEnumerable<string>> check)
    {
        try
        {
            faults.AddRange(check());
        }
        catch (Exception e) when (e is ContentException or IOException)
        {
            faults.Add(e.Message);
        }
    }

    static List<T> Read<T>(string name)
        where T : new() =>
        ContentReader.Read<T>("Scriptables/" + name) is { Count: > 0 } list ? list : throw new ContentException($"{name}: is empty");

    static IEnumerable<string> Count<T>(string name)
        where T : new() => Read<T>(name).Count == 1 ? [] : [$"{name}: one record is expected"];

    static IEnumerable<string> Records(string list, IEnumerable<Entity> records)
    {
        var ids = new HashSet<string>();
        if (!records.Any())
            yield return $"{list}: is empty";
        foreach (var record in records)
        {
            if (string.IsNullOrEmpty(record.ID))
                yield return $"{list}: a record has no ID";
            else if (!ids.Add(record.ID))
                yield return $"{list}: {record.ID} appears twice";
        }
        foreach (var element in records.OfType<ElementEntity>().Where(static e => e.HasUpgrade))
        {
            string next = new IDFactory(element.ID!).ReplaceAttribute(IDFactory.ATTRIBUTE_LEVEL, element.Level + 1).Build();
            if (!ids.Contains(next))
                yield return $"{list}: {element.ID} can be upgraded, but there is no {next}; the last step says its LevelMax";
        }
    }

    static IEnumerable<string> Products(string who, IEnumerable<Product> products) =>
        products.Where(p => TheLists.TryGetProduct(p) == null).Select(p => $"{who}: there is no {p.ID}");

    static IEnumerable<string> Pictures(Host host, ProductEntity product)
    {
        string icon = "Textures/UI/ui_icon_" + IDFactory.GetProductIconId(product.Type, product.Index).ToLowerInvariant();
        if (IsMissing(host, icon))
            yield return $"{product.ID}: there is no picture {icon}";
        // The drawings know the list as it was when they were built.
        else if (Art.Products.Find(product.Type, product.Index) is var drawn && drawn != product.Name)
            yield return $"{product.ID}: is drawn as {drawn}, not as {product.Name}; build anew";
    }

    /// <summary>What nobody brings or buys would only fill shelves.</summary>
    static IEnumerable<string> Trade(ProductEntity product)
    {
        if (product.Level > 1 && product.SupplierLevel < 0)
            yield return $"{product.ID}: no supplier of market {product.Level} brings it";
        // Shelves offer the first so many of their group.
        var earlier = TheLists.Products.Find(p => p.Type == product.Type && p.Index == product.Index - 1);
        if (earlier == null ? product.Index > 1 : IsBefore(product, earlier))
            yield return $"{product.ID}: must have the number behind those that are there before it";
        // Everybody may buy the month's offers, so that they need no buyer in the lists.
        if (
            product.Type != ProductGroup.CAMPAIGN
            && !TheLists.Customers.Exists(c => c.Type.GetMarketLevel() <= product.Level && c.ShoppingList.Contains(product.Product))
        )
            yield return $"{product.ID}: nobody who comes to market {product.Level} buys it";
    }

    /// <summary>Shelves are called, chosen and found by what they hold.</summary>
    static IEnumerable<string> Groups(Host host)
    {
        foreach (
            string key in Enum.GetValues<ProductGroup>()
                .Where(static g => g != ProductGroup.NONE)
                .Select(static g => $"product_group_{(int)g}")
        )
        {
            if (LanguageManager.GetString(key) == "")
                yield return $"there is no text {key}";
            if (IsMissing(host, "Textures/UI/ui_btn_action_" + key))
                yield return $"there is no picture Textures/UI/ui_btn_action_{key}";
        }
    }

    /// <summary>Who comes must be found, called something and introduced.</summary>
    static IEnumerable<string> Customers(Host host)
    {
        var groups = Enum.GetValues<CustomerGroup>();
        foreach (var group in groups)
        {
            int number = (int)group;
            if (TheLists.TryGetCustomer(group, isMale: true) == null)
                yield return $"{group}: Customers.json has no Customer_g{number}";
            if (LanguageManager.GetString($"customer_group_{number}") == "")
                yield return $"{group}: there is no text customer_group_{number}";
            foreach (bool isMale in new[] { true, false })
                if (ResourceManager.GetNames(group, isMale).Length == 0)
                    yield return $"{group}: there are no names_customer_t{number}_{(isMale ? "male" : "female")}";
            if (IsMissing(host, $"Textures/UI/ui_customer_group_male_{number}"))
                yield return $"{group}: nobody draws them";
        }
        foreach (var kind in TheLists.CustomerKinds)
        {
            var type = kind.Looks.First().Type;
            if (kind.Preferences.Count != Enum.GetValues<CustomerPreferences>().Length)
                yield return $"{kind.ID}: must say of each of the {nameof(CustomerPreferences)} how much they care";
            if (!kind.ShoppingList.Exists(p => TheLists.TryGetProduct(p) is { } product && product.Level <= type.GetMarketLevel()))
                yield return $"{kind.ID}: wants nothing that their first market sells";
            if (kind.Looks.Any(static look => look.Colors.Count <= ActorAvatar.COLOR_CLOTHING_C))
                yield return $"{kind.ID}: a man and a woman need colours of skin, hair and three clothes";
        }
        foreach (var level in groups.CountBy(static g => g.GetMarketLevel()).Where(static l => l.Value > UIDialogPemby.MOST_GROUPS))
            yield return $"Market {level.Key}: {level.Value} kinds of customers are new, but only {UIDialogPemby.MOST_GROUPS} are introduced";
    }

    /// <summary>The end of the ID says what is drawn, and the type what is heard.</summary>
    static IEnumerable<string> Decorations()
    {
        foreach (var type in Enum.GetValues<DecorType>().Where(static t => !TheLists.Decors.Exists(d => d.DecoType == t)))
            yield return $"{type}: Decors.json has no Decor_m…_{(int)type}";
        foreach (var decor in TheLists.Decors.Where(static d => !d.ID!.EndsWith($"_{(int)d.DecoType}")))
            yield return $"{decor.ID}: has the DecoType {decor.DecoType}, whose number is {(int)decor.DecoType}";
    }

    static bool IsBefore(ProductEntity one, ProductEntity other) =>
        (one.Level, one.SupplierLevel).CompareTo((other.Level, other.SupplierLevel)) < 0;

    static IEnumerable<string> Signs(Host host, IndicatorTag tag)
    {
        // Nothing shows these.
        if (tag is IndicatorTag.NONE or IndicatorTag.GIZMO or IndicatorTag.TOMBOLA)
            yield break;
        string picture = tag.GetIcons(null)[0];
        // Some have one for each step or product.
        if (IsMissing(host, picture) && IsMissing(host, picture + "_1"))
            yield return $"{tag}: there is no picture {picture}";
    }

    static bool IsMissing(Host host, string picture) => host.Pictures != null && host.Pictures.Find(picture) == null;

    /// <summary>A letter from another font would stand out, and on some computers there is none that has it.</summary>
    static IEnumerable<string> Letters(Host host, Language language)
    {
        if (ResourceManager.GetInstance().GetTextAsset(language) is not { } table)
            yield break;
        var culture = ResourceManager.CultureOf(language);
        string written = string.Concat([.. table.Texts.Values, string.Create(culture, $"{-1234567.8:N} {DateTime.UnixEpoch:d}")]);
        foreach (string font in new[] { ResourceManager.FONT_REGULAR, ResourceManager.FONT_BOLD, ResourceManager.FONT_ITALIC })
            if (host.Fonts.LettersMissing(font, written) is { Length: > 0 } missing)
                yield return $"{language}: the font {font} lacks {missing}";
    }

    /// <summary>Fonts that don't open, and pictures that are none.</summary>
    internal static IEnumerable<string> Files(string folder)
    {
        foreach (string font in Directory.GetFiles(Path.Combine(folder, "fonts"), "*.ttf"))
            if (!Fonts.CanOpen(font))
                yield return $"{Path.GetFileName(font)}: is no font";
        foreach (string fault in new PictureFiles(folder).Check())
            yield return fault;
    }

    /// <summary>These open by their class's name.</summary>
    static IEnumerable<string> Views(Host host)
    {
        Type[] kinds = [typeof(UIDialog), typeof(UIMenuTab), typeof(IGame), typeof(UIPlayerItem)];
        return typeof(UIDialog)
            .Assembly.GetTypes()
            .Where(type =>
                type is { IsAbstract: false, IsClass: true }
                && Array.Exists(kinds, type.IsAssignableTo)
                && !host.Templates.Has("Prefabs/UI/" + type.Name)
            )
            .Select(static type => $"{type.Name}: has no looks, a template Prefabs/UI/{type.Name}");
    }

    /// <summary>Languages and countries both stand in choosers.</summary>
    static IEnumerable<string> Countries(Host host)
    {
        foreach (string code in Enum.GetNames<CountryCode>().Union(Enum.GetNames<Language>()).Select(static c => c.ToLowerInvariant()))
        {
            // The languages of Switzerland wear the flags of their neighbours.
            if (!code.EndsWith("_ch") && IsMissing(host, LanguageItem.FLAG + code))
                yield return $"{code}: has no flag";
            if (LanguageManager.GetString(LanguageItem.NAME + code) == "")
                yield return $"{code}: has no name";
        }
    }

    static IEnumerable<string> Helps(Host host, List<HelpEntity> helps)
    {
        foreach (var help in helps)
        {
            foreach (string key in help.TextKeys.Where(static k => LanguageManager.GetString(k) == ""))
                yield return $"{help.ID}: there is no text {key}";
            foreach (string picture in help.SpritePath.Where(p => IsMissing(host, p)))
                yield return $"{help.ID}: there is no picture {picture}";
            if (help.HasFollower && !helps.Exists(h => h.Item == help.Follower))
                yield return $"{help.ID}: there is no {help.Follower} to follow";
        }
    }

    static IEnumerable<string> Slides(Host host, SlideShowTag type)
    {
        if (ResourceManager.GetSlideShow(type) is not { Count: > 0 } show)
            yield return $"{type}: has no slides";
        else
            foreach (var slide in show.Items)
                if (LanguageManager.GetString(slide.TextId) == "" || !host.Templates.Has(SlideShowItem.PATH + slide.PrefabId))
                    yield return $"{type}: no text {slide.TextId}, or no picture {slide.PrefabId}";
    }

    /// <summary>What is counted must be asked for somewhere.</summary>
    static IEnumerable<string> Achievables()
    {
        List<AchievableEntity> all =
        [
            .. Read<AchievableEntity>("Trophies"),
            .. Read<QuestEntity>("Quests"),
            .. Read<QuestEntity>("TutorialQuests"),
        ];
        return all.SelectMany(Texts)
            .Concat(
                Enum.GetValues<AchievableTag>()
                    .Where(tag => tag != AchievableTag.NONE && !all.Exists(r => r.Tag == tag))
                    .Select(static tag => $"{tag}: no list of trophies or quests has it")
            );
    }

    /// <summary>A missing text is empty. First steps never say what is missing.</summary>
    static IEnumerable<string> Texts(AchievableEntity record)
    {
        if (record.ResId != (int)record.Tag)
            yield return $"{record.ID}: has the ResId {record.ResId}, but its number is {(int)record.Tag}";
        string key = $"{record.Tag.GetTypeString()}_{record.ResId}";
        if (record.GetTitle() == "")
            yield return $"{record.ID}: there is no text {key}_title";
        if (record.GetMessage() == "")
            yield return $"{record.ID}: there is no text {key}_message";
        if (!record.Tag.IsTutorial() && record.GetMessageRemaining() == "")
            yield return $"{record.ID}: there is no text {key}_remaining";
        if (record.GetIcon(forceEnabled: true)?.Name == SpriteLoader.WARNING)
            yield return $"{record.ID}: there is no picture {key}";
    }

    /// <summary>A market asks for each of these when it counts what is left to upgrade.</summary>
    static IEnumerable<string> Upgrades() =>
        TheLists.Markets.SelectMany(market =>
            market.CreateUpgradeInfo().Where(id => TheLists.TryGetElement(id) == null).Select(id => $"{market.ID}: there is no {id}")
        );
}
