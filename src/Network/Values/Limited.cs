using System.Numerics;
using System.Reflection;

namespace ZarnNetwork;

/// <summary>Clamps received values to their declared limits, because clients can send anything.</summary>
static class Limited
{
    static readonly Type[] Numbers = [typeof(float), typeof(double), typeof(int), typeof(Vector3)];

    /// <param name="declared">Parameter, property or field that may have a <see cref="WithinAttribute"/>.</param>
    /// <param name="isFromClient">
    /// Whether clients send the value. In that case, numbers without limits cause an exception right away.
    /// </param>
    public static Func<NetworkReader, T> Reader<T>(ICustomAttributeProvider declared, bool isFromClient)
    {
        if (declared.GetCustomAttributes(typeof(WithinAttribute), false) is [WithinAttribute limits])
            return (Func<NetworkReader, T>)Limit(Form<T>.Read, limits);
        if (isFromClient && HasUnlimitedNumber(typeof(T)))
            throw new NotSupportedException($"{declared}: a client could send any number. Limit it with [Within].");
        return Form<T>.Read;
    }

    static object Limit(object reader, WithinAttribute limits)
    {
        var (min, max) = ((float)limits.Min, (float)limits.Max);
        return reader switch
        {
            Func<NetworkReader, float> read => (Func<NetworkReader, float>)(r => Math.Clamp(read(r), min, max)),
            Func<NetworkReader, double> read => (Func<NetworkReader, double>)(r => Math.Clamp(read(r), limits.Min, limits.Max)),
            Func<NetworkReader, int> read => (Func<NetworkReader, int>)(r => Math.Clamp(read(r), (int)min, (int)max)),
            Func<NetworkReader, Vector3> read => (Func<NetworkReader, Vector3>)(r => Vector3.Clamp(read(r), new(min), new(max))),
            _ => throw new NotSupportedException($"{reader} doesn't read a number, so it can't have limits."),
        };
    }

    static bool HasUnlimitedNumber(Type type) =>
        Numbers.Contains(type)
        || Forms.IsRecord(type)
            && RecordField
                .FieldsOf(type)
                .Any(static field => !field.IsDefined(typeof(WithinAttribute)) && HasUnlimitedNumber(field.FieldType));
}
