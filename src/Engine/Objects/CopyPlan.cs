using System.Collections.Concurrent;
using System.Reflection;

namespace ZarnEngine;

/// <summary>How values of one type are copied; determined once per type.</summary>
sealed class CopyPlan
{
    const BindingFlags OwnFields = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly ConcurrentDictionary<Type, CopyPlan> Known = new();
    static readonly ConcurrentDictionary<Assembly, bool> HostedAssemblies = new();

    readonly Lazy<FieldInfo[]> fields;

    CopyPlan(Type type)
    {
        fields = new(() => FieldsOf(type));
        (Kind, Collection) = KindOf(type);
    }

    public static CopyPlan Of(Type type) => Known.GetOrAdd(type, static t => new(t));

    public CopyKind Kind { get; }
    public Func<ObjectCopier, object, object>? Collection { get; }

    /// <summary>The fields that a copy takes over, including those of base classes.</summary>
    public FieldInfo[] Fields => fields.Value;

    static (CopyKind, Func<ObjectCopier, object, object>?) KindOf(Type type)
    {
        if (
            type == typeof(string)
            || IsPlainValue(type)
            || typeof(MemberInfo).IsAssignableFrom(type)
            || type == typeof(Uri)
            || type == typeof(Version)
        )
            return (CopyKind.Shared, null);
        if (typeof(EngineObject).IsAssignableFrom(type))
            return (CopyKind.EngineObject, null);
        if (CollectionCopies.Of(type) is { } collection)
            return (CopyKind.Collection, collection);
        if (type.IsValueType)
            return (CopyKind.Record, null);
        if (typeof(Delegate).IsAssignableFrom(type))
            return (CopyKind.Function, null);
        var isRecord =
            IsHosted(type.Assembly)
            && !typeof(IDisposable).IsAssignableFrom(type)
            && !type.IsDefined(typeof(RuntimeAttribute), inherit: true);
        return (isRecord ? CopyKind.Record : CopyKind.Skipped, null);
    }

    /// <summary>Whether the type holds no references, so an assignment copies it completely.</summary>
    public static bool IsPlainValue(Type type) =>
        type.IsPrimitive
        || type.IsEnum
        || type.IsPointer
        || type.IsValueType && Array.TrueForAll(type.GetFields(OwnFields), static f => IsPlainValue(f.FieldType));

    /// <summary>
    /// Whether the assembly is this engine or was written for it. Objects of other libraries may hold anything, and aren't copied field by
    /// field.
    /// </summary>
    static bool IsHosted(Assembly assembly) => HostedAssemblies.GetOrAdd(assembly, static a =>
        {
            var engine = typeof(CopyPlan).Assembly;
            return a == engine || Array.Exists(a.GetReferencedAssemblies(), n => n.Name == engine.GetName().Name);
        });

    static FieldInfo[] FieldsOf(Type type)
    {
        var found = new List<FieldInfo>();
        for (var t = type; t is not null && t != typeof(object); t = t.BaseType)
            foreach (var field in t.GetFields(OwnFields))
                if (FieldAttributes.Find<RuntimeAttribute>(field) is null && t.GetEvent(field.Name, OwnFields) is null)
                    found.Add(field);
        return [.. found];
    }
}
