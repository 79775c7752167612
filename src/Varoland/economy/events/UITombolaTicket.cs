/*
 * Fills the ticket with a customer's name, age group, gender and hair colour. UITombola calls
 * SetCustomer first, then switches the object on through IsWanted, and then plays the pop-up with
 * Show.
 */
namespace Varoland;

/// <summary>Describes the winner whom the player is looking for.</summary>
public sealed partial class UITombolaTicket : Component
{
    public const string ANIM_TRIGGER_SHOW = "Show";

    Animator m_Animator = null!;
    Text m_Name = null!;
    Image age = null!;
    Image gender = null!;
    Image hair = null!;

    /// <summary>Somebody is looked for.</summary>
    public bool IsWanted
    {
        get;
        set => Object.Active = field = value;
    }

    public void SetCustomer(Customer customer)
    {
        m_Name.Value = customer.Name.ToCapitals();
        age.Picture = Find("age_group_" + customer.AgeGroup);
        gender.Picture = Find(customer.IsMale ? "male" : "female");
        // Both counts are checked, because the list must reach as far as COLOR_HAIR and that entry
        // must hold a value before Values[0] is read.
        if (customer.Entity.Colors is { Count: > ActorAvatar.COLOR_HAIR } colors && colors[ActorAvatar.COLOR_HAIR].Count > 0)
            hair.Color = colors[ActorAvatar.COLOR_HAIR].Values[0];

        static Picture? Find(string icon) => SpriteLoader.GetInstance().TryGetSprite("Textures/UI/ui_icon_" + icon);
    }

    public void Show() => m_Animator.SetTrigger(ANIM_TRIGGER_SHOW);
}
