using System.Numerics;
using System.Text;

namespace ZarnTrials;

/// <summary>A player who does something else in each step of a mission before he goes on, or never does; at the wheel a
/// <see cref="RestlessDriver"/>.</summary>
sealed class RestlessPlayer(Random random)
{
    enum Whim
    {
        GoesOn,
        Waits,
        TurnsBack,

        /// <summary>Through the door and out again, five times.</summary>
        InAndOut,

        /// <summary>Takes what he came for and is outside within four seconds.</summary>
        Hurries,
        Dies,
    }

    const float WaitingSeconds = 60f,
        TurningSeconds = 12f;

    /// <summary>Metres that he goes back.</summary>
    const float Back = 20f;
    const int Times = 5;

    /// <summary>m/s: faster than anybody runs, and past everybody.</summary>
    const float Hurry = 13f;

    /// <summary>Metres from the door to beyond all that surrounds a building.</summary>
    const float Outside = 9f;

    readonly RestlessDriver hands = new(random);
    readonly StringBuilder story = new();
    readonly Queue<Vector3> way = [];
    MissionStep step;
    Whim whim;
    float left;

    /// <summary>What he has done so far.</summary>
    public override string ToString() => story.ToString();

    /// <summary>Before each frame; true while he does something else than the mission asks for.</summary>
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
        left -= seconds;
        var isOver = whim is Whim.InAndOut or Whim.Hurries ? !Rush(seconds) : left <= 0f;
        if (!isOver)
            return true;
        whim = Whim.GoesOn;
        game.Input.ReleaseAll();
        return false;
    }

    void Choose(Game game)
    {
        game.Input.ReleaseAll();
        way.Clear();
        if (step >= MissionStep.Driving)
            return;
        whim = (Whim)random.Next(6);
        left = whim == Whim.Waits ? WaitingSeconds : TurningSeconds;
        var walker = Characters.MainPlayer.Object.Alive();
        if (walker && walker.GetComponent<WalkerAutopilot>() is { } hands)
            hands.Enabled = whim == Whim.GoesOn;
        switch (whim)
        {
            case Whim.TurnsBack when walker:
                walker.GetComponent<Actor>()!.InputMoveTo(walker.Transform.Position - Back * walker.Transform.Forward, speed: 1f);
                break;
            case Whim.InAndOut or Whim.Hurries when walker:
                FindWay();
                break;
            case Whim.Dies when walker:
                walker.GetComponent<CharacterHealth>()!.Deal(float.MaxValue);
                break;
        }
        story.Append($" {step}:{whim}");
    }

    void FindWay()
    {
        var mission = StoryModeManager.Instance!.storyObjectPrefab!;
        if (mission.SceneObject.GetComponentInChildren<StoryPeople>() is not { } people)
            return;
        Vector3[] wayIn = [.. people.WayIn.Select(people.Transform.TransformPoint)];
        var outside = wayIn[0] - Outside * people.Transform.Forward;
        if (whim == Whim.Hurries)
        {
            foreach (var place in wayIn)
                way.Enqueue(place);
            foreach (var place in wayIn.Reverse())
                way.Enqueue(place);
            way.Enqueue(outside);
            return;
        }
        // Behind him the police office is shut as long as his friend is there: he comes as far as the door, and doesn't get out again.
        if (!people.IsBank && step == MissionStep.Inside)
            return;
        var turnsAt = people.IsBank || step >= MissionStep.Freed ? wayIn[1] : wayIn[0];
        for (var i = 0; i < Times; i++)
            foreach (var place in (Vector3[])[outside, wayIn[0], turnsAt, wayIn[0], outside])
                way.Enqueue(place);
    }

    /// <summary>False when he is there.</summary>
    bool Rush(float seconds)
    {
        if (Characters.MainPlayer.Object.Alive() is not { } walker || !way.TryPeek(out var next))
            return false;
        var (at, metres) = (walker.Transform.Position, Hurry * seconds);
        var distance = Vector3.Distance(at, next);
        if (distance <= metres)
            way.Dequeue();
        walker.Transform.Position = distance <= metres ? next : at + (next - at) * (metres / distance);
        return true;
    }
}
