using System.Reflection;

namespace ZarnNetwork;

/// <summary>One method of a component's class that the other side may ask for.</summary>
abstract class RemoteCall
{
    public byte Number { get; private set; }
    public bool IsCommand { get; private set; }
    public bool IsForAll { get; private set; }

    public static RemoteCall Of(MethodInfo method, int number)
    {
        var values = method.GetParameters();
        var type = values.Length switch
        {
            0 => typeof(Typed<>),
            1 => typeof(Typed<,>),
            2 => typeof(Typed<,,>),
            3 => typeof(Typed<,,,>),
            _ => throw new NotSupportedException($"{method.Name}: a call takes three values at most. More travel as one record."),
        };
        var call = (RemoteCall)Activator.CreateInstance(
            type.MakeGenericType([method.DeclaringType!, .. values.Select(v => v.ParameterType)]), method)!;
        var command = method.GetCustomAttribute<CommandAttribute>();
        (call.Number, call.IsCommand, call.IsForAll) = (checked((byte)number), command is not null, command is { IsForAll: true });
        return call;
    }

    /// <summary>Reads the values and runs the method.</summary>
    public abstract void Run(NetworkComponent component, NetworkReader reader);

    // One class for each number of values: called without an array, nothing is allocated.

    sealed class Typed<TComponent>(MethodInfo method) : RemoteCall where TComponent : NetworkComponent
    {
        readonly Action<TComponent> call = method.CreateDelegate<Action<TComponent>>();
        public override void Run(NetworkComponent component, NetworkReader reader) => call((TComponent)component);
    }

    sealed class Typed<TComponent, T>(MethodInfo method) : RemoteCall where TComponent : NetworkComponent
    {
        readonly Action<TComponent, T> call = method.CreateDelegate<Action<TComponent, T>>();
        public override void Run(NetworkComponent component, NetworkReader reader) => call((TComponent)component, Form<T>.Read(reader));
    }

    sealed class Typed<TComponent, T1, T2>(MethodInfo method) : RemoteCall where TComponent : NetworkComponent
    {
        readonly Action<TComponent, T1, T2> call = method.CreateDelegate<Action<TComponent, T1, T2>>();
        public override void Run(NetworkComponent component, NetworkReader reader) =>
            call((TComponent)component, Form<T1>.Read(reader), Form<T2>.Read(reader));
    }

    sealed class Typed<TComponent, T1, T2, T3>(MethodInfo method) : RemoteCall where TComponent : NetworkComponent
    {
        readonly Action<TComponent, T1, T2, T3> call = method.CreateDelegate<Action<TComponent, T1, T2, T3>>();
        public override void Run(NetworkComponent component, NetworkReader reader) =>
            call((TComponent)component, Form<T1>.Read(reader), Form<T2>.Read(reader), Form<T3>.Read(reader));
    }
}
