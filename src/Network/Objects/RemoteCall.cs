using System.Reflection;

namespace ZarnNetwork;

/// <summary>A component method that the other side can call.</summary>
abstract class RemoteCall
{
    public string Name { get; private set; } = "";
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
            _ => throw new NotSupportedException($"{method.Name}: a call can have at most three parameters. Use a record for more."),
        };
        var call = (RemoteCall)
            Activator.CreateInstance(type.MakeGenericType([method.DeclaringType!, .. values.Select(v => v.ParameterType)]), method)!;
        var command = method.GetCustomAttribute<CommandAttribute>();
        call.Name = method.Name;
        call.Number = checked((byte)number);
        call.IsCommand = command is not null;
        call.IsForAll = command is { IsForAll: true };
        return call;
    }

    static Func<NetworkReader, T> ReaderOf<T>(MethodInfo method, int value) =>
        Limited.Reader<T>(method.GetParameters()[value], method.IsDefined(typeof(CommandAttribute)));

    /// <summary>Reads the arguments and runs the method.</summary>
    public abstract void Run(NetworkComponent component, NetworkReader reader);

    // One class per number of parameters, to avoid allocating an argument array for each call.

    sealed class Typed<TComponent>(MethodInfo method) : RemoteCall
        where TComponent : NetworkComponent
    {
        readonly Action<TComponent> call = method.CreateDelegate<Action<TComponent>>();

        public override void Run(NetworkComponent component, NetworkReader reader) => call((TComponent)component);
    }

    sealed class Typed<TComponent, T>(MethodInfo method) : RemoteCall
        where TComponent : NetworkComponent
    {
        readonly Action<TComponent, T> call = method.CreateDelegate<Action<TComponent, T>>();
        readonly Func<NetworkReader, T> read = ReaderOf<T>(method, 0);

        public override void Run(NetworkComponent component, NetworkReader reader) => call((TComponent)component, read(reader));
    }

    sealed class Typed<TComponent, T1, T2>(MethodInfo method) : RemoteCall
        where TComponent : NetworkComponent
    {
        readonly Action<TComponent, T1, T2> call = method.CreateDelegate<Action<TComponent, T1, T2>>();
        readonly Func<NetworkReader, T1> first = ReaderOf<T1>(method, 0);
        readonly Func<NetworkReader, T2> second = ReaderOf<T2>(method, 1);

        public override void Run(NetworkComponent component, NetworkReader reader) =>
            call((TComponent)component, first(reader), second(reader));
    }

    sealed class Typed<TComponent, T1, T2, T3>(MethodInfo method) : RemoteCall
        where TComponent : NetworkComponent
    {
        readonly Action<TComponent, T1, T2, T3> call = method.CreateDelegate<Action<TComponent, T1, T2, T3>>();
        readonly Func<NetworkReader, T1> first = ReaderOf<T1>(method, 0);
        readonly Func<NetworkReader, T2> second = ReaderOf<T2>(method, 1);
        readonly Func<NetworkReader, T3> third = ReaderOf<T3>(method, 2);

        public override void Run(NetworkComponent component, NetworkReader reader) =>
            call((TComponent)component, first(reader), second(reader), third(reader));
    }
}
