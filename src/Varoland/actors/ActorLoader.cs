namespace Varoland;

/// <summary>Finds the figure template of an actor by the ID of its record.</summary>
public sealed class ActorLoader : Singleton<ActorLoader>
{
    /// <summary>Builds the figure below a parent; somebody whose figure is missing looks like the first customer of all.</summary>
    public Func<SceneObject, SceneObject>? TryGetActor(ActorEntity entity) =>
        TryGetActor(entity.ID ?? "") ?? TryGetCustomer(CustomerGroup.ECO, true);

    public Func<SceneObject, SceneObject>? TryGetCustomer(CustomerGroup group, bool isMale) =>
        TryGetActor($"Customer_g{(int)group}_{(isMale ? "male" : "female")}");

    Func<SceneObject, SceneObject>? TryGetActor(string id)
    {
        if (Host.Templates.Has(FigureTemplates.PATH + id))
            return parent => Host.Templates.Build(FigureTemplates.PATH + id, parent)!;
        Host.Log.Once($"No actor prefab found with id: {id}!");
        return null;
    }
}
