using System.Numerics;

namespace ZarnTrials;

/// <summary>
/// Selects the act that the row plays, and the view. Space and B switch to the next or previous act, V turns all figures, and C changes the
/// camera.
/// </summary>
[CallOrder(20)]
sealed class ActStage : Component
{
    /// <summary>Yaw of the figures, in degrees, for a view from the side, at an angle, from the front and from behind.</summary>
    public static readonly float[] Views = [-90f, -45f, 0f, 180f];

    /// <summary>The whole row, three figures, one figure, and a view over the shoulder like the player's.</summary>
    static readonly (Vector3 Eye, Vector3 At, float FieldOfView)[] Cameras =
    [
        (new(0f, 1.5f, 12.2f), new(0f, 0.95f, 0f), 17.5f),
        (new(0.6f, 1.45f, 4.6f), new(0.6f, 1.02f, 0f), 26f),
        (new(0.6f, 1.55f, 2.2f), new(0.6f, 1.30f, 0f), 26f),
        (new(1.2f, 1.85f, 2.6f), new(1.05f, 1.45f, 0f), 60f),
    ];

    [Authored]
    public Camera Camera = null!;

    [Runtime]
    int number;

    [Runtime]
    int view;

    [Runtime]
    int place;

    public Act Act => AllActs.List[number];

    protected override void OnStart()
    {
        Look();
        Game.Current.Figures.Offer("act", this, () => number);
    }

    protected override void OnFrame()
    {
        var input = Game.Current.Input;
        var step =
            input[Key.Space].WentDown ? 1
            : input[Key.B].WentDown ? -1
            : 0;
        if (step != 0)
        {
            number = (number + step + AllActs.List.Count) % AllActs.List.Count;
            ActMeter.Reset();
        }
        if (input[Key.C].WentDown)
        {
            place = (place + 1) % Cameras.Length;
            Look();
        }
        if (!input[Key.V].WentDown)
            return;
        view = (view + 1) % Views.Length;
        foreach (var player in GetComponentsInChildren<ActPlayer>())
            player.Transform.EulerAngles = new(0f, Views[view], 0f);
    }

    void Look()
    {
        Camera.Transform.Position = Cameras[place].Eye;
        Camera.Transform.LookAt(Cameras[place].At);
        Camera.FieldOfView = Cameras[place].FieldOfView;
    }
}
