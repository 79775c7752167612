namespace Varoland;

public sealed partial class Customer
{
    Visit visit = new();

    /// <summary>
    /// All that is true of one visit only. Customers are used again: whoever comes next begins with a new one, so that nothing of the
    /// last visitor can remain. It can still be read after the customer has left.
    /// </summary>
    internal sealed class Visit
    {
        public readonly Event<System.Action> PurchaseCompleted = new();
        public readonly Event<Action<Customer, float, float>> HappinessChanged = new();
        public readonly Event<Action<FeelingHistoryEntry>> FeelingAdded = new();

        public void ForgetListeners()
        {
            PurchaseCompleted.Clear();
            HappinessChanged.Clear();
            FeelingAdded.Clear();
        }

        /// <summary>It was in the market already when that opened.</summary>
        public bool BeginsInside;

        /// <summary>It knows what it wants and goes about it.</summary>
        public bool HasBegun;

        /// <summary>Grows with every turn.</summary>
        public float Lifetime;
        public Vector3 MarketEntrance;
        public bool IsDoneShopping;
        public bool HasPaid;
        public bool IsRageQuitting;
        public bool SaidFarewell;
        public int FailedExits;

        // What it wants.
        public ShoppingList? ShoppingList;
        public ShoppingList.Item? CurrentItem;

        /// <summary>Happiness for each thing that it takes.</summary>
        public float GainPerItem = 0.2f;

        /// <summary>Turns that it has stood before an empty shelf.</summary>
        public int EmptyTurns;

        // What it carries its goods in.
        public bool NeedsCart;
        public bool FoundNoCart;

        /// <summary>Its cart came from the station and is missing there.</summary>
        public bool HasStationCart;
        public int? CartCapacity;

        // How it feels.
        public float Happiness;
        public readonly List<FeelingHistoryEntry> Feelings = [];
        public int RubbishCount;
        public int DecorCount;
        public int? DecorWanted;

        // Its patience, in seconds.
        public bool IsPatient;
        public float Patience;
        public float PatienceLeft;
        public double PatientSince;
    }
}
