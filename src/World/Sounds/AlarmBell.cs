namespace ZarnWorld;

/// <summary>An alarm bell on a wall that rings while it's active. It's audible outside, too.</summary>
public static class AlarmBell
{
    const string Path = "Sounds/AlarmBell";
    const float Reach = 140f;

    public static AudioSource Add(Transform parent)
    {
        var bell = new SceneObject("Bell", parent);
        var source = bell.AddComponent<AudioSource>(s =>
        {
            s.Volume = 0.2f;
            s.Loops = true;
            s.SpatialBlend = 1f;
            s.DopplerLevel = 0f;
            s.MinDistance = 5f;
            s.MaxDistance = Reach;
        });
        bell.AddComponent<LateClip>(c => (c.Path, c.Make, c.PlaysAtOnce) = (Path, GameSounds.AlarmBell, true));
        bell.AddComponent<ThroughWalls>();
        return source;
    }
}
