using System.Reflection;

namespace ZarnNetwork;

/// <summary>Synchronized values and remote calls of a component class, found by reflection once per class.</summary>
[Runtime]
sealed class NetworkPlan
{
    const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly Dictionary<Type, NetworkPlan> Known = [];

    readonly Dictionary<string, RemoteCall> callsByName = [];

    NetworkPlan(Type type)
    {
        var line = new Stack<Type>();
        for (var t = type; t != typeof(NetworkComponent); t = t.BaseType!)
            line.Push(t);
        var (values, calls) = (new List<SyncedValue>(), new List<RemoteCall>());
        foreach (var t in line)
        {
            foreach (var property in t.GetProperties(Own).OrderBy(p => p.MetadataToken))
                if (property.GetCustomAttribute<SyncedAttribute>() is { } mark)
                    values.Add(SyncedValue.Of(property, mark));
            foreach (var method in t.GetMethods(Own).OrderBy(m => m.Name, StringComparer.Ordinal))
            {
                if (!method.IsDefined(typeof(CommandAttribute)) && !method.IsDefined(typeof(ClientCallAttribute)))
                    continue;
                var call = RemoteCall.Of(method, calls.Count);
                calls.Add(call);
                callsByName.Add(call.Name, call);
            }
        }
        Values = [.. values];
        Calls = [.. calls];
        for (var i = 0; i < Values.Length; i++)
            if (Values[i].IsOwnerWritten)
                OwnerWrittenBits |= 1ul << i;
    }

    public SyncedValue[] Values { get; }
    public RemoteCall[] Calls { get; }

    /// <summary>Bits of the values that the owning client writes.</summary>
    public ulong OwnerWrittenBits { get; }

    public ulong AllBits => (1ul << Values.Length) - 1;

    public static NetworkPlan Of(Type type) => Known.TryGetValue(type, out var known) ? known : Known[type] = new(type);

    public RemoteCall Call(string method) =>
        callsByName.TryGetValue(method, out var call)
            ? call
            : throw new InvalidOperationException($"{method} is called over the network without being marked for it.");
}
