/*
 * Keeps the mood and patience of one visit and turns them into face, emoticons, history and early
 * departure. Encounters go through the public ChangeHappiness, which weighs them by the customer's
 * preference; its private overload ignores a customer who is leaving or done, and otherwise
 * applies the change and refreshes the face. RunPatience starts SwiftnessRoutine, which costs
 * happiness at half time and ends in OnRageQuit. Everything is stored in visit, so a new visit
 * starts without any of it. PatientSince doubles as the sign that the clock runs, so it should
 * change only through RunPatience and StopPatience.
 */
namespace Varoland;

/// <summary>How the customer feels about the shop, and how it shows.</summary>
public sealed partial class Customer
{
    /// <summary>
    /// Init draws the starting happiness between these two, so a visitor arrives below both
    /// farewell thresholds and has to be won over.
    /// </summary>
    public const float HAPPINESS_MIN = 0.3f;
    public const float HAPPINESS_MAX = 0.4f;
    public const float HAPPINESS_THRESHOLD_POSITIVE = 0.9f;
    public const float HAPPINESS_THRESHOLD_NEGATIVE = 0.5f;
    /// <summary>
    /// Shared out over the shopping list: GainPerItem is this divided by lines plus demand. Three
    /// lines with a demand of nine give 0.6 / 12 = 0.05 for each item, so taking all nine adds
    /// 0.45.
    /// </summary>
    public const float HAPPINESS_SHOPPINGLIST_BASE = 0.6f;
    public const float SAT_LOSS_PER_FAILURE = 0.025f;
    public const float PREFERENCE_SWIFTNESS_SUCCESS = 0.1f;
    public const float PREFERENCE_SWIFTNESS_FAIL_HALF = 0.1f;
    public const float PREFERENCE_SWIFTNESS_FAIL_FULL = 0.25f;
    public const float PREFERENCE_DEKO_SUCCESS = 0.05f;
    public const float PREFERENCE_DEKO_FAIL = 0.05f;
    public const float PREFERENCE_RUBBISH_SUCCESS = 0.1f;
    public const float PREFERENCE_RUBBISH_FAIL = 0.0375f;
    public const int RUBBISH_AMOUNT_FAIL = 6;
    public const float PREFERENCE_FRESCHNESS_BASE = 0.02f;
    /// <summary>
    /// Both limits are inclusive upper bounds in UpdateExpression: exactly 0.1 is still sad,
    /// exactly 0.5 still neutral, and anything above is happy.
    /// </summary>
    public const float EXPRESSION_SAD = 0.1f;
    public const float EXPRESSION_NEUTRAL = 0.5f;
    public const float IMPULSIVE_BUYING_RADIUS = 1.75f;
    public const float IMPULSIVE_BUY_ADVERTISEMENT_CHANCE = 0.25f;

    /// <summary>With more than this part of its patience left, a visit was swift.</summary>
    const float SWIFT_SHARE = 0.7f;
    const float EMOTICON_SECONDS = 2;
    const float FAREWELL_SECONDS = 4;
    const float PASSING_FACE_SECONDS = 2;

    /// <summary>One thing it felt on its way.</summary>
    public sealed record FeelingHistoryEntry(IndicatorTag Emoticon, Product? ProductID = null);

    /// <summary>The customer, its happiness before, and after.</summary>
    public Event<Action<Customer, float, float>> OnHappinessChangeEvent => visit.HappinessChanged;

    /// <summary>
    /// The event belongs to the current visit, as do the other two. Init brings a new Visit with
    /// empty events, so a listener has to subscribe again for the next visitor.
    /// </summary>
    public Event<Action<FeelingHistoryEntry>> OnFeelingAdded => visit.FeelingAdded;

    public List<FeelingHistoryEntry> FeelingHistroy => visit.Feelings;
    public bool IsRageQuitting => visit.IsRageQuitting;

