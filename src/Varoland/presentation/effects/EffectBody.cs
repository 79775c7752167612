namespace Varoland;

/// <summary>Gives an effect its particle systems: those of the interface below an interface object, else those of the floor.</summary>
sealed class EffectBody : Component
{
    /// <summary>Canvas units for a world unit.</summary>
    const float UI_SCALE = 65;

    public required EffectRecipe Recipe { get; init; }

    protected override void Created()
    {
        bool inInterface = Object.Parent?.Rect != null;
        if (inInterface)
            Object.GetOrAdd<RectTransform>().SizeDelta = default;
        foreach (var layer in Recipe.Layers)
        {
            var holder = new SceneObject("Particles", Object);
            if (inInterface)
                holder.Add<RectTransform>().SizeDelta = default;
            Component system = inInterface ? new UIParticleSystem() : new ParticleSystem();
            var particles = ((IParticleSystem)system).Particles;
            (particles.Style, particles.Loop, particles.Prewarm) = (
                inInterface ? layer.Scaled(UI_SCALE) : layer,
                Recipe.Loop,
                Recipe.Prewarm
            );
            holder.Add(system);
        }
    }
}
