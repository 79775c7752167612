/*
 * Checks a dictionary of its own making against the ordinary one, then the traits that are
 * particular to it: the order after removals, the texts of its errors and the primes used for
 * growth. The order and the messages are compared literally, so changing either breaks a test.
 */
namespace Varoland.Tests;

public class SerializableDictionaryTests
{
    [Fact]
    public void ItHoldsWhatAnOrdinaryMapHolds()
    {
        // The fixed seed repeats the same steps in each run.
        var random = new Random(7);
        var map = new SerializableDictionary<int, int>();
        var ordinary = new Dictionary<int, int>();
        for (int i = 0; i < 20000; i++)
        {
            // Only 600 keys for 20000 steps, so keys are often overwritten, removed and added
            // again. Half are negative, and so are their hash codes.
            int key = random.Next(-300, 300);
            if (random.Next(3) == 0)
                Assert.Equal(ordinary.Remove(key), map.Remove(key));
            else
                map[key] = ordinary[key] = i;
        }
        // Sorted by key because the two maps may enumerate in different orders.
        Assert.Equal(ordinary.OrderBy(static p => p.Key), map.OrderBy(static p => p.Key));
        Assert.Equal(ordinary.Count, map.Count);
        map.Clear();
        Assert.Empty(map);
        Assert.False(map.ContainsKey(1));
    }

    [Fact]
    public void NewPairsTakeThePlacesOfRemovedOnes()
    {
        var map = new StringStringDict
        {
            { "a", "1" },
            { "b", "2" },
            { "c", "3" },
        };
        map.Remove("a");
        Assert.Equal(["b", "c"], map.Keys);
        // "d" takes the place "a" left at the front; keys and values must agree on that order.
        map.Add("d", "4");
        Assert.Equal(["d", "b", "c"], map.Keys);
        Assert.Equal(["4", "2", "3"], map.Values);
    }

    [Fact]
    public void MistakesAreNamed()
    {
        var map = new StringStringDict { { "a", "1" }, { "b", "2" } };
        Assert.Equal("Key already exists: a", Assert.Throws<ArgumentException>(() => map.Add("a", "3")).Message);
        // The refused Add must leave the old value alone, whereas the indexer overwrites.
        Assert.Equal("1", map["a"]);
        Assert.Contains("nothing", Assert.Throws<KeyNotFoundException>(() => map["nothing"]).Message);
        Assert.Equal("key", Assert.Throws<ArgumentNullException>(() => map.Remove(null!)).ParamName);
        // Two pairs don't fit into an array of two from index 1 on.
        Assert.Contains(
            "greater than the available space",
            Assert.Throws<ArgumentException>(() => map.CopyTo(new KeyValuePair<string, string>[2], 1)).Message
        );
        Assert.StartsWith(
            "Enumerator version",
            Assert
                .Throws<InvalidOperationException>(() =>
                {
                    // Even setting an existing key counts as a change, so the loop fails on its
                    // next step.
                    foreach (var (key, _) in map)
                        map[key] = "changed";
                })
                .Message
        );
    }

    [Fact]
    public void ItGrowsByPrimes()
    {
        Assert.Equal((72, 7199369), (PrimeHelper.Primes.Count, PrimeHelper.Primes[^1]));
        // Growth doubles and takes the next prime: 3 gives 6, then 7; 7 gives 14, then 17.
        Assert.Equal([3, 7, 17], [PrimeHelper.GetPrime(0), PrimeHelper.ExpandPrime(3), PrimeHelper.ExpandPrime(7)]);
        // Twice this size would overflow an int, so the result is held at a largest prime.
        Assert.Equal(2146435069, PrimeHelper.ExpandPrime(2000000000));
        // This lies beyond the table's last entry, 7199369, so the prime has to be calculated.
        Assert.True(PrimeHelper.IsPrime(PrimeHelper.GetPrime(9000000)));
    }
}
