using System.Numerics;

namespace ZarnStudios;

/// <summary>
/// The crosshair of a player on foot. Its ring widens as shots spread, and a mark shows where an obstacle blocks the line from the muzzle
/// to the target.
/// </summary>
public sealed class Crosshair : Component
{
    /// <summary>
    /// The shot counts as blocked if it would hit a point farther than this from the crosshair's center, in canvas units.
    /// </summary>
    const float Tolerance = 14f;

    const float MinSize = 16f;
    const float PerDegree = 9f;
    const float Rate = 12f;
    const float DotSize = 5f;
    const float OwnSize = 48f;
    const float LineWidth = 2f;

    /// <summary>Width of the dark edge around ring and dot, in canvas units. It keeps them visible in front of a bright sky.</summary>
    const float EdgeWidth = 1.5f;

    static readonly Color EdgeColor = Palette.BackLow with { A = 0.75f };

    [Authored]
    public ThirdPersonInput Input = null!;

    [Authored]
    public Image Ring = null!;

    [Authored]
    public Image DotEdge = null!;

    [Authored]
    public Image Dot = null!;

    [Authored]
    public Image Blocked = null!;

    [Runtime]
    CharacterMotor? motor;

    [Runtime]
    Camera? lens;

    [Runtime]
    Canvas canvas = null!;

    [Runtime]
    float size = MinSize;

    public static Crosshair Add(ThirdPersonInput input)
    {
        var canvas = Kit.Canvas("Crosshair", takesFocus: false);
        var ring = Kit.Fill(canvas, "Ring", EdgeColor, 100f).At(0.5f, 0.5f);
        ring.OutlineWidth = LineWidth + EdgeWidth;
        var line = Kit.Fill(ring, "Line", Palette.Text, 100f).FillingAll(EdgeWidth);
        line.OutlineWidth = LineWidth;
        var dotEdge = Kit.Fill(canvas, "Dot edge", EdgeColor, 100f)
            .Sized(DotSize + 2f * EdgeWidth, DotSize + 2f * EdgeWidth)
            .At(0.5f, 0.5f);
        var dot = Kit.Fill(canvas, "Dot", Palette.Text, 3f).Sized(DotSize, DotSize).At(0.5f, 0.5f);
        var blocked = Kit.Fill(canvas, "Blocked", Palette.Bad, 2f).Sized(12f, 12f).At(0.5f, 0.5f);
        blocked.Transform.LocalRotation = Rotations.FromEuler(0f, 0f, 45f);
        foreach (var image in (Image[])[ring, line, dotEdge, dot, blocked])
            image.CatchesPointer = false;
        return canvas.SceneObject.AddComponent<Crosshair>(c =>
        {
            c.Input = input;
            c.Ring = ring;
            c.DotEdge = dotEdge;
            c.Dot = dot;
            c.Blocked = blocked;
        });
    }

    protected override void OnCreated() => canvas = GetComponent<Canvas>()!;

    /// <summary>Runs after the motor and the camera.</summary>
    protected override void OnLateFrame()
    {
        if (!Input)
        {
            Destroy(SceneObject); // The character is gone.
            return;
        }
        motor ??= Input.GetComponent<CharacterMotor>();
        lens ??= Input.Camera.Alive()?.GetComponent<Camera>();
        var gun = motor.Alive()?.EquippedWeapon.Gun;
        var isShown = gun && motor!.IsAlive && Input.IsActiveAndEnabled && lens is { IsActiveAndEnabled: true };
        Show(Dot, isShown);
        Show(Ring, isShown && motor!.IsAiming && !motor.IsScoping);
        if (!isShown)
        {
            Show(DotEdge, false);
            Show(Blocked, false);
            return;
        }
        var isOnTarget = gun!.FindCurrentAimedHealthTarget() is not null;
        Dot.Color = isOnTarget ? Palette.Bad : Palette.Text;
        var wanted = MinSize + PerDegree * (gun.Recoil.BaseBloom + (gun.Recoil.MaxBloom - gun.Recoil.BaseBloom) * motor!.Bloom);
        Util.Lerp(ref size, wanted, Rate);
        Ring.RectOf().SetSize(size + 2f * EdgeWidth, size + 2f * EdgeWidth);
        ShowGunCrosshair(gun);
        Show(DotEdge, !Dot.Sprite);
        ShowBlocked(gun, lens!);
    }

    /// <summary>Shows the gun's own crosshair, or a plain dot if it has none. A scope fills the height of the screen.</summary>
    void ShowGunCrosshair(BaseGun gun)
    {
        var scope = motor!.IsScoping ? gun.Scope : null;
        var sprite = scope ?? (gun.UseCustomCrosshair ? gun.CustomCrosshair.Sprite : null);
        if (Dot.Sprite == sprite)
            return;
        Dot.Sprite = sprite;
        float side;
        if (scope is not null)
            side = ((RectTransform)canvas.Transform).Size.Y;
        else
            side = sprite is null ? DotSize : OwnSize * gun.CustomCrosshair.Scale;
        Dot.RectOf().SetSize(side, side);
    }

    void ShowBlocked(BaseGun gun, Camera camera)
    {
        var screenPoint = camera.WorldToScreen(gun.FindCurrentAimedPoint());
        var offset = new Vector2(screenPoint.X - Screen.Width / 2f, screenPoint.Y - Screen.Height / 2f) / canvas.ScaleFactor;
        var isBlocked = motor!.IsAiming && screenPoint.Z > 0f && offset.Length() > Tolerance;
        Show(Blocked, isBlocked);
        if (isBlocked)
            Blocked.At(0.5f, 0.5f, offset.X, offset.Y);
    }

    static void Show(Image image, bool isShown)
    {
        if (image.SceneObject.ActiveSelf != isShown)
            image.SceneObject.SetActive(isShown);
    }
}
