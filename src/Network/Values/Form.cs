using System.Numerics;

namespace ZarnNetwork;

/// <summary>Serializes values of one type. Records are sent field by field, in the order of declaration.</summary>
static class Form<T>
{
    public static readonly Action<NetworkWriter, T> Write;
    public static readonly Func<NetworkReader, T> Read;

    static Form() => (Write, Read) = ((Action<NetworkWriter, T>, Func<NetworkReader, T>))Forms.Find(typeof(T));
}

static class Forms
{
    static readonly Dictionary<Type, object> Plain = new();

    static Forms()
    {
        Add((w, v) => w.Write(v), r => r.ReadByte());
        Add((w, v) => w.Write(v), r => r.ReadBool());
        Add((w, v) => w.Write(v), r => FiniteOrZero(r.ReadFloat()));
        Add((w, v) => w.Write(v), r => r.ReadDouble() is var sent && double.IsFinite(sent) ? sent : 0.0);
        Add((w, v) => w.WriteCompact(v), r => r.ReadCompactInt());
        Add<uint>((w, v) => w.WriteCompact(v), r => r.ReadCompactUInt());
        Add((w, v) => w.Write(v), r => r.ReadText());
        Add((w, v) => w.Write(v), r => r.ReadGuid());
        Add((w, v) => w.Write(v), r => r.ReadTime());
        Add<Vector3>((w, v) => w.Write(v), r => new(FiniteOrZero(r.ReadFloat()), FiniteOrZero(r.ReadFloat()), FiniteOrZero(r.ReadFloat())));
        Add((w, v) => w.Write(v), r => r.ReadQuaternion());
        Add((w, v) => w.WriteCompact(IdOf(v)), r => r.ReadIdentity());
        Add((w, v) => w.WriteCompact(IdOf(v.Alive()?.GetComponent<NetworkIdentity>())), r => r.ReadIdentity()?.SceneObject);
        Add((w, v) => w.WriteCompact(IdOf(v.Alive()?.GetComponent<NetworkIdentity>())), r => r.ReadIdentity()?.Transform);
    }

    /// <summary>Replaces NaN and infinity, which would spread through all calculations.</summary>
    static float FiniteOrZero(float sent) => float.IsFinite(sent) ? sent : 0f;

    static void Add<T>(Action<NetworkWriter, T> write, Func<NetworkReader, T> read) => Plain[typeof(T)] = (write, read);

    static ulong IdOf(NetworkIdentity? identity) => identity ? identity.NetId : 0;

    public static bool IsRecord(Type type) => type is { IsValueType: true, IsEnum: false } && !Plain.ContainsKey(type);

    public static object Find(Type type)
    {
        if (Plain.TryGetValue(type, out var plain))
            return plain;
        string maker;
        if (type.IsEnum)
            maker = nameof(OfEnum);
        else if (type.IsArray)
            maker = nameof(OfArray);
        else if (type.IsValueType)
            maker = nameof(OfRecord);
        else
            throw new NotSupportedException($"{type} can't be sent.");
        var method = typeof(Forms).GetMethod(maker, System.Reflection.BindingFlags.NonPublic | System.Reflection.BindingFlags.Static)!;
        return method.MakeGenericMethod(type.IsArray ? type.GetElementType()! : type).Invoke(null, null)!;
    }

    static (Action<NetworkWriter, T>, Func<NetworkReader, T>) OfEnum<T>()
        where T : struct, Enum =>
        (static (w, v) => w.WriteCompact(Convert.ToUInt64(v, null)), static r => (T)Enum.ToObject(typeof(T), r.ReadCompact()));

    /// <summary>Distinguishes null from an empty array.</summary>
    static (Action<NetworkWriter, T[]?>, Func<NetworkReader, T[]?>) OfArray<T>() =>
        (
            static (w, values) =>
            {
                w.WriteCompact(values is null ? 0 : (ulong)values.Length + 1);
                foreach (var value in values ?? [])
                    Form<T>.Write(w, value);
            },
            static r =>
            {
                var count = r.ReadCompact();
                if (count == 0)
                    return null;
                // Each value takes at least one byte.
                if (count - 1 > (ulong)r.Left)
                    throw new BadDataException($"{count - 1} values were announced, but only {r.Left} bytes are left.");
                var values = new T[count - 1];
                for (var i = 0; i < values.Length; i++)
                    values[i] = Form<T>.Read(r);
                return values;
            }
        );

    static (Action<NetworkWriter, T>, Func<NetworkReader, T>) OfRecord<T>()
        where T : struct
    {
        var fields = RecordField.Of(typeof(T));
        return (
            (w, value) =>
            {
                object boxed = value;
                foreach (var field in fields)
                    field.Write(w, boxed);
            },
            r =>
            {
                object boxed = default(T);
                foreach (var field in fields)
                    field.Read(r, boxed);
                return (T)boxed;
            }
        );
    }
}
