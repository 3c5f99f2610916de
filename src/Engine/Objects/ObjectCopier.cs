using System.Runtime.CompilerServices;

namespace ZarnEngine;

/// <summary>A deep copy in progress. Each object is copied only once, which preserves shared references.</summary>
sealed class ObjectCopier
{
    readonly Dictionary<object, object> copies = new(ReferenceEqualityComparer.Instance);

    /// <summary>Registers a copy. From now on, references to the original become references to the copy.</summary>
    public void Add(object original, object copy) => copies.Add(original, copy);

    public void CopyFields(object from, object to)
    {
        foreach (var field in CopyPlan.Of(from.GetType()).Fields)
            if (TryCopy(field.GetValue(from), out var copy))
                field.SetValue(to, copy);
    }

    /// <summary>Returns false for a value that a copy must not take over.</summary>
    public bool TryCopy(object? original, out object? copy)
    {
        copy = original;
        if (original is null)
            return true;
        var plan = CopyPlan.Of(original.GetType());
        switch (plan.Kind)
        {
            case CopyKind.Shared:
                return true;
            case CopyKind.Skipped:
                return false;
            case CopyKind.Function:
                return CapturesNothing((Delegate)original);
        }
        if (copies.TryGetValue(original, out var known))
        {
            copy = known;
            return true;
        }
        switch (plan.Kind)
        {
            case CopyKind.Collection:
                copy = plan.Collection!(this, original);
                break;
            case CopyKind.Record:
                copy = CopyRecord(original);
                break;
        }
        return true;
    }

    object CopyRecord(object original)
    {
        var type = original.GetType();
        var hasConstructor = !type.IsValueType && type.GetConstructor(Type.EmptyTypes) is not null;
        var copy = hasConstructor ? Activator.CreateInstance(type)! : RuntimeHelpers.GetUninitializedObject(type);
        if (!type.IsValueType)
            Add(original, copy);
        CopyFields(original, copy);
        return copy;
    }

    static bool CapturesNothing(Delegate function) =>
        function.HasSingleTarget
        && (function.Target is null || CopyPlan.Of(function.Target.GetType()).Fields.Length == 0 && function.Target is not EngineObject);
}
