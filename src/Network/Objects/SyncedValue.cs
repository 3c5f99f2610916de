using System.Reflection;

namespace ZarnNetwork;

/// <summary>A synchronized property of a component class.</summary>
abstract class SyncedValue(PropertyInfo property, SyncedAttribute mark)
{
    const BindingFlags Everything = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    public string Name { get; } = property.Name;
    public bool IsOwnerWritten { get; } = mark.IsOwnerWritten;

    public static SyncedValue Of(PropertyInfo property, SyncedAttribute mark) =>
        (SyncedValue)
            Activator.CreateInstance(
                typeof(OfComponent<,>).MakeGenericType(property.DeclaringType!, property.PropertyType),
                property,
                mark
            )!;

    public abstract void Write(NetworkComponent component, NetworkWriter writer);

    /// <summary>Reads the value and applies it with the property's own setter, which also calls the hook.</summary>
    public abstract void Read(NetworkComponent component, NetworkReader reader);

    /// <summary>Calls the hook for a new object, unless the value is the default.</summary>
    public abstract void CallHookInitially(NetworkComponent component);

    /// <summary>Base class for callers that know the type of the value, but not that of the component.</summary>
    public abstract class Typed<T>(PropertyInfo property, SyncedAttribute mark) : SyncedValue(property, mark)
    {
        public abstract void CallHook(NetworkComponent component, T old, T now);
    }

    sealed class OfComponent<TComponent, T>(PropertyInfo property, SyncedAttribute mark) : Typed<T>(property, mark)
        where TComponent : NetworkComponent
    {
        readonly Func<TComponent, T> get = property.GetGetMethod(true)!.CreateDelegate<Func<TComponent, T>>();
        readonly Func<NetworkReader, T> read = Limited.Reader<T>(property, mark.IsOwnerWritten);
        readonly Action<TComponent, T> set = property.GetSetMethod(true)!.CreateDelegate<Action<TComponent, T>>();
        readonly Action<TComponent, T, T>? hook = mark.Hook is null
            ? null
            : typeof(TComponent).GetMethod(mark.Hook, Everything)!.CreateDelegate<Action<TComponent, T, T>>();

        public override void Write(NetworkComponent component, NetworkWriter writer) => Form<T>.Write(writer, get((TComponent)component));

        public override void Read(NetworkComponent component, NetworkReader reader) => set((TComponent)component, read(reader));

        public override void CallHook(NetworkComponent component, T old, T now) => hook?.Invoke((TComponent)component, old, now);

        public override void CallHookInitially(NetworkComponent component)
        {
            if (hook is null)
                return;
            var now = get((TComponent)component);
            if (!EqualityComparer<T>.Default.Equals(now, default))
                hook((TComponent)component, default!, now);
        }
    }
}