    public float Happiness
    {
        get => visit.Happiness;
        private set
        {
            float old = visit.Happiness;
            // Keeps the stored value within 0 and 1. Zero matters beyond the face: GetAction makes
            // a customer who has begun shopping storm out there.
            visit.Happiness = Math.Clamp(value, 0, 1);
            OnHappinessChangeEvent.Tell(l => l(this, old, value));
        }
    }

    /// <summary>Counts whatever the customer is doing.</summary>
    public void AddHappiness(float amount) => Happiness += amount;

    /// <summary>
    /// The second argument is a factor, 1 for a gain and -1 for a loss. Once the customer is
    /// leaving or done, its mood is settled here; AddHappiness and OnFailure write to the property
    /// directly and so skip this guard.
    /// </summary>
    void ChangeHappiness(float amount, float positive)
    {
        if (CurrentIntent == Intent.LEAVE_MARKET || IsDoneShopping)
            return;
        Happiness += amount * positive;
        UpdateExpression();
    }

    /// <summary>
    /// Takes the loss and also counts a check on the current line, unless that line has already
    /// failed. Starting from 0.4, about sixteen failures with no gains between them use up all
    /// happiness.
    /// </summary>
    void OnFailure()
    {
        Happiness -= SAT_LOSS_PER_FAILURE;
        MarkCurrentItemAsChecked();
    }

    // ---- what it cares about ----

    int DecorAmountSuccess => visit.DecorWanted ??= MarketLevel - 1;

    /// <summary>
    /// The preference level gives the factor v, and the preference picks the rule. Weight is read
    /// only for tidiness and decoration, and amount only for tidiness and freshness; swiftness
    /// judges by the patience left instead. Freshness needs a shelf as the current interactable,
    /// and without one changes nothing.
    /// </summary>
    public void ChangeHappiness(CustomerPreferences customerPreference, PreferenceWeight weight, float amount)
    {
        var level = LevelOf(customerPreference);
        float v = CustomerPreference.GetValue(level);
        bool cares = level == PreferenceLevel.STRONG;
        // Each rule yields a signed change and the feeling that goes with it, where NONE means
        // that nothing is shown or remembered. A shelf in health state 2 bothers only those with a
        // STRONG preference.
        var (change, emoticon) = customerPreference switch
        {
            CustomerPreferences.TIDINESS => Tidiness(),
            CustomerPreferences.SWIFTNESS => (
                Duration > SWIFT_SHARE * DurationMax ? PREFERENCE_SWIFTNESS_SUCCESS * v : -PREFERENCE_SWIFTNESS_FAIL_HALF * v,
                IndicatorTag.NONE
            ),
            CustomerPreferences.DECORATION => Decoration(),
            CustomerPreferences.FRESHNESS => Freshness(),
        };
        ChangeHappiness(change, 1);
        if (emoticon == IndicatorTag.NONE)
            return;
        // Only a STRONG preference is shown above the head; weaker ones go into the history alone.
        // ShowEmoticon remembers too, so either way there is exactly one entry.
        if (cares)
            ShowEmoticon(emoticon);
        else
            Remember(emoticon);

        (float, IndicatorTag) Tidiness() =>
            weight switch
            {
                PreferenceWeight.FAIL => (-PREFERENCE_RUBBISH_FAIL * v * amount, IndicatorTag.EMOTICON_RUBBISH),
                PreferenceWeight.DOUBLE => (-2 * PREFERENCE_RUBBISH_FAIL * v * amount, IndicatorTag.EMOTICON_RUBBISH),
                PreferenceWeight.PARTIAL => (
                    (1f - visit.RubbishCount) / RUBBISH_AMOUNT_FAIL * PREFERENCE_RUBBISH_SUCCESS * v * amount,
                    IndicatorTag.NONE
                ),
                _ => (PREFERENCE_RUBBISH_SUCCESS * v * amount, IndicatorTag.NONE),
            };

        (float, IndicatorTag) Decoration() =>
            weight switch
            {
                PreferenceWeight.FAIL => (-PREFERENCE_DEKO_FAIL * v, IndicatorTag.NONE),
                PreferenceWeight.PARTIAL => (
                    (float)visit.DecorCount / DecorAmountSuccess * PREFERENCE_DEKO_SUCCESS * v,
                    IndicatorTag.EMOTICON_DECOR
                ),
                PreferenceWeight.SUCCESS => (PREFERENCE_DEKO_SUCCESS * v, IndicatorTag.EMOTICON_DECOR),
                _ => (0, IndicatorTag.NONE),
            };

        (float, IndicatorTag) Freshness() =>
            (CurrentInteractable as Shelf)?.HealthState switch
            {
                1 => (PREFERENCE_FRESCHNESS_BASE * v * amount, IndicatorTag.EMOTICON_FRESH_PRODUCT),
                2 => (cares ? -PREFERENCE_FRESCHNESS_BASE * amount : 0, IndicatorTag.NONE),
                3 => (-PREFERENCE_FRESCHNESS_BASE * v * amount, IndicatorTag.EMOTICON_DISGUST),
                _ => (0, IndicatorTag.NONE),
            };
    }

