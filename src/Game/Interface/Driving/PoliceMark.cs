using System.Numerics;

namespace ZarnStudios;

/// <summary>Points to a police car that the player can't see: the word POLICE below two flashing lights, and an arrow.</summary>
public sealed class PoliceMark : Component
{
    /// <summary>Horizontal distance from the center of the screen, in canvas units.</summary>
    const float RadiusX = 430f;

    /// <summary>Vertical distance from the center of the screen, in canvas units: between the car and the speedometer.</summary>
    const float RadiusY = 212f;

    const float Width = 132f;
    const float Height = 60f;
    const float ArrowSize = 34f;
    const float ArrowRadiusX = 84f;
    const float ArrowRadiusY = 46f;

    /// <summary>Flashes per second, slow enough for photosensitive players.</summary>
    const float Flashes = 1.5f;

    /// <summary>Opacity of the light that is off.</summary>
    const float Dark = 0.25f;

    static readonly Color blue = new(0.16f, 0.42f, 1f);
    static readonly Color red = new(1f, 0.12f, 0.16f);

    [Authored]
    public Image Blue = null!;

    [Authored]
    public Image Red = null!;

    [Authored]
    public RectTransform Arrow = null!;

    [Authored]
    public CanvasGroup Group = null!;

    /// <param name="angle">Direction in radians from straight ahead, positive to the right.</param>
    /// <param name="strength">0 to 1.</param>
    public void Show(float angle, float strength)
    {
        var (right, ahead) = MathF.SinCos(angle);
        this.RectOf().AnchoredPosition = new(RadiusX * right, RadiusY * ahead);
        Arrow.AnchoredPosition = new(ArrowRadiusX * right, ArrowRadiusY * ahead);
        Arrow.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, -angle);
        var isBlue = (int)(2f * Flashes * Time.Now) % 2 == 0;
        Blue.Color = blue with { A = isBlue ? 1f : Dark };
        Red.Color = red with { A = isBlue ? Dark : 1f };
        Group.Opacity = 0.5f + 0.5f * strength;
        Transform.LocalScale = new(0.8f + 0.2f * strength);
    }

    public static PoliceMark Add(Component area)
    {
        var plate = Kit.Fill(area, "From", Palette.BackLow with { A = 0.8f }, 12f).Sized(Width, Height).At(0.5f, 0.5f).Hidden();
        var name = Kit.Text(plate, "POLICE", Sizes.Caption, isBold: true, alignment: TextAlignment.Middle)
            .Sized(Width, Height / 2f)
            .At(0.5f, 0f, 0f, 4f);
        var arrow = Kit.Icon(plate, Icons.Up, ArrowSize).At(0.5f, 0.5f);
        var (left, right) = (Lamp("Blue", 0f), Lamp("Red", 1f));
        plate.CatchesPointer = false;
        name.CatchesPointer = false;
        arrow.CatchesPointer = false;
        var group = plate.SceneObject.AddComponent<CanvasGroup>();
        return plate.SceneObject.AddComponent<PoliceMark>(m =>
        {
            m.Blue = left;
            m.Red = right;
            m.Arrow = arrow.RectOf();
            m.Group = group;
        });

        Image Lamp(string name, float side)
        {
            const float edge = 8f;
            var lamp = Kit.Fill(plate, name, blue, 5f).Sized(Width / 2f - edge, 16f).At(side, 1f, side == 0f ? edge : -edge, -edge);
            lamp.CatchesPointer = false;
            return lamp;
        }
    }
}
