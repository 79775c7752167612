namespace Varoland;

/// <summary>The wallet: one balance for each currency. Every payment and every reward passes through it, and none leaves it below zero.</summary>
public sealed class CashManager
{
    /// <summary>Tells what the player sees.</summary>
    public delegate void OnValueChangeListener(Currency currency, int newValue, int oldValue);

    /// <summary>Money for one loyalty point given away.</summary>
    const int MONEY_PER_POINT = 4;

    Dictionary<Currency, int> values = [];

    /// <summary>What lies in boxes that are still shut: the wallet has it, and nobody sees it yet.</summary>
    readonly Dictionary<Currency, int> wrapped = [];

    public CashManager() => Restore();

    public Event<OnValueChangeListener> OnValueChangedEvent { get; } = new();

    /// <summary>
    /// Something was paid, earned or won, also what nobody sees yet. Nobody wants to do that twice: it is saved soon. Tells whether it was the
    /// player's doing.
    /// </summary>
    public Event<Action<bool>> OnDealEvent { get; } = new();

    public void TellOfDeal()
    {
        // At the till that waits for the end of the purchase.
        bool isPlaying = !TheGame.IsByItself;
        OnDealEvent.Tell(l => l(isPlaying));
    }

    public static CashManager GetInstance() => Host.Current.State<CashManager>();

    // ---- keeping it ----

    public void Restore() =>
        values = Enum.GetValues<Currency>().ToDictionary(c => c, c => TheOptions.GetInt(c.GetKey(), c.GetDefaultValue()));

    public void Commit()
    {
        foreach (var (currency, value) in values)
            TheOptions.SetInt(currency.GetKey(), value, Option.NONE);
    }

    /// <summary>Takes over balances from elsewhere. Currencies that are missing there keep theirs.</summary>
    public void Commit(Dictionary<Currency, int> given)
    {
        foreach (var (currency, value) in given)
            values[currency] = value;
        Commit();
    }

    /// <summary>All balances, for a record.</summary>
    public List<Quantity> GetQuantities() => [.. values.Select(static v => new Quantity(v.Key, v.Value))];

    /// <summary>Takes the balances of a record, also from outside: no purse holds unknown goods or debts.</summary>
    public void Take(IEnumerable<Quantity> purse)
    {
        wrapped.Clear();
        foreach (var item in purse.Where(static q => Enum.IsDefined(q.Currency) && q.Amount >= 0))
            SetValue(item.Currency, item.Amount);
        Commit();
    }

    public void Clear()
    {
        wrapped.Clear();
        SpentByStaff = 0;
        foreach (var currency in Enum.GetValues<Currency>())
        {
            SetValue(currency, currency.GetDefaultValue());
            TheOptions.Clear(currency.GetKey());
        }
    }

    /// <summary>The balances themselves, not a copy.</summary>
    public Dictionary<Currency, int> GetValues() => values;

    public static int GetValue(Currency currency) => GetInstance().values.GetValueOrDefault(currency);

    /// <summary>The balance that the player knows of.</summary>
    public static int GetShown(Currency currency) => Math.Max(0, GetValue(currency) - GetInstance().wrapped.GetValueOrDefault(currency));

    // ---- can it be paid? ----

    public static bool Validate(Currency currency, int amount, bool subtract) =>
        GetValue(currency) + (subtract ? -(long)amount : amount) >= 0;

    public static bool Validate(Currency currency, float amount, bool subtract) => Validate(currency, (int)amount, subtract);

    public static bool Validate(Quantity quantity, bool subtract) => Validate(quantity.Currency, quantity.Amount, subtract);

    /// <summary>Whether the whole list can be paid, also when a currency stands in it twice.</summary>
    public static bool Validate(IEnumerable<Quantity> quantity, bool subtract) =>
        quantity.GroupBy(q => q.Currency).All(g => Validate(g.Key, g.Sum(q => q.Amount), subtract));

