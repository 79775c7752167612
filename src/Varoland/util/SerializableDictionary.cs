/*
 * Implements a hash map with chaining over parallel arrays: one slot number picks the hash code,
 * link, key and value of a pair, and _Buckets holds the first slot of each chain. Reads go through
 * Find. The adders and the indexer's setter go through Insert, which fills freed slots before it
 * takes a new one and lets Resize grow the arrays. Remove moves a slot from its chain to a free
 * list that runs through the same _Next array. Changes raise _Version, by which enumerators notice
 * them. PrimeHelper supplies the array lengths.
 */
using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Varoland;

/// <summary>
/// A map whose whole state lies in plain arrays and numbers, so that content and scenes can store it. A pair that is added after
/// others were removed comes at the place of the last one removed. For developers' components: the game's own records hold lists.
/// </summary>
public class SerializableDictionary<TKey, TValue> : IDictionary<TKey, TValue>
    where TKey : notnull
{
    const int NONE = -1;

    /// <summary>
    /// Indexed by hash code modulo length. Empty means that nothing is allocated yet, which has to
    /// be tested before dividing by the length.
    /// </summary>
    int[] _Buckets = [];
    /// <summary>
    /// NONE marks a freed slot, as hash codes in use are never negative. From _Count on the content
    /// means nothing.
    /// </summary>
    int[] _HashCodes = [];
    /// <summary>
    /// Leads to the next slot of the same chain or, for a freed slot, to the next freed one. NONE
    /// ends both.
    /// </summary>
    int[] _Next = [];
    TKey[] _Keys = [];
    TValue[] _Values = [];
    /// <summary>
    /// Slots taken since the last Clear, freed ones included. With 5 taken and 2 of them freed,
    /// Count is 3, but a walk through the slots still has to go up to 5.
    /// </summary>
    int _Count;
    int _Version;
    int _FreeList = NONE;
    int _FreeCount;
    readonly IEqualityComparer<TKey> _Comparer;

    public SerializableDictionary()
        : this(0, null) { }

    /// <summary>
    /// A capacity of 10 allocates 11 slots, the next prime of the table. With 0 nothing is
    /// allocated before the first Insert.
    /// </summary>
    public SerializableDictionary(int capacity, IEqualityComparer<TKey>? comparer)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(capacity);
        _Comparer = comparer ?? EqualityComparer<TKey>.Default;
        if (capacity > 0)
            Initialize(capacity);
    }

    public int Count => _Count - _FreeCount;
    public bool IsReadOnly => false;
    /// <summary>
    /// A copy made at each read, so later changes to the map don't show in it.
    /// </summary>
    public ICollection<TKey> Keys => [.. this.Select(static pair => pair.Key)];
    public ICollection<TValue> Values => [.. this.Select(static pair => pair.Value)];

    public TValue this[TKey key]
    {
        get => Find(key) is >= 0 and var at ? _Values[at] : throw new KeyNotFoundException(key.ToString());
        set => Insert(key, value, false);
    }

    public void Add(TKey key, TValue value) => Insert(key, value, true);

    public void Add(KeyValuePair<TKey, TValue> item) => Insert(item.Key, item.Value, true);

    public bool ContainsKey(TKey key) => Find(key) >= 0;

    public bool Contains(KeyValuePair<TKey, TValue> item) =>
        Find(item.Key) is >= 0 and var at && EqualityComparer<TValue>.Default.Equals(_Values[at], item.Value);

    public bool TryGetValue(TKey key, [MaybeNullWhen(false)] out TValue value)
    {
        int at = Find(key);
        value = at >= 0 ? _Values[at] : default;
        return at >= 0;
    }

    public bool Remove(KeyValuePair<TKey, TValue> item) => Remove(item.Key);

    public bool Remove(TKey key)
    {
        ArgumentNullException.ThrowIfNull(key);
        if (_Buckets.Length == 0)
            return false;
        int hash = Hash(key),
            bucket = hash % _Buckets.Length,
            before = NONE;
        // The chain is linked one way only, so the slot before is remembered to close the gap from
        // there.
        for (int at = _Buckets[bucket]; at >= 0; before = at, at = _Next[at])
        {
            if (!Holds(at, hash, key))
                continue;
            if (before < 0)
                _Buckets[bucket] = _Next[at];
            else
                _Next[before] = _Next[at];
            (_HashCodes[at], _Next[at], _Keys[at], _Values[at]) = (NONE, _FreeList, default!, default!);
            _FreeList = at;
            _FreeCount++;
            _Version++;
            return true;
        }
        return false;
    }

    public void Clear()
    {
        // When all pairs were removed one by one, _Count is still above zero, and the free list is
        // dropped here too.
        if (_Count == 0)
            return;
        // Zero is a valid slot, so empty buckets need NONE. The arrays keep their lengths.
        _Buckets.AsSpan().Fill(NONE);
        foreach (Array slots in new Array[] { _HashCodes, _Next, _Keys, _Values })
            Array.Clear(slots, 0, _Count);
        (_FreeList, _Count, _FreeCount) = (NONE, 0, 0);
        _Version++;
    }

    public void CopyTo(KeyValuePair<TKey, TValue>[] array, int index)
    {
        ArgumentNullException.ThrowIfNull(array);
        // An index equal to array.Length passes, which suffices for an empty map.
        if (index < 0 || index > array.Length)
            throw new ArgumentOutOfRangeException(nameof(index), $"index = {index} array.Length = {array.Length}");
        if (array.Length - index < Count)
            throw new ArgumentException(
                $"The number of elements in the dictionary ({Count}) is greater than the available space "
                    + $"from index to the end of the destination array {array.Length}."
            );
        foreach (var pair in this)
            array[index++] = pair;
    }

    public Enumerator GetEnumerator() => new(this);

    IEnumerator<KeyValuePair<TKey, TValue>> IEnumerable<KeyValuePair<TKey, TValue>>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>
    /// Clears the sign bit, so that the remainder is a valid bucket and no hash code looks like
    /// NONE: -1 becomes 2147483647.
    /// </summary>
    int Hash(TKey key) => _Comparer.GetHashCode(key) & int.MaxValue;

    bool Holds(int slot, int hash, TKey key) => _HashCodes[slot] == hash && _Comparer.Equals(_Keys[slot], key);

    int Find(TKey key)
    {
        ArgumentNullException.ThrowIfNull(key);
        if (_Buckets.Length == 0)
            return NONE;
        int hash = Hash(key),
            at = _Buckets[hash % _Buckets.Length];
        while (at >= 0 && !Holds(at, hash, key))
            at = _Next[at];
        return at;
    }

    /// <summary>
    /// For a key that is there already, add decides between throwing and replacing the value. Find
    /// rejects null before anything has changed.
    /// </summary>
    void Insert(TKey key, TValue value, bool add)
    {
        int at = Find(key);
        if (at >= 0)
        {
            if (add)
                throw new ArgumentException("Key already exists: " + key);
            _Values[at] = value;
            // A replaced value also makes running enumerators fail.
            _Version++;
            return;
        }
        if (_Buckets.Length == 0)
            Initialize(0);
        if (_FreeCount > 0)
        {
            at = _FreeList;
            _FreeList = _Next[at];
            _FreeCount--;
        }
        else
        {
            // Has to grow before _Count is raised: Resize links the slots below _Count, and the
            // new one has no hash code yet. Starting empty, the lengths go 3, 7, 17.
            if (_Count == _Keys.Length)
                Resize(PrimeHelper.ExpandPrime(_Count));
            at = _Count++;
        }
        (_HashCodes[at], _Keys[at], _Values[at]) = (Hash(key), key, value);
        Link(at);
        _Version++;
    }

    /// <summary>
    /// Puts the slot at the head of its chain, with the former first as its successor. Its hash
    /// code must be set before, and a negative one would give no valid index.
    /// </summary>
    void Link(int slot)
    {
        ref int first = ref _Buckets[_HashCodes[slot] % _Buckets.Length];
        (_Next[slot], first) = (first, slot);
    }

    void Initialize(int capacity) => Resize(PrimeHelper.GetPrime(capacity));

    // Grows only when no slot is free, so that every slot in use has its place in a chain.
    void Resize(int capacity)
    {
        // Another length sends hash codes to other buckets: 10 lies in bucket 1 of 3, but in
        // bucket 3 of 7. So the chains are built anew, while the pairs keep their slots.
        _Buckets = new int[capacity];
        _Buckets.AsSpan().Fill(NONE);
        Array.Resize(ref _HashCodes, capacity);
        Array.Resize(ref _Next, capacity);
        Array.Resize(ref _Keys, capacity);
        Array.Resize(ref _Values, capacity);
        for (int slot = 0; slot < _Count; slot++)
            Link(slot);
    }

    /// <summary>Goes through the pairs in the order of their slots, and fails once the map has changed.</summary>
    public struct Enumerator(SerializableDictionary<TKey, TValue> dictionary) : IEnumerator<KeyValuePair<TKey, TValue>>
    {
        readonly int version = dictionary._Version;
        int next;

        public KeyValuePair<TKey, TValue> Current { get; private set; }
        readonly object IEnumerator.Current => Current;

        public bool MoveNext()
        {
            CheckVersion();
            // Freed slots lie between used ones and are known by their negative hash code.
            while (next < dictionary._Count && dictionary._HashCodes[next] < 0)
                next++;
            bool isThere = next < dictionary._Count;
            Current = isThere ? new(dictionary._Keys[next], dictionary._Values[next]) : default;
            next++;
            return isThere;
        }

        public void Reset()
        {
            CheckVersion();
            (next, Current) = (0, default);
        }

        public readonly void Dispose() { }

        readonly void CheckVersion()
        {
            if (version != dictionary._Version)
                throw new InvalidOperationException($"Enumerator version {version} != Dictionary version {dictionary._Version}");
        }
    }
}

