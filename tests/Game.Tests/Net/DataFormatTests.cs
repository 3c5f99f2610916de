using System.Numerics;
using System.Security.Cryptography;
using System.Text;
using ZarnCharacter;
using ZarnNetwork;

namespace GameTests.Net;

/// <summary>Data is sent without names, so games can only read each other's if its order and its types are the same.</summary>
public sealed class DataFormatTests
{
    readonly StringBuilder format = new();

    [Fact]
    public void A_change_of_the_exchanged_data_needs_a_new_version()
    {
        using var play = new TestGame();
        NetworkTemplates.Register(play.Game);
        Add(typeof(MessageKind));
        foreach (var record in Implementations(typeof(INetworkRecord)))
        {
            format.Append($"\n{record.FullName}"); // Other games know records by this name.
            Add(record);
        }
        foreach (var component in Implementations(typeof(NetworkComponent)))
            Add(NetworkPlan.Of(component), component.Name);
        var car = new SceneObject("Car");
        NetworkTemplates.ShareCar(car, "car1");
        var walker = play.Game.Assets.Load<SceneObject>(NetworkTemplates.WalkerFor(new(IsWoman: false, Color.White, [])))!;
        AddMessages(car, SceneObject.Instantiate(walker));

        var fingerprint = Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(format.ToString())))[..16];
        Assert.True(
            fingerprint == SocketNet.Fingerprint,
            $"""
            Older games can't exchange all data with this one anymore. In {nameof(SocketNet)}, increase {nameof(SocketNet.Version)}, unless
            it's already higher than in the last release. Then set {nameof(SocketNet.Fingerprint)} to "{fingerprint}".
            """
        );
    }

    static IEnumerable<Type> Implementations(Type type) =>
        new[] { typeof(NetworkComponent), typeof(CharacterComponent), typeof(NetworkTemplates) }
            .SelectMany(static one => one.Assembly.GetTypes())
            .Where(one => !one.IsAbstract && one.IsAssignableTo(type))
            .OrderBy(static one => one.FullName, StringComparer.Ordinal);

    void Add(NetworkPlan plan, string component)
    {
        var values = plan.Values.Select(static value => (value.Name, value.GetType()));
        var calls = plan.Calls.Select(static call => (call.Name, call.GetType()));
        foreach (var (name, generic) in values.Concat(calls))
        {
            format.Append($"\n{component}.{name}");
            foreach (var type in generic.GenericTypeArguments[1..]) // The first one is the component.
                Add(type);
        }
    }

    void Add(Type type)
    {
        format.Append($" {type.Name}");
        if (type.IsArray)
            Add(type.GetElementType()!);
        else if (type.IsEnum)
            format.AppendJoin(',', Enum.GetValues(type).Cast<Enum>().Select(static value => $"{value}={value:D}"));
        else if (Forms.IsRecord(type))
            foreach (var field in RecordField.FieldsOf(type))
            {
                format.Append($" {field.Name}");
                Add(field.FieldType);
            }
    }

    /// <summary>Adds what a server sends about new objects, the order of their components, and a pose.</summary>
    void AddMessages(params SceneObject[] shared)
    {
        var (serverEnd, clientEnd) = LocalLine.Make();
        var server = new NetworkServer();
        server.Start();
        server.Accept(serverEnd).IsReady = true;
        foreach (var one in shared)
        {
            server.Spawn(one);
            format.AppendJoin(',', one.GetComponent<NetworkIdentity>()!.Parts.Select(static part => part.GetType().Name));
        }
        server.Write();
        var pose = new NetworkWriter();
        new TimedPose(1.0, new(2f), Quaternion.Identity, new(3f), new(4f)).Write(pose);
        format.Append(Convert.ToHexString(clientEnd.Receive())).Append(Convert.ToHexString(pose.Written));
    }
}
