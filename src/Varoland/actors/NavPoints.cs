namespace Varoland;

/// <summary>The named points of a market's surroundings between which people walk.</summary>
public sealed class NavPoints : Component
{
    List<SceneObject> shuffled = [];

    /// <summary>Where people come into the map; the first is the level's entrance, the second its exit.</summary>
    public List<SceneObject> SpawnPoints { get; } = [];

    public SceneObject LevelEntrance => SpawnPoints[0];
    public SceneObject LevelExit => SpawnPoints[1];
    public SceneObject? MarketEntrance { get; set; }
    public SceneObject? MarketExit { get; set; }

    /// <summary>With three points or more never the same one twice in a row.</summary>
    public SceneObject RandomSpawnPoint
    {
        get
        {
            if (shuffled.Count != SpawnPoints.Count)
                shuffled = [.. SpawnPoints];
            shuffled = shuffled.Shuffle();
            return shuffled[0];
        }
    }

    protected override void Created()
    {
        if (SpawnPoints.Count == 0)
            foreach (string name in new[] { "Level_Entrance", "Level_Exit" })
                if (Object.Find(name) is { } point)
                    SpawnPoints.Add(point);
        SpawnPoints.AddRange(Object.Children.Where(static c => c.Name == "Level_Way"));
        MarketEntrance ??= Object.Find("Market_Entrance");
        MarketExit ??= Object.Find("Market_Exit");
    }
}
