namespace Varoland;

/// <summary>Somebody who shops.</summary>
public sealed class Customer : Actor
{
    public CustomerGroup Type => ((CustomerEntity)Entity!).Type;
    public bool IsDoneShopping => false;
    public float Happiness => 0;
    public int AgeGroup => Type.GetAgeGroup();
    public ShoppingList? ShoppingList { get; set; }
    public int DesiredAmount => 0;

    public void OnCartStationUpgraded() { }
    public void OnRubbishColliderEntered(Rubbish rubbish) { }
    public void OnDekorColliderEntered(Customer customer, SceneObject decor) { }
    public void AddHappiness(float value) { }

    public void UpdateShoppingList(Product product, int amount, bool isImpulsive) =>
        ShoppingList?.Update(ShoppingList.GetItem(product.Type, product.Index), amount);
}
