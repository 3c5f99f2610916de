namespace ZarnServices;

/// <summary>
/// Every public static method of the class is a cloud function of that name. To add one, write it:
/// <code>
/// public static FunctionBadgeResult GetThingsBadge(PlayerCall call, FunctionBaseRequest body) =>
///     new() { Count = call.State&lt;Things&gt;("things").Waiting };
/// </code>
/// It gets the request record, or no second argument when it takes none, and returns the result record, or nothing.
/// It runs in one transaction: a <see cref="Refusal"/> undoes everything and reaches the client as an error with its
/// message; any other exception does the same as a failure of the function. <c>ProfileID</c> is always filled, and it
/// is the caller's own unless the method is marked with <see cref="ReadsOthersAttribute"/> or <see cref="ForModeratorsAttribute"/>.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class CloudFunctionsAttribute : Attribute;

/// <summary>Every public static method of the class is a client call of that name: same rules, but the answer isn't packed.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ClientCallsAttribute : Attribute;

/// <summary>Before each of the class's functions the people of the game do what they had planned until now.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class AmongPeopleAttribute : Attribute;

/// <summary>Asked again and again, and hardly ever writes: it takes the lock of the file only when it comes to that. What it writes
/// is nothing that anybody would miss after a power cut.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class PolledAttribute : Attribute;

/// <summary>Works without a signed-in player; <see cref="PlayerCall.Player"/> is empty then.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class WithoutSessionAttribute : Attribute;

/// <summary>Only for the program in which the service itself runs.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class FromInsideAttribute : Attribute;

/// <summary>The game server may call it, too; to its account everything else is closed.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ForGameServersAttribute : Attribute;

/// <summary>May be asked about any player, and changes nothing of theirs.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ReadsOthersAttribute : Attribute;

/// <summary>Acts on any player; refused unless the caller is a moderator.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ForModeratorsAttribute : Attribute;
