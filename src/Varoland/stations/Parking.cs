/*
 * Keeps the car park in its place with a looping ambient sound, and shows an effect among the cars
 * when an upgrade succeeds.
 */
namespace Varoland;

/// <summary>The car park; a better one brings more customers.</summary>
public sealed class Parking : Element<ParkingEntity>
{
    public AudioSource? ParkingSound { get; private set; }

    public override void Init(ElementEntity entity, string name, Vector3 position)
    {
        base.Init(entity, name, position);
        Movable = false;
        ParkingSound = TheSounds.Create3DSource(Object, SoundGroup.AMBIENT, 2.5f, 7.5f, 0.8f, rolloffMode: Rolloff.Logarithmic);
        (ParkingSound.Clip, ParkingSound.Loop) = (TheSounds.GetClip(SoundTag.AMBIENT_CAR_ATMO), true);
        ParkingSound.Play();
        SetNavMeshEnabled(false);
    }

    /// <summary>
    /// Only touch selects it, and only while an upgrade is left.
    /// </summary>
    public override bool IsSelectionEnabled(Grip grip) => Clickable && !IsFullyUpgraded && grip == Grip.TOUCH;

    public override bool IsMovementEnabled() => false;

    /// <summary>The new places are seen where the cars stand, not at the sign.</summary>
    public override bool UpgradeLevel()
    {
        if (!base.UpgradeLevel())
            return false;
        // Read after the base call, so the level is the one that stands once the upgrade is done.
        // Levels 2 and 5 have their own spots; any other takes the last.
        Vector3 cars = MarketLevel switch
        {
            2 => new(2, 1, -7.75f),
            5 => new(25.8f, 1, 3.2f),
            _ => new(-7, 1, 4.5f),
        };
        EffectManager.GetInstance().CreateEffect(EffectTag.NEW_CONTENT_ELEMENT, cars, null, 0);
        return true;
    }
}