    // ---- patience ----

    bool PatienceRuns => visit.PatientSince > 0;

    /// <summary>Seconds of patience left.</summary>
    public int Duration =>
        (int)MathF.Round(PatienceRuns ? Math.Max(0, visit.Patience - (float)(Time.Now - visit.PatientSince)) : visit.PatienceLeft);

    public int DurationMax => (int)MathF.Round(visit.Patience);

    /// <summary>Measures the patience anew, unless the customer is on its way out or the game stands still.</summary>
    void RunPatience()
    {
        // Stopping first ensures that two patience routines never run side by side. It also leaves
        // PatienceLeft frozen at its present value if one of the conditions below keeps the clock
        // from starting.
        StopPatience();
        if (!visit.IsPatient || IsPaused || IsDoneShopping || IsRageQuitting)
            return;
        // The new run counts from the full Patience, not from PatienceLeft, and SwiftnessRoutine
        // below waits for the same full span.
        visit.PatientSince = Time.Now;
        StartRoutine(SwiftnessRoutine(), SWIFTNESS_ROUTINE);
    }

    void StopPatience()
    {
        // Duration must be read before PatientSince is cleared, because afterwards it returns
        // PatienceLeft itself. With a patience of 240 seconds and 100 gone, 140 is kept. Calling
        // this again while stopped changes nothing more.
        visit.PatienceLeft = Duration;
        visit.PatientSince = 0;
        StopRoutines(SWIFTNESS_ROUTINE);
    }

    /// <summary>
    /// Two waits of half the patience each, with a penalty after either. Celebrating delays the
    /// first wait, while Duration already counts down from PatientSince.
    /// </summary>
    IEnumerator<Wait> SwiftnessRoutine()
    {
        while (IsCelebrating)
            yield return Wait.Frame;
        yield return Wait.Seconds(visit.Patience * 0.5);
        // By now at most half the patience is left, so the swiftness rule takes its losing branch:
        // of 240 seconds some 120 remain, and a swift visit needs more than 168.
        ChangeHappiness(CustomerPreferences.SWIFTNESS, PreferenceWeight.FAIL, 1);
        yield return Wait.Seconds(visit.Patience * 0.5);
        // This has to come before OnRageQuit, since the private ChangeHappiness does nothing once
        // IsDoneShopping is set.
        ChangeHappiness(PREFERENCE_SWIFTNESS_FAIL_FULL * (int)LevelOf(CustomerPreferences.SWIFTNESS), -1);
        OnRageQuit();
    }

