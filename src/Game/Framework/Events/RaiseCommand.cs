/*
 * Raises any event of the hub by reflection. The dotted name picks a nested class of Events and
 * its public static field, and the remaining words become the arguments of that event's Call
 * method. An unknown name or a wrong number of values ends in a ScriptFailure before anything is
 * raised.
 */
using System.ComponentModel;
using System.Globalization;
using System.Reflection;

namespace ZarnStudios;

/// <summary>The script command that raises an event of the hub: <c>raise UILobby.GarageCarSelected 2</c>.</summary>
public static class RaiseCommand
{
    public static void AddTo(ScriptCommands words) => words.Add("raise", arguments => Raise(arguments.Text("the event"), arguments.Rest()));

    static void Raise(string name, string rest)
    {
        // A name without exactly one dot becomes two empty strings, which match nothing and lead
        // to the failure below.
        var (group, field) = name.Split('.') is [var first, var second] ? (first, second) : ("", "");
        var found = typeof(Events).GetNestedType(group)?.GetField(field, BindingFlags.Public | BindingFlags.Static)
            ?? throw new ScriptFailure($"there is no event \"{name}\"");
        var call = found.FieldType.GetMethod("Call")!;
        var wanted = call.GetParameters();
        var given = rest.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (given.Length != wanted.Length)
            throw new ScriptFailure($"{name} needs {wanted.Length} values");
        object?[] values;
        try
        {
            // Each parameter's type picks its conversion, so "3" becomes the number 3 where Call
            // takes an int.
            values = [.. wanted.Select((parameter, i) => Read(given[i], parameter.ParameterType))];
        }
        catch (Exception e) when (e is FormatException or ArgumentException or NotSupportedException)
        {
            throw new ScriptFailure($"{name}: {e.Message}");
        }
        try
        {
            call.Invoke(found.GetValue(null), values);
        }
        catch (TargetInvocationException e)
        {
            // Invoke wraps whatever a handler throws, so the caller gets the handler's own
            // exception instead.
            throw e.InnerException!;
        }
    }

    /// <summary>Scene objects are given by name. "-" stands for null or an empty value.</summary>
    static object? Read(string text, Type type)
    {
        if (text == "-")
        {
            if (type == typeof(string))
                return "";
            // Invoke passes null to a value type as its default, so "-" for an int arrives as 0.
            return type == typeof(Guid) ? Guid.Empty : null;
        }
        if (type == typeof(SceneObject))
            return SceneObject.Find(text);
        if (type == typeof(Transform))
            return SceneObject.Find(text)?.Transform;
        return TypeDescriptor.GetConverter(type).ConvertFromString(null, CultureInfo.InvariantCulture, text);
    }
}
