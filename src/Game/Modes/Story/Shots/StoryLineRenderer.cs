using System.Numerics;

namespace ZarnStudios;

/// <summary>A line over the ground that leads the player on foot to what he came for, and out again to his car once he has it.</summary>
public sealed class StoryLineRenderer : Component
{
    const NavigationAreas Ways = NavigationAreas.Walkable | NavigationAreas.Door;
    const float AboveGround = 0.1f, Width = 0.13f;
    /// <summary>Metres beside a car or a desk where one can stand.</summary>
    const float Beside = 8f;
    /// <summary>Seconds between two long searches.</summary>
    const float FarPause = 0.8f;

    /// <summary>Where it leads; chosen by the step of the mission.</summary>
    [Runtime] public Transform? target;
    /// <summary>Seconds.</summary>
    public float pathUpdateRate = 0.2f;

    [Runtime] readonly NavigationPath path = new();
    [Runtime] LineRenderer line = null!;
    [Runtime] float timer;
    [Runtime] bool isSearching;

    protected override void OnCreated() => line = SceneObject.GetOrAddComponent<LineRenderer>();

    protected override void OnFrame()
    {
        timer += Time.Delta;
        if (timer < pathUpdateRate) return;
        timer = 0f;
        target = Goal();
        if (!target || WalkerOf(GPCameraManager.Instance) is not { } walker
            || !Navigation.FindNearest(target.Position, Beside, out var goal, Ways))
        {
            line.Points.Clear();
            return;
        }
        if (isSearching) return;
        var from = walker.Transform.Position;
        // A locked cell is out of reach: the line ends before it. The way to the car may only be long.
        if (Navigation.FindPath(from, goal, path, Ways) || StoryModeManager.Instance!.Step < MissionStep.Freed) Draw();
        else SearchFar(from, goal);
    }

    /// <summary>Over more than a few streets it takes another thread.</summary>
    async void SearchFar(Vector3 from, Vector3 goal)
    {
        isSearching = true;
        await Navigation.FindLongPath(from, goal, path, Ways);
        (isSearching, timer) = (false, -FarPause);
        if (this) Draw();
    }

    void Draw()
    {
        line.Points.Clear();
        if (path.Corners.Count < 2) return;
        for (var i = 0; i < path.Corners.Count; i++) line.Points.Add(path.Corners[i] + new Vector3(0f, AboveGround, 0f));
    }

    static CharacterMotor? WalkerOf(GPCameraManager? cameras) =>
        cameras is { IsDestroyed: false, gpMainCamera: { IsDestroyed: false, IsActiveAndEnabled: true } camera }
            ? camera.GetComponent<ThirdPersonCamera>()?.Target.Alive() : null;

    static Transform? Goal()
    {
        if (StoryModeManager.Instance.Alive() is not { storyObjectPrefab: { IsDestroyed: false, storyClass: var mission } } stories) return null;
        switch (stories.Step)
        {
            case MissionStep.Approach or MissionStep.Inside:
                foreach (var wanted in mission.friendsTransformList)
                    if (wanted) return wanted.Transform;
                return null;
            case MissionStep.Freed or MissionStep.CarReady: return mission.carPosition.Alive() ?? mission.outPosition.Alive();
            default: return null;
        }
    }

    public static StoryLineRenderer Add()
    {
        var holder = new SceneObject("Guide line");
        holder.AddComponent<LineRenderer>(static l =>
            (l.StartWidth, l.EndWidth, l.StartColor, l.EndColor) = (Width, Width, Palette.Accent with { A = 0.25f }, Palette.Accent with { A = 0.8f }));
        return holder.AddComponent<StoryLineRenderer>();
    }
}
