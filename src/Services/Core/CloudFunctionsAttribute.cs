namespace ZarnServices;

/// <summary>
/// Makes every public static method of the class a cloud function of the same name. An example:
/// <code>
/// public static FunctionBadgeResult GetThingsBadge(PlayerCall call, FunctionBaseRequest body) =>
///     new() { Count = call.State&lt;Things&gt;("things").Waiting };
/// </code>
/// The second parameter is the request record; leave it out if the function takes none. The method returns the result record, or nothing.
/// It runs in one transaction. A <see cref="Refusal"/> rolls it back and reaches the client as an error with its message; any other
/// exception rolls it back, too, and is reported as a failure of the function. A request's <c>ProfileID</c> is always set. It's the
/// caller's own unless the method is marked with <see cref="ReadsOthersAttribute"/> or <see cref="ForModeratorsAttribute"/>.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class CloudFunctionsAttribute : Attribute;

/// <summary>
/// Makes every public static method of the class a client call of the same name. The rules of <see cref="CloudFunctionsAttribute"/> apply,
/// but the response isn't packed.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ClientCallsAttribute : Attribute;

/// <summary>
/// Lets the simulated players catch up before each function of the class runs: they carry out every plan that is due by then.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class RunsSimulatedPlayersAttribute : Attribute;

/// <summary>
/// Marks a function that clients poll, and that rarely writes. It takes the database's write lock only when it needs it, and a power cut
/// may undo what it writes.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class PolledAttribute : Attribute;

/// <summary>Works without a signed-in player; <see cref="PlayerCall.Player"/> is empty then.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class WithoutSessionAttribute : Attribute;

/// <summary>Allows calls only from the program in which the service itself runs.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class InternalOnlyAttribute : Attribute;

/// <summary>Also open to the game server's account, which may call nothing else.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ForGameServersAttribute : Attribute;

/// <summary>Allows requests about any player. The function must not change that player's data.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ReadsOthersAttribute : Attribute;

/// <summary>Acts on any player; refused unless the caller is a moderator.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ForModeratorsAttribute : Attribute;