/// <summary>Sizes for hash maps.</summary>
public static class PrimeHelper
{
    const int LARGEST = 2146435069;
    const int LARGEST_OF_TABLE = 7199369;

    /// <summary>From the second on, each is the first prime at least 1.2 times as large as the one before.</summary>
    public static IReadOnlyList<int> Primes { get; } = MakeTable();

    static List<int> MakeTable()
    {
        var primes = new List<int> { 3, 7 };
        while (primes[^1] < LARGEST_OF_TABLE)
        {
            // Rounds 1.2 times the last prime up in whole numbers: 7 gives 46 / 5 = 9, and the
            // first prime from there is 11.
            int next = (int)((primes[^1] * 6L + 4) / 5);
            while (!IsPrime(next))
                next++;
            primes.Add(next);
        }
        return primes;
    }

    /// <summary>
    /// Takes the first of the table that is large enough, not the nearest prime: 18 gives 23, not
    /// 19. Beyond the table it searches odd numbers, and if none fits, min itself comes back.
    /// </summary>
    public static int GetPrime(int min)
    {
        if (min < 0)
            throw new ArgumentException("min < 0");
        foreach (int prime in Primes)
            if (prime >= min)
                return prime;
        // Counts in long, as adding 2 near int.MaxValue would wrap around in int.
        for (long number = min | 1; number < int.MaxValue; number += 2)
            if ((number - 1) % 101 != 0 && IsPrime((int)number))
                return (int)number;
        return min;
    }

    /// <summary>
    /// Doubles in long, so that nothing overflows. 1200000000 would become more than LARGEST and
    /// gives LARGEST instead.
    /// </summary>
    public static int ExpandPrime(int oldSize) =>
        oldSize < LARGEST && oldSize * 2L > LARGEST ? LARGEST : GetPrime((int)Math.Min(oldSize * 2L, int.MaxValue));

    public static bool IsPrime(int n)
    {
        if (n % 2 == 0)
            return n == 2;
        // The square is taken in long: 46341 squared no longer fits an int, and a negative product
        // would keep the loop going for large n.
        for (int divisor = 3; (long)divisor * divisor <= n; divisor += 2)
            if (n % divisor == 0)
                return false;
        // Odd numbers below 3 skip the loop, and 1 and negative ones are no primes.
        return n > 1;
    }
}

/// <summary>Texts by texts, for developers' components; no feature of the game holds one.</summary>
public sealed class StringStringDict : SerializableDictionary<string, string>;
