using System.Numerics;

namespace ZarnStudios;

/// <summary>Plays the camera shots before a mission. They show where the player is, and what the mission is about.</summary>
public sealed class StoryShots : Component
{
    /// <summary>Depth of the camera. It makes the shots draw over the cameras that follow the player on foot or in a car.</summary>
    const float Depth = 10f;

    /// <summary>Camera channel, separate from that of the garage's cameras.</summary>
    const int Channel = 3;

    [Runtime]
    bool isSkipped;

    protected override void OnEnabled() => Hear(Events.Common.LoadGarage, () => isSkipped = true);

    protected override void OnFrame()
    {
        var input = Game.Current.Input;
        isSkipped |=
            input.EnterWentDown
            || input[Key.Space].WentDown
            || input[Key.Escape].WentDown
            || input[MouseButton.Left].WentDown
            || input.GamepadInHand?[GamepadControl.South].WentDown == true;
    }

    /// <summary>Plays the shots, and completes when the player's own camera takes over. Does nothing when a mission is retried.</summary>
    public static async Task Play(StoryShot[] all, Transform player)
    {
        if (ResetManager.Instance.Alive()?.resetStory == true)
            return;
        GamePlayUIManager.Instance.Alive()?.ShowDisplay(false);
        var holder = new SceneObject("Start shots");
        var shots = holder.AddComponent<StoryShots>();
        holder.AddComponent<Camera>(c => (c.Far, c.Depth, c.Near) = (2500f, Depth, 0.1f));
        holder.AddComponent<CameraDriver>(static d => d.Channel = Channel);
        try
        {
            foreach (var shot in all)
                if (!shots.isSkipped && player)
                    await shots.Show(shot, player);
        }
        finally
        {
            Destroy(holder);
            GamePlayUIManager.Instance.Alive()?.ShowDisplay(true);
        }
    }

    async Task Show(StoryShot shot, Transform player)
    {
        var frame = new SceneObject("Shot").Transform;
        var (position, heading) = shot.Site is { } site ? (site.Ground, site.Heading) : (player.Position, player.EulerAngles.Y);
        frame.SetPositionAndRotation(position, Rotations.FromEuler(0f, heading, 0f));
        var dolly = new SceneObject("Dolly", frame).AddComponent<DollyCamera>(d =>
        {
            d.Channel = Channel;
            d.Points = shot.Way;
            d.FieldOfView = shot.FieldOfView;
            d.LookAt = frame;
            d.LookAtOffset = shot.Seen;
        });
        GetComponent<CameraDriver>()!.ShowNow();
        Tween.Progress(shot.Seconds, part => dolly.Position = part).Ease(Easings.InOutSine).For(dolly);
        await Delay.Until(() => isSkipped, shot.Seconds, this);
        Destroy(frame.SceneObject);
    }
}
