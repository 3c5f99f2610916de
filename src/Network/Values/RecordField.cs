using System.Reflection;

namespace ZarnNetwork;

/// <summary>Reads and writes one field of a record.</summary>
abstract class RecordField(FieldInfo field)
{
    protected FieldInfo Field { get; } = field;

    public static IEnumerable<FieldInfo> FieldsOf(Type record) =>
        record.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic).OrderBy(static field => field.MetadataToken);

    public static RecordField[] Of(Type record) =>
        [
            .. FieldsOf(record)
                .Select(field => (RecordField)Activator.CreateInstance(typeof(Typed<>).MakeGenericType(field.FieldType), field)!),
        ];

    public abstract void Write(NetworkWriter writer, object record);
    public abstract void Read(NetworkReader reader, object record);

    sealed class Typed<T>(FieldInfo field) : RecordField(field)
    {
        readonly Func<NetworkReader, T> read = Limited.Reader<T>(field, isFromClient: false);

        public override void Write(NetworkWriter writer, object record) => Form<T>.Write(writer, (T)Field.GetValue(record)!);

        public override void Read(NetworkReader reader, object record) => Field.SetValue(record, read(reader));
    }
}
