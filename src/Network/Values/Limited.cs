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
        if (isFromClient && HasFreeNumber(typeof(T)))
            throw new NotSupportedException($"{declared}: a client could tell any number. [Within] says which are possible.");
        return Form<T>.Read;
    }

    static object Limit(object reader, WithinAttribute limits)
    {
        var (least, most) = ((float)limits.Least, (float)limits.Most);
        return reader switch
        {
            Func<NetworkReader, float> read => (Func<NetworkReader, float>)(r => Math.Clamp(read(r), least, most)),
            Func<NetworkReader, double> read => (Func<NetworkReader, double>)(r => Math.Clamp(read(r), limits.Least, limits.Most)),
            Func<NetworkReader, int> read => (Func<NetworkReader, int>)(r => Math.Clamp(read(r), (int)least, (int)most)),
            Func<NetworkReader, Vector3> read => (Func<NetworkReader, Vector3>)(r => Vector3.Clamp(read(r), new(least), new(most))),
            _ => throw new NotSupportedException($"{reader} reads no number that could have limits."),
        };
    }

    static bool HasFreeNumber(Type type) =>
        Numbers.Contains(type)
        || Forms.IsRecord(type)
            && RecordField.FieldsOf(type).Any(static field => !field.IsDefined(typeof(WithinAttribute)) && HasFreeNumber(field.FieldType));
}
