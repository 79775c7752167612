namespace Varoland;

public sealed partial class StatisticsManager
{
    /// <summary>A table of whole numbers, kept as one text a row.</summary>
    public sealed class DataValues
    {
        string[]? m_CSV;

        public DataValues()
            : this([]) { }

        public DataValues(int[] rowLengths) => Data = [.. rowLengths.Select(length => new int[length])];

        [NotSaved]
        public int[][] Data { get; private set; }

        public int CellCount => Data.Sum(row => row.Length);

        bool Has(int x, int y) => x >= 0 && x < Data.Length && y >= 0 && y < Data[x].Length;

        public int GetValue(int x, int y) => Has(x, y) ? Data[x][y] : 0;

        public void AddValue(int x, int y, int value)
        {
            if (Has(x, y))
                Data[x][y] += value;
        }

        /// <summary>Takes the cells that both have.</summary>
        public void CopyFrom(DataValues other)
        {
            for (int x = 0; x < Data.Length; x++)
            for (int y = 0; y < Data[x].Length; y++)
                Data[x][y] = other.GetValue(x, y);
        }

        public void OnPreSerialization() => m_CSV = [.. Data.Select(row => string.Join(';', row))];

        public void OnPostSerialization()
        {
            if (m_CSV != null)
                Data = [.. m_CSV.Select(row => row.Split(';').Select(cell => int.TryParse(cell, out int n) ? n : 0).ToArray())];
        }

        public override string ToString() => string.Join(", ", Data.Select(row => row.ToCString()));
    }

    /// <summary>The statistics as they are saved.</summary>
    public sealed class ContentEntity : Entity
    {
        public const int HAPPINESS_SUM = 0;
        public const int HAPPINESS_COUNT = 1;

        int[] m_CustomerNumber = new int[AGE_GROUPS];
        DataValues[] m_ProductPurchases = [];
        DataValues[] m_ImpulsivePurchases = [];
        DataValues[][] m_Happiness = [];
        int m_Day;

        public ContentEntity() { }

        public ContentEntity(int day)
        {
            m_ProductPurchases = NewProductTables();
            m_ImpulsivePurchases = NewProductTables();
            m_Happiness = [.. Enumerable.Range(0, AGE_GROUPS).Select(_ => new[] { NewPeriods(), NewPeriods() })];
            m_Day = day;

            static DataValues NewPeriods() => new([WEEK_DAYS, MONTH_DAYS, YEAR_MONTHS]);
        }

        public int[] CustomerNumber => m_CustomerNumber;
        public DataValues[] ProductPurchases => m_ProductPurchases;
        public DataValues[] ImpulsivePurchases => m_ImpulsivePurchases;
        public DataValues[][] Happiness => m_Happiness;

        static DataValues[] NewProductTables()
        {
            int[] lengths = [.. Groups.Select(g => Math.Max(1, ProductGroupExtensions.GetProductCount(g, -1, -1)))];
            return [.. Enumerable.Range(0, AGE_GROUPS).Select(_ => new DataValues(lengths))];
        }

        IEnumerable<DataValues> Tables => [.. m_ProductPurchases, .. m_ImpulsivePurchases, .. m_Happiness.SelectMany(pair => pair)];

        public void OnPreSerialization()
        {
            foreach (var table in Tables)
                table.OnPreSerialization();
        }

        public void OnPostSerialization()
        {
            if (m_ImpulsivePurchases is not { Length: > 0 })
                m_ImpulsivePurchases = NewProductTables();
            foreach (var table in Tables)
                table.OnPostSerialization();
        }

        /// <summary>Gives every product of today its place, and keeps the rest of the record as it is.</summary>
        public void ResizeProductTables()
        {
            (m_ProductPurchases, m_ImpulsivePurchases) = (Resize(m_ProductPurchases), Resize(m_ImpulsivePurchases));

            static DataValues[] Resize(DataValues[] tables)
            {
                var resized = NewProductTables();
                for (int i = 0; i < AGE_GROUPS; i++)
                    resized[i].CopyFrom(tables[i]);
                return resized;
            }
        }

        public void AddHappinessValue(int ageGroup, float value, int day)
        {
            MoveOn(day);
            for (int period = PERIOD_WEEK; period <= PERIOD_YEAR; period++)
            {
                m_Happiness[ageGroup][HAPPINESS_SUM].Data[period][^1] += (int)(value * 100);
                m_Happiness[ageGroup][HAPPINESS_COUNT].Data[period][^1]++;
            }
        }

        /// <summary>The last values are those of this day and its month, also when nobody came on the days before.</summary>
        public void MoveOn(int day)
        {
            if (day == m_Day)
                return;
            // Another machine, or a new game, counts its days anew.
            int days = Math.Max(1, day - m_Day),
                months = Math.Max(0, day / MONTH_DAYS - m_Day / MONTH_DAYS);
            m_Day = day;
            foreach (var table in m_Happiness.SelectMany(pair => pair))
                for (int period = PERIOD_WEEK; period <= PERIOD_YEAR; period++)
                {
                    int[] row = table.Data[period];
                    int gone = Math.Min(period == PERIOD_YEAR ? months : days, row.Length);
                    Array.Copy(row, gone, row, 0, row.Length - gone);
                    Array.Clear(row, row.Length - gone, gone);
                }
        }

        public override string ToString() =>
            $"Content[CustomerNumber: {m_CustomerNumber.ToCString()}, ProductNumber: {m_ProductPurchases.ToCString()}, "
            + $"ImpulsivePurchases: {m_ImpulsivePurchases.ToCString()}, "
            + $"Happiness: {string.Concat(m_Happiness.Select(pair => $"{pair[0]}, {pair[1]}"))}]";
    }
}
