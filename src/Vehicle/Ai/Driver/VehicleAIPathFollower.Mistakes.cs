namespace Rigwork.AI;

/// <remarks>
/// Who has somebody right behind him for long makes a small mistake once in a while: he brakes too late for a bend and comes out
/// of it wide, which leaves the inside to the other. And nobody takes a bend twice in the same way.
/// </remarks>
public sealed partial class VehicleAIPathFollower
{
    /// <summary>Seconds to the car behind that make him nervous.</summary>
    const float PressingSeconds = 0.9f;

    /// <summary>m/s that the plan takes away until the target: only then there is a bend to brake for.</summary>
    const float BrakingForBend = 2f;

    /// <summary>Share of his speed that he brings too much, and loses afterwards.</summary>
    const float TooFast = 0.05f,
        Lost = 0.06f;
    const float LateSeconds = 1.2f,
        WideSeconds = 3f;

    /// <summary>Metres that he is carried to the outside.</summary>
    const float WideMetres = 2.5f;

    /// <summary>Until he drives a little otherwise: seconds, metres beside his line, share of his speed.</summary>
    const float LeastFormSeconds = 3f,
        MostFormSeconds = 7f,
        MostInexactness = 0.4f,
        MostSlackness = 0.01f;

    /// <summary>What is left of his patience, and of the mistake that he is making.</summary>
    [Runtime]
    float nerveSeconds,
        mistakeSeconds;

    /// <summary>1 where the bend leads to the right, −1 to the left.</summary>
    [Runtime]
    float mistakeTurn;

    [Runtime]
    float formSeconds,
        inexactness,
        slackness;

    /// <summary>Mistakes so far.</summary>
    [Runtime]
    public int Mistakes { get; private set; }

    void MakeMistakes()
    {
        if (mistakeSeconds > 0f)
            mistakeSeconds -= Utility.DeltaTime;
        if (Base!.assistant)
            return;
        ChangeForm();
        if (!isPressed)
            return;
        nerveSeconds -= Utility.DeltaTime;
        if (nerveSeconds > 0f || plan[place] - plan[pathCurrentPointIndex] < BrakingForBend)
            return;
        (nerveSeconds, mistakeSeconds) = (DrawNerve(), LateSeconds + WideSeconds);
        mistakeTurn = MathF.Sign(TurnTo(currentPathPoint.Curve));
        Mistakes++;
    }

    void ChangeForm()
    {
        formSeconds -= Utility.DeltaTime;
        if (formSeconds > 0f)
            return;
        formSeconds = Utility.Lerp(LeastFormSeconds, MostFormSeconds, Game.Random.NextSingle());
        inexactness = MostInexactness * (2f * Game.Random.NextSingle() - 1f);
        slackness = MostSlackness * Game.Random.NextSingle();
    }

    float DrawNerve() => style.Nerve * (0.5f + Game.Random.NextSingle());

    bool IsLate => mistakeSeconds > WideSeconds;
    bool IsWide => mistakeSeconds > 0f && !IsLate;
    float MistakenPace =>
        IsLate ? 1f + TooFast
        : IsWide ? 1f - Lost
        : 1f;

    /// <summary>Metres to the right.</summary>
    float MistakenCourse => IsWide ? -mistakeTurn * WideMetres : 0f;
}
