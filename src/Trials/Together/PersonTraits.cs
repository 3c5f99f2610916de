/*
 * Lists the traits that two games must agree on for somebody on foot, each a name with a function
 * that reads the presented figure. A reader that returns null leaves the moment without a value.
 * Texts only match exactly, while positions and angles have a tolerance.
 */
using System.Globalization;
using ZarnNetwork;

namespace ZarnTrials;

/// <summary>What players notice of somebody on foot, read from the figure that this game presents.</summary>
static class PersonTraits
{
    /// <summary>Height of the head's bone above the feet, in meters, below which somebody crouches.</summary>
    const float CrouchingHeight = 1.3f;

    /// <summary>
    /// Names are the keys under which recorded values are found, so each must be unique here.
    /// Headings wrap around: 350° and 10° differ by 20°, within the tolerance of 40°.
    /// </summary>
    public static readonly Trait[] All =
    [
        Trait.Presence,
        new("was at", static person => person.Transform.Position) { Tolerance = 1.5 },
        new("looked toward", static person => (double)person.Transform.EulerAngles.Y) { Unit = "°", Tolerance = 40.0 },
        new("was seen in the motion", static person => person.GetComponent<Animator>()?.StateOf()),
        new("crouched", static person => Crouches(person)),
        new("looked like", static person => person.GetComponentInChildren<Body>() is { } body ? Describe(body) : "none"),
        new("held", static person => InHands(person)),
    ];

    /// <summary>
    /// Null without a body or head bone, so a missing figure doesn't count as standing.
    /// </summary>
    static object? Crouches(NetworkIdentity person) =>
        person.GetComponentInChildren<Body>()?.Skeleton.Find("Head") is { } head
            ? head.Position.Y - person.Transform.Position.Y < CrouchingHeight
            : null;

    static object InHands(NetworkIdentity person)
    {
        // Items keep the order left hand, then right, and one name in both hands appears once.
        var held = person.GetComponentInChildren<Body>() is { } body
            ? new[] { "LeftHand", "RightHand" }
                .SelectMany(hand => body.Skeleton.Find(hand)!.SceneObject.GetComponentsInChildren<MeshRenderer>())
                .Where(static item => item.Enabled)
                .Select(static item => item.Name)
                .Distinct()
                .ToArray()
            : [];
        return held.Length > 0 ? string.Join(", ", held) : "nothing";
    }

    /// <summary>Describes what somebody looks like: body, skin, hair, and clothes.</summary>
    public static string Describe(Body body) =>
        $"{(body.IsWoman ? "a woman" : "a man")} with skin {Describe(body.Skin.Color)} in "
        + string.Join(", ", body.GetComponentsInChildren<Garment>().Select(static worn => worn.ItemId).Order(StringComparer.Ordinal));

    /// <summary>
    /// Padding to eight digits keeps leading zeros: 255 becomes "#000000FF".
    /// </summary>
    public static string Describe(Color color) => "#" + color.ToBytes().ToString("X8", CultureInfo.InvariantCulture);
}
