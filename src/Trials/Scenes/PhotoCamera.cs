using System.Numerics;

namespace ZarnTrials;

/// <summary>
/// A camera with fixed viewpoints. The default ones show the people in <see cref="PeopleScene"/>. Keys 1 to 9 choose a viewpoint, Space
/// shows the next one, and Backspace the previous one.
/// </summary>
sealed class PhotoCamera : Component
{
    public (Vector3 Eye, Vector3 At, float FieldOfView)[] Places { get; set; } =
    [
        (new(0f, 1.35f, 7.6f), new(0f, 0.95f, 3.6f), 32f),
        (new(-0.45f, 1.66f, 4.75f), new(-0.45f, 1.62f, 3.6f), 24f),
        (new(0.45f, 1.62f, 4.75f), new(0.45f, 1.60f, 3.6f), 24f),
        (new(-1.25f, 1.66f, 4.40f), new(-0.45f, 1.62f, 3.6f), 24f),
        (new(1.25f, 1.62f, 4.40f), new(0.45f, 1.60f, 3.6f), 24f),
        (new(-1.60f, 1.64f, 3.6f), new(-0.45f, 1.62f, 3.6f), 24f),
        (new(1.60f, 1.60f, 3.6f), new(0.45f, 1.60f, 3.6f), 24f),
        (new(2.6f, 1.35f, 0.6f), new(0f, 0.95f, 3.6f), 32f),
        (new(-2.4f, 1.25f, 4.6f), new(-2.4f, 0.80f, -1f), 46f),
        (new(-1.5f, 1.00f, 4.5f), new(-0.65f, 0.95f, 3.6f), 26f),
    ];

    [Runtime]
    int shown;

    protected override void OnStart() => Show(0);

    protected override void OnFrame()
    {
        for (var i = 0; i < Math.Min(Places.Length, 9); i++)
            if (Game.Current.Input[Key.Digit1 + i].WentDown)
                Show(i);
        if (Game.Current.Input[Key.Space].WentDown)
            Show((shown + 1) % Places.Length);
        if (Game.Current.Input[Key.Backspace].WentDown)
            Show((shown + Places.Length - 1) % Places.Length);
    }

    void Show(int index)
    {
        shown = index;
        Transform.Position = Places[index].Eye;
        Transform.LookAt(Places[index].At);
        GetComponent<Camera>()!.FieldOfView = Places[index].FieldOfView;
    }
}
