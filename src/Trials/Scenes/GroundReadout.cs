using System.Numerics;

namespace ZarnTrials;

/// <summary>Shows the coordinates under the mouse pointer at the lower left while the left button is held.</summary>
static class GroundReadout
{
    /// <param name="name">Returns a description of a position, such as the nearest street corner.</param>
    public static void Add(Camera camera, Func<Vector3, string>? name = null) =>
        Readout.Add(() =>
        {
            var input = Game.Current.Input;
            var (origin, direction) = camera.ScreenToRay(input.PointerPosition);
            if (!input[MouseButton.Left].IsHeld || !Physics.Raycast(origin, direction, out var hit))
                return "";
            return $"x {hit.Point.X:0.0}  y {hit.Point.Y:0.00}  z {hit.Point.Z:0.0}  {name?.Invoke(hit.Point)}";
        });
}