    /// <summary>Puts everything back and storms out.</summary>
    public void OnRageQuit()
    {
        // Makes a second call harmless, which matters because GetAction calls this on every turn
        // while happiness is at zero. A customer who has paid can no longer storm out.
        if (IsDoneShopping || IsRageQuitting)
            return;
        TheSounds.Play(SoundTag.VOICE_CUSTOMER_ANGRY);
        // Set before the event is told, so that listeners find the customer done but HasPaid still
        // false. IsRageQuitting follows only at the end of the method.
        visit.IsDoneShopping = true;
        OnPurchaseCompletedEvent.Tell();
        ShowEmoticon(IndicatorTag.EMOTICON_NEGATIVE);
        // With no list, or an empty one, there is nothing to put back and no rubbish is dropped.
        if (ShoppingList is { IsEmpty: false })
        {
            CurrentInteractable?.RemoveActor(this);
            ShoppingList.Clear();
            ShoppingCart?.SetFillState(0, MarketLevel, 1, false);
            TheFloor.CreateRubbish(this, true);
        }
        CurrentIntent = Intent.LEAVE_MARKET;
        CurrentState = State.IDLE;
        visit.IsRageQuitting = true;
    }

    // ---- showing it ----

    void UpdateExpression()
    {
        // An inactive object keeps its face; a caller that needs the right one must ask again once
        // the object is active.
        if (!Object.IsActiveInHierarchy)
            return;
        m_Avatar?.SetExpression(
            Happiness <= EXPRESSION_SAD ? ActorAvatar.FaceExpression.SAD
            : Happiness <= EXPRESSION_NEUTRAL ? ActorAvatar.FaceExpression.NEUTRAL
            : ActorAvatar.FaceExpression.HAPPY
        );
    }

    IEnumerator<Wait> PassingFaceRoutine(ActorAvatar.FaceExpression expression)
    {
        yield return Wait.Step;
        m_Avatar?.SetExpression(expression);
        yield return Wait.Seconds(PASSING_FACE_SECONDS);
        // The mood may have changed meanwhile, so the face follows it rather than the face before.
        UpdateExpression();
    }

    void ShowEmoticon(IndicatorTag tag, float seconds = EMOTICON_SECONDS)
    {
        // Only the product emoticon names a product, that of the current line. For other tags the
        // history entry carries null.
        var product = tag == IndicatorTag.EMOTICON_PRODUCT ? CurrentItem?.Product : null;
        SetIndicator(tag, product == null ? "" : IDFactory.GetProductId(product), false, seconds);
        Remember(tag, product);
    }

    /// <summary>Not everything that pleases or annoys it shows; whoever looks into its head learns of it.</summary>
    void Remember(IndicatorTag feeling, Product? product = null)
    {
        var entry = new FeelingHistoryEntry(feeling, product);
        FeelingHistroy.Add(entry);
        OnFeelingAdded.Tell(entry);
    }

    // A customer who finds the way out blocked sets out again, but has said it.
    void ShowFarewell()
    {
        // The farewell is said, and the reward given, at most once a visit, however often the
        // customer has to set out for the exit.
        if (visit.SaidFarewell)
            return;
        visit.SaidFarewell = true;
        // Above 0.9 the shop earns score and a happiness effect, below 0.5 the customer complains,
        // and from 0.5 to 0.9 it leaves without a sign. One who storms out earns nothing, even
        // with high happiness.
        if (Happiness > HAPPINESS_THRESHOLD_POSITIVE && !IsRageQuitting)
        {
            ShowEmoticon(IndicatorTag.EMOTICON_POSITIVE, FAREWELL_SECONDS);
            GameManager.WithoutPlaying(() =>
                CashManager.DoTransaction(Currency.SCORE, MarketLevel * GameManager.SCORE_PER_HAPPINESS, false)
            );
            EffectManager.GetInstance().CreateCurrencyEffect(Currency.HAPPINESS, 1, this);
        }
        else if (Happiness < HAPPINESS_THRESHOLD_NEGATIVE)
            ShowEmoticon(IndicatorTag.EMOTICON_NEGATIVE, FAREWELL_SECONDS);
    }

