namespace Nimbo;

/// <summary>Fades its object in when it appears, and out before the scene ends.</summary>
public sealed class Entrance : Component
{
    public string Id = "";
    public float Seconds = 0.4f;

    [Authored]
    public CanvasGroup Group = null!;

    protected override void OnEnabled()
    {
        Group.Opacity = 0f;
        Group.Fade(1f, Seconds);
    }

    public void PlayBackward() => Group.Fade(0f, Seconds);

    /// <summary>Adds a fade for everything under this widget.</summary>
    public static void AddTo(Component target) =>
        target.SceneObject.AddComponent<Entrance>(e => e.Group = target.SceneObject.AddComponent<CanvasGroup>());
}
