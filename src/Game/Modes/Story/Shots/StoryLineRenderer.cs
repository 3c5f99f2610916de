using System.Numerics;

namespace ZarnStudios;

/// <summary>A line on the ground that leads the player on foot to the mission's goal, and then to the car.</summary>
public sealed class StoryLineRenderer : Component
{
    const NavigationAreas Areas = NavigationAreas.Walkable | NavigationAreas.Door;
    const float AboveGround = 0.1f;
    const float Width = 0.13f;

    /// <summary>Seconds between two searches for the next goal, which changes as doors open and rooms load.</summary>
    const float TargetInterval = 1f;

    /// <summary>Extra pause after a long path search, in seconds.</summary>
    const float FarPause = 0.8f;

    /// <summary>Where the mission leads next.</summary>
    [Runtime]
    public Vector3? target;

    /// <summary>Seconds between two updates of the path.</summary>
    public float pathUpdateRate = 0.2f;

    [Runtime]
    readonly NavigationPath path = new();

    [Runtime]
    LineRenderer line = null!;

    [Runtime]
    float timer;

    [Runtime]
    float targetUntil;

    [Runtime]
    bool isSearching;

    protected override void OnCreated() => line = SceneObject.GetOrAddComponent<LineRenderer>();

    protected override void OnFrame()
    {
        timer += Time.Delta;
        if (timer < pathUpdateRate)
            return;
        timer = 0f;
        if (WalkerOf(GPCameraManager.Instance) is not { } walker || FindTarget(walker) is not { } goal)
        {
            line.Points.Clear();
            return;
        }
        if (isSearching)
            return;
        var from = walker.Transform.Position;
        if (Navigation.FindPath(from, goal, path, Areas))
            Draw();
        else
            SearchFar(from, goal);
    }

    Vector3? FindTarget(CharacterMotor walker)
    {
        if (StoryModeManager.Instance is not { IsDestroyed: false, Step: > MissionStep.Entering and < MissionStep.Driving })
            return null;
        if (Time.Now < targetUntil)
            return target;
        targetUntil = Time.Now + TargetInterval;
        return target = walker.GetComponent<Actor>() is { } actor ? StoryPeople.FindGoal(actor) : null;
    }

    /// <summary>Searches on another thread, for goals more than a few streets away.</summary>
    async void SearchFar(Vector3 from, Vector3 goal)
    {
        isSearching = true;
        await Navigation.FindLongPath(from, goal, path, Areas);
        isSearching = false;
        timer = -FarPause;
        if (this)
            Draw();
    }

    void Draw()
    {
        line.Points.Clear();
        if (path.Corners.Count < 2)
            return;
        for (var i = 0; i < path.Corners.Count; i++)
            line.Points.Add(path.Corners[i] + new Vector3(0f, AboveGround, 0f));
    }

    static CharacterMotor? WalkerOf(GPCameraManager? cameras) =>
        cameras is { IsDestroyed: false, gpMainCamera: { IsDestroyed: false, IsActiveAndEnabled: true } camera }
            ? camera.GetComponent<ThirdPersonCamera>()?.Target.Alive()
            : null;

    public static StoryLineRenderer Add()
    {
        var holder = new SceneObject("Guide line");
        holder.AddComponent<LineRenderer>(static l =>
        {
            l.StartWidth = Width;
            l.EndWidth = Width;
            l.StartColor = Palette.Gem with { A = 0.35f };
            l.EndColor = Palette.Gem with { A = 0.9f };
        });
        return holder.AddComponent<StoryLineRenderer>();
    }
}
