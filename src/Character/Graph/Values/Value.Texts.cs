/*
 * Formats values for people to read, with or without a graph to look up references in.
 */
using System.Globalization;

namespace ZarnCharacter.Graph;

/// <remarks>Texts for display.</remarks>
public partial record struct Value
{
    /// <summary>
    /// Any ID other than 0 needs the brain, including the negative ones of built-in facts.
    /// </summary>
    public readonly string GetText(Brain brain) => ID != 0 ? brain.GetText(ID) : ToString();

    /// <summary>
    /// Without a brain, a reference shows only its ID: "=12" for item 12, or "=-3" for AliveTime.
    /// </summary>
    public override readonly string ToString() =>
        ID != 0
            ? $"={ID}"
            : Type switch
            {
                ValueType.Float => Number(Vector.X),
                ValueType.Vector2 => $"[{Number(Vector.X)}, {Number(Vector.Y)}]",
                ValueType.Vector3 => $"[{Number(Vector.X)}, {Number(Vector.Y)}, {Number(Vector.Z)}]",
                ValueType.Boolean => Bool ? "True" : "False",
                ValueType.SceneObject => "Object",
                ValueType.Text => Text ?? "",
                ValueType.RelativeDirection => Direction.ToString(),
                ValueType.Speed => Speed.ToString(),
                ValueType.Facing => Facing.ToString(),
                ValueType.Team => Team.ToString(),
                ValueType.SoundClip => nameof(ValueType.SoundClip),
                _ => nameof(ValueType.Unknown),
            };

    /// <summary>
    /// The invariant culture keeps the decimal point, so it can't be confused with the commas in
    /// "[1.5, 2]".
    /// </summary>
    static string Number(float number) => number.ToString(CultureInfo.InvariantCulture);
}
