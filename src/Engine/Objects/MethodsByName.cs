using System.Collections.Concurrent;
using System.Reflection;

namespace ZarnEngine;

/// <summary>Calls methods by name: messages and wired listeners. Each method is looked up once per type.</summary>
static class MethodsByName
{
    static readonly ConcurrentDictionary<(Type, string), Found> Known = new();

    /// <summary>Passes the argument if the method takes one. Returns false if the type has no suitable method.</summary>
    public static bool Call(Component target, string name, object? argument = null)
    {
        var found = Known.GetOrAdd((target.GetType(), name), static key => Search(key.Item1, key.Item2));
        if (found.Plain is not null && (argument is null || found.WithArgument is null))
            found.Plain.Invoke(target);
        else if (found.WithArgument is null || !Accepts(found.ArgumentType!, argument))
            return false;
        else
            found.WithArgument.Invoke(target, argument);
        return true;
    }

    static bool Accepts(Type parameter, object? argument) =>
        argument is null
            ? !parameter.IsValueType || Nullable.GetUnderlyingType(parameter) is not null
            : parameter.IsInstanceOfType(argument);

    static Found Search(Type type, string name)
    {
        MethodInfo? plain = null;
        MethodInfo? withArgument = null;
        for (var t = type; t is not null && t != typeof(Component); t = t.BaseType)
            foreach (
                var method in t.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
            )
            {
                if (method.Name != name || method.IsGenericMethodDefinition)
                    continue;
                var count = method.GetParameters().Length;
                if (count == 0)
                    plain ??= method;
                else if (count == 1)
                    withArgument ??= method;
            }
        return new(
            plain is null ? null : MethodInvoker.Create(plain),
            withArgument is null ? null : MethodInvoker.Create(withArgument),
            withArgument?.GetParameters()[0].ParameterType
        );
    }

    sealed record Found(MethodInvoker? Plain, MethodInvoker? WithArgument, Type? ArgumentType);
}
