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

    /// <summary>Camera views: the whole row, three figures, one figure, and a view over the shoulder like the player's.</summary>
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
    int actIndex;

    [Runtime]
    int view;

    [Runtime]
    int cameraIndex;

    public Act Act => AllActs.List[actIndex];

    protected override void OnStart()
    {
        Look();
        Game.Current.NamedValues.Offer("act", this, () => actIndex);
    }

    protected override void OnFrame()
    {
        var input = Game.Current.Input;
        int step;
        if (input[Key.Space].WentDown)
            step = 1;
        else
            step = input[Key.B].WentDown ? -1 : 0;
        if (step != 0)
        {
            actIndex = (actIndex + step + AllActs.List.Count) % AllActs.List.Count;
            ActMeter.Reset();
        }
        if (input[Key.C].WentDown)
        {
            cameraIndex = (cameraIndex + 1) % Cameras.Length;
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
        Camera.Transform.Position = Cameras[cameraIndex].Eye;
        Camera.Transform.LookAt(Cameras[cameraIndex].At);
        Camera.FieldOfView = Cameras[cameraIndex].FieldOfView;
    }
}
