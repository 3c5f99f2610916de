using System.Numerics;

namespace ZarnTrials;

/// <summary>Moves its object up and down, and slows it down toward each end.</summary>
sealed class IslandAnimation : Component
{
    const float Near = 0.05f;

    public float Speed = 1f;
    public float Amount = 30f;
    public bool Up = true;

    [Runtime]
    public Vector2 StartPosition { get; private set; }

    [Runtime]
    public Vector2 UpBorder { get; private set; }

    [Runtime]
    public Vector2 BottomBorder { get; private set; }

    protected override void OnStart()
    {
        StartPosition = new(Transform.Position.X, Transform.Position.Y);
        (UpBorder, BottomBorder) = (StartPosition + new Vector2(0f, Amount * 0.5f), StartPosition - new Vector2(0f, Amount * 0.5f));
    }

    protected override void OnFrame()
    {
        var target = Up ? UpBorder : BottomBorder;
        var next = Vector2.Lerp(new(Transform.Position.X, Transform.Position.Y), target, Math.Clamp(Time.Delta * Speed, 0f, 1f));
        if (Vector2.Distance(next, target) < Near)
            Up = !Up;
        Transform.Position = new(next, 0f);
    }
}
