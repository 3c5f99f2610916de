using System.Numerics;
using System.Text;

namespace ZarnTrials;

/// <summary>
/// A simulated player who does something unexpected in most steps of a mission, and goes on afterward if still alive. In the car, a
/// <see cref="RestlessDriver"/> takes over.
/// </summary>
sealed class RestlessPlayer(Random random)
{
    enum Whim
    {
        GoesOn,
        Waits,
        TurnsBack,

        /// <summary>Goes through the door and out again, five times.</summary>
        InAndOut,

        /// <summary>Reaches the goal and is outside again within four seconds.</summary>
        Hurries,
        Dies,
    }

    const float WaitingSeconds = 60f;
    const float TurningSeconds = 12f;

    /// <summary>Distance to go back, in meters.</summary>
    const float BackDistance = 20f;

    const int Repeats = 5;

    /// <summary>
    /// Speed while hurrying, in m/s: faster than anybody can run. The player's position is set directly, so nobody can get in the way.
    /// </summary>
    const float RushSpeed = 13f;

    /// <summary>Distance from the door, in meters, at which the player is clear of everything around the building.</summary>
    const float OutsideDistance = 9f;

    readonly RestlessDriver hands = new(random);
    readonly StringBuilder story = new();
    readonly Queue<Vector3> path = [];
    MissionStep step;
    Whim whim;
    float secondsLeft;

    /// <summary>Returns what the player has done so far.</summary>
    public override string ToString() => story.ToString();

    /// <summary>Must be called before each frame. Returns true while the player does something other than the mission requires.</summary>
    public bool Act(Game game, MissionStep now, float seconds)
    {
        if (now != step)
        {
            step = now;
            Choose(game);
        }
        if (step >= MissionStep.Driving)
            return Chase.Car is { } car && hands.Act(game, car, seconds);
        if (whim == Whim.GoesOn)
            return false;
        secondsLeft -= seconds;
        var isOver = whim is Whim.InAndOut or Whim.Hurries ? !Rush(seconds) : secondsLeft <= 0f;
        if (!isOver)
            return true;
        whim = Whim.GoesOn;
        game.Input.ReleaseAll();
        return false;
    }

    void Choose(Game game)
    {
        game.Input.ReleaseAll();
        path.Clear();
        if (step >= MissionStep.Driving)
            return;
        whim = (Whim)random.Next(6);
        secondsLeft = whim == Whim.Waits ? WaitingSeconds : TurningSeconds;
        var walker = Characters.MainPlayer.Object.Alive();
        if (walker && walker.GetComponent<WalkerAutopilot>() is { } hands)
            hands.Enabled = whim == Whim.GoesOn;
        switch (whim)
        {
            case Whim.TurnsBack when walker:
                walker.GetComponent<Actor>()!.InputMoveTo(walker.Transform.Position - BackDistance * walker.Transform.Forward, speed: 1f);
                break;
            case Whim.InAndOut or Whim.Hurries when walker:
                FindPath();
                break;
            case Whim.Dies when walker:
                walker.GetComponent<CharacterHealth>()!.Deal(float.MaxValue);
                break;
        }
        story.Append($" {step}:{whim}");
    }

    void FindPath()
    {
        var mission = StoryModeManager.Instance!.storyObjectPrefab!;
        if (mission.SceneObject.GetComponentInChildren<StoryPeople>() is not { } people)
            return;
        Vector3[] wayIn = [.. people.EntryRoute.Select(people.Transform.TransformPoint)];
        var outside = wayIn[0] - OutsideDistance * people.Transform.Forward;
        if (whim == Whim.Hurries)
        {
            foreach (var point in wayIn)
                path.Enqueue(point);
            foreach (var point in wayIn.Reverse())
                path.Enqueue(point);
            path.Enqueue(outside);
            return;
        }
        // The door of the police office stays shut behind the player until the friend is free, so the player couldn't get out.
        if (!people.IsBank && step == MissionStep.Inside)
            return;
        var turnsAt = people.IsBank || step >= MissionStep.Freed ? wayIn[1] : wayIn[0];
        for (var i = 0; i < Repeats; i++)
            foreach (var point in (Vector3[])[outside, wayIn[0], turnsAt, wayIn[0], outside])
                path.Enqueue(point);
    }

    /// <summary>Moves on along the path. Returns false once the player has arrived.</summary>
    bool Rush(float seconds)
    {
        if (Characters.MainPlayer.Object.Alive() is not { } walker || !path.TryPeek(out var next))
            return false;
        var (at, reach) = (walker.Transform.Position, RushSpeed * seconds);
        var distance = Vector3.Distance(at, next);
        if (distance <= reach)
            path.Dequeue();
        walker.Transform.Position = distance <= reach ? next : at + (next - at) * (reach / distance);
        return true;
    }
}
