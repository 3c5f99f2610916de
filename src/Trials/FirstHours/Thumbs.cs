using System.Globalization;
using System.Numerics;

namespace ZarnTrials;

/// <summary>
/// Both thumbs of a player with a touch screen. They stay where they are until they're moved or lifted, whatever the game does meanwhile.
/// </summary>
/// <param name="run">Runs a line of a script.</param>
sealed class Thumbs(Game game, Func<string, bool> run)
{
    readonly Vector2?[] places = new Vector2?[2];

    public enum Side
    {
        Left,
        Right,
    }

    public bool IsDown(Side thumb) => places[(int)thumb] is not null;

    /// <summary>Puts a thumb on the screen, or moves it there. The position is in pixels from the lower left.</summary>
    public void Put(Side thumb, Vector2 position)
    {
        ref var place = ref places[(int)thumb];
        if (place == position)
            return;
        Tell(thumb, position, place is null ? "down" : "move");
        place = position;
    }

    /// <summary>Puts a thumb on an on-screen control. Returns false if the control isn't visible.</summary>
    public bool Put(Side thumb, string control)
    {
        if (game.Interface.FindClickPoint(control, out _) is not { } position)
            return false;
        Put(thumb, position);
        return true;
    }

    public void Lift(Side thumb)
    {
        ref var place = ref places[(int)thumb];
        if (place is { } position)
            Tell(thumb, position, "up");
        place = null;
    }

    public void Lift()
    {
        Lift(Side.Left);
        Lift(Side.Right);
    }

    void Tell(Side thumb, Vector2 position, string action) =>
        run(
            string.Create(
                CultureInfo.InvariantCulture,
                $"finger {(int)thumb + 1} {position.X:0} {game.Drawing.Height - position.Y:0} {action}"
            )
        );
}