    /// <summary>What the staff has bought goods for since the player last emptied a till.</summary>
    public int SpentByStaff { get; set; }

    /// <summary>Half of the money stays for the owner: otherwise shelves would eat up what somebody saves.</summary>
    public static bool CanStaffPay(int amount) => GetValue(Currency.MONEY) - amount >= GetInstance().SpentByStaff + amount;

    // ---- paying and earning ----

    /// <summary>Pays or earns. A payment that would overdraw is refused and changes nothing.</summary>
    public static bool DoTransaction(Currency currency, int amount, bool subtract)
    {
        if (subtract)
            amount = -amount;
        if (currency == Currency.HAPPINESS)
        {
            foreach (var customer in ThePeople.Customers)
                customer.AddHappiness(amount * 0.01f);
            return true;
        }
        return GetInstance().Book(currency, amount, isWrapped: false);
    }

    bool Book(Currency currency, int amount, bool isWrapped)
    {
        long balance = (long)GetValue(currency) + amount;
        if (balance < 0)
            return false;
        SetValue(currency, (int)Math.Min(balance, int.MaxValue), isWrapped);
        TheAchievables.CountPurse(currency, amount);
        return true;
    }

    public static bool DoTransaction(Currency currency, float amount, bool subtract) => DoTransaction(currency, (int)amount, subtract);

    public static bool DoTransaction(Quantity? quantity, bool subtract) =>
        quantity != null && DoTransaction(quantity.Currency, quantity.Amount, subtract);

    /// <summary>Pays the whole list or nothing of it.</summary>
    public static bool DoTransaction(IEnumerable<Quantity> quantity, bool subtract)
    {
        var all = quantity.ToList();
        if (subtract && !Validate(all, true))
            return false;
        using var deed = new Deed();
        foreach (var item in all)
            DoTransaction(item, subtract);
        return true;
    }

    void SetValue(Currency currency, int value, bool isWrapped = false)
    {
        int old = values.GetValueOrDefault(currency),
            shown = GetShown(currency);
        values[currency] = value;
        if (isWrapped)
            wrapped[currency] = wrapped.GetValueOrDefault(currency) + value - old;
        else
            TellChange(currency, shown);
        TellOfDeal();
    }

    void TellChange(Currency currency, int before)
    {
        int now = GetShown(currency);
        OnValueChangedEvent.Tell(l => l(currency, now, before));
    }

    // ---- presents ----

    /// <summary>The wallet has it at once, so that nothing gets lost, but nobody sees it before <see cref="Unwrap"/>: the box is shut.</summary>
    public void TakeWrapped(IEnumerable<Quantity> present)
    {
        foreach (var taken in present)
            if (taken.Currency != Currency.HAPPINESS)
                Book(taken.Currency, taken.Amount, isWrapped: true);
    }

    /// <summary>The player collects what the wallet has already. Joy can't be put by: it goes to the customers who are there now.</summary>
    public void Unwrap(IEnumerable<Quantity> present)
    {
        foreach (var taken in present)
        {
            int shown = GetShown(taken.Currency),
                hidden = wrapped.GetValueOrDefault(taken.Currency);
            if (taken.Currency == Currency.HAPPINESS)
                DoTransaction(taken, false);
            if (hidden == 0)
                continue;
            wrapped[taken.Currency] = Math.Max(0, hidden - taken.Amount);
            TellChange(taken.Currency, shown);
        }
    }

    // ---- exchange ----

    public static float GetExchangeRate(Currency from, Currency to) =>
        (from, to) switch
        {
            (Currency.VARO_POINTS, Currency.MONEY) => MONEY_PER_POINT,
            (Currency.MONEY, Currency.VARO_POINTS) => 1f / MONEY_PER_POINT,
            _ => 1,
        };

    public static int GetExchangeValue(Currency from, Currency to, int value) => (int)(GetExchangeRate(from, to) * value);
}
