using System.Numerics;

namespace ZarnTrials;

/// <summary>
/// While the left mouse button is held on something, shows its coordinates at the lower left, in the form that content uses.
/// </summary>
static class GroundReadout
{
    /// <param name="name">Returns another name of a position, such as the nearest street corner.</param>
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
