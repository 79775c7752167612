/*
 * Lets the player pick a country and reports the result through OnCountrySelectClosed. Init
 * collects the countries and has CreateItems make one row for each, in the same order, so that
 * m_SelectedItem can serve as index for both lists. A click on a row only moves the mark; the
 * accept button tells the marked country. Cancelling tells the current country, which a listener
 * can read as no change.
 */
namespace Varoland;

/// <summary>Asks where the player shops.</summary>
public sealed partial class UICountrySelect : UIComponent
{
    public const int BUTTON_ACCEPT = 1;
    /// <summary>
    /// Added to the index of a row to form its click id, above BUTTON_ACCEPT: row 3 has the id 5,
    /// and OnClick subtracts 2 again.
    /// </summary>
    public const int COUNTRY_OFFSET = 2;

    readonly List<LanguageItem> m_CountryList = [];
    LanguageItem first = null!;
    ScrollView view = null!;
    Button accept = null!;
    Button close = null!;
    List<CountryCode> m_SupportedCountries = [];
    int m_SelectedItem;

    public Event<Action<CountryCode>> OnCountrySelectClosed { get; } = new();

    public void Init()
    {
        Wire(close, () => OnClick(BUTTON_CANCEL));
        Wire(accept, () => OnClick(BUTTON_ACCEPT));
        var own = TheLanguage.CountryCode;
        m_SupportedCountries = [.. TheLanguage.OfferedLanguages.Select(LanguageManager.GetCountryCode)];
        // The current country stays in the list, even if it isn't offered.
        if (!m_SupportedCountries.Contains(own))
            m_SupportedCountries.Insert(0, own);
        // Keeps a repeated Init from adding the rows a second time.
        if (m_CountryList.Count == 0)
            CreateItems();
    }

    void CreateItems()
    {
        foreach (var (i, country) in m_SupportedCountries.Index())
        {
            var item = i == 0 ? first : first.Object.Copy().Get<LanguageItem>()!;
            bool isCurrent = country == TheLanguage.CountryCode;
            item.Init(country, isCurrent);
            Wire(item.Button, () => OnClick(i + COUNTRY_OFFSET));
            m_CountryList.Add(item);
            if (isCurrent)
                m_SelectedItem = i;
        }
    }

    public void CenterSelected()
    {
        // The first row gives 1 and later rows less. With 7 rows, row 2 gives 1 - 2 / 5 = 0.6,
        // while row 6 gives -0.2 and is clamped to 0. The check above keeps the divisor positive,
        // as two rows would make it zero.
        if (m_CountryList.Count > 2)
            view.VerticalPosition = Math.Clamp(1 - m_SelectedItem / (m_CountryList.Count - 2f), 0, 1);
    }

    protected override void OnClick(int id)
    {
        if (id == BUTTON_CANCEL)
            OnCountrySelectClosed.Tell(TheLanguage.CountryCode);
        else if (id == BUTTON_ACCEPT)
            OnCountrySelectClosed.Tell(m_SupportedCountries[m_SelectedItem]);
        else
        {
            // The old row must lose its mark before the index moves on, or it could no longer be
            // found. A click on the marked row ends with it marked again.
            m_CountryList[m_SelectedItem].Selected = false;
            m_SelectedItem = id - COUNTRY_OFFSET;
            m_CountryList[m_SelectedItem].Selected = true;
            Host.Log.Info($"Buttonclicked: {id - COUNTRY_OFFSET} selectedItem: {m_SelectedItem}");
        }
    }
}