    // ---- what it meets on its way ----

    bool Notices => IsActiveAndEnabled && !IsPaused && !IsDoneShopping;

    public void OnRubbishColliderEntered(Rubbish rubbish)
    {
        if (!Notices)
            return;
        visit.RubbishCount++;
        // A pile costs twice as much: with v and amount both 1, it takes 0.075 where other rubbish
        // takes 0.0375.
        var weight = rubbish.Type == RubbishTag.PILE ? PreferenceWeight.DOUBLE : PreferenceWeight.FAIL;
        ChangeHappiness(CustomerPreferences.TIDINESS, weight, rubbish.Type.RubbishWeight());
        StartRoutine(PassingFaceRoutine(ActorAvatar.FaceExpression.SAD));
    }

    /// <summary>Decorations please, and may tempt a happy customer into buying one thing more.</summary>
    public void OnDekorColliderEntered(Component decor)
    {
        // Decorations count only while the customer is after goods, which is also when an added
        // line can still be fetched.
        if (!Notices || CurrentIntent != Intent.GRAB_PRODUCT)
            return;
        ChangeHappiness(CustomerPreferences.DECORATION, PreferenceWeight.SUCCESS, 1);
        StartRoutine(PassingFaceRoutine(ActorAvatar.FaceExpression.HAPPY));
        visit.DecorCount++;
        // Happiness is itself the chance to go on: at 0.4 about four in ten are tempted, at 0
        // nobody. One impulsive line on the list rules out another.
        if (HasImpulsiveBuy || Host.Random.NextDouble() >= Happiness)
            return;

        var actors = ThePeople;
        if (Host.Random.NextDouble() >= IMPULSIVE_BUY_ADVERTISEMENT_CHANCE && TheFloor.Advertisement is { } sign)
        {
            TheAchievables.Increment(AchievableTag.TROPHY_ADVERTISEMENT, 1, false, 0);
            // FindShelf may come back without a shelf; TriggerImpulsiveBuy accepts null and then
            // does nothing. Either way the search for a nearby shelf is skipped.
            TriggerImpulsiveBuy(actors.FindShelf(this, sign.Product));
            return;
        }
        // The search runs on the ground plane, by X and Z, while the radius check below measures
        // the full distance from decoration to shelf.
        var place = decor.Object.Position;
        var shelf = actors.FindClosestHealthyShelf(new(place.X, place.Z));
        if (shelf != null && Vector3.Distance(shelf.Object.Position, place) <= IMPULSIVE_BUYING_RADIUS)
            TriggerImpulsiveBuy(shelf);
    }

    /// <summary>
    /// Adds one item to the list and sends the customer there at once. Nothing happens without a
    /// shelf, a product index above zero or a list, or if an impulsive line is already there.
    /// </summary>
    public void TriggerImpulsiveBuy(Shelf? impulsiveBuyingShelf)
    {
        if (impulsiveBuyingShelf is not { Product.Index: > 0 } || ShoppingList is not { } list || HasImpulsiveBuy)
            return;
        var product = new Product(impulsiveBuyingShelf.Type, impulsiveBuyingShelf.Product.m_Index);
        list.Add(new(product, 1, true));
        ShowEmoticon(IndicatorTag.EMOTICON_IMPULSIVE_BUY);
        // The old place has to be given up before CurrentInteractable is overwritten, or that
        // element would go on holding this customer.
        CurrentInteractable?.RemoveActor(this);
        CurrentInteractable = impulsiveBuyingShelf;
        // Looked up in the list, so the line must have been added first.
        visit.CurrentItem = list.GetItem(product.m_Type, product.m_Index);
        CurrentIntent = Intent.GRAB_PRODUCT;
        SetDestination(impulsiveBuyingShelf);
    }
}
