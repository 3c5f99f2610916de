using System.Reflection;

namespace ZarnEngine;

/// <summary>
/// Copies arrays, lists, dictionaries, sets, queues and stacks. Elements that can't be copied, such as listeners, are left out; in an
/// array, their places stay empty.
/// </summary>
static class CollectionCopies
{
    /// <summary>Returns the function that copies this type of collection, or null for any other type.</summary>
    public static Func<ObjectCopier, object, object>? Of(Type type)
    {
        if (type.IsSZArray)
            return Make(nameof(CopyArray), type.GetElementType()!);
        if (type.IsArray)
            return CopyPlan.IsPlainValue(type.GetElementType()!) ? static (_, from) => ((Array)from).Clone() : null;
        if (!type.IsGenericType)
            return null;
        var definition = type.GetGenericTypeDefinition();
        string? method;
        if (definition == typeof(List<>))
            method = nameof(CopyList);
        else if (definition == typeof(Dictionary<,>))
            method = nameof(CopyDictionary);
        else if (definition == typeof(HashSet<>))
            method = nameof(CopySet);
        else if (definition == typeof(Queue<>))
            method = nameof(CopyQueue);
        else if (definition == typeof(Stack<>))
            method = nameof(CopyStack);
        else
            method = null;
        return method is null ? null : Make(method, type.GetGenericArguments());
    }

    static Func<ObjectCopier, object, object> Make(string method, params Type[] arguments) =>
        typeof(CollectionCopies)
            .GetMethod(method, BindingFlags.Static | BindingFlags.NonPublic)!
            .MakeGenericMethod(arguments)
            .CreateDelegate<Func<ObjectCopier, object, object>>();

    static object CopyArray<T>(ObjectCopier copier, object original)
    {
        var from = (T[])original;
        if (CopyPlan.IsPlainValue(typeof(T)))
            return from.Clone();
        var to = new T[from.Length];
        copier.Add(original, to);
        for (var i = 0; i < from.Length; i++)
            if (copier.TryCopy(from[i], out var copy))
                to[i] = (T)copy!;
        return to;
    }

    static object CopyList<T>(ObjectCopier copier, object original)
    {
        var from = (List<T>)original;
        if (CopyPlan.IsPlainValue(typeof(T)))
            return new List<T>(from);
        var to = new List<T>(from.Count);
        copier.Add(original, to);
        foreach (var one in from)
            if (copier.TryCopy(one, out var copy))
                to.Add((T)copy!);
        return to;
    }

    static object CopyDictionary<TKey, TValue>(ObjectCopier copier, object original)
        where TKey : notnull
    {
        var from = (Dictionary<TKey, TValue>)original;
        var to = new Dictionary<TKey, TValue>(from.Count, from.Comparer);
        copier.Add(original, to);
        foreach (var (key, value) in from)
            if (copier.TryCopy(key, out var keyCopy) && copier.TryCopy(value, out var copy))
                to.Add((TKey)keyCopy!, (TValue)copy!);
        return to;
    }

    static object CopySet<T>(ObjectCopier copier, object original)
    {
        var from = (HashSet<T>)original;
        var to = new HashSet<T>(from.Count, from.Comparer);
        copier.Add(original, to);
        foreach (var one in from)
            if (copier.TryCopy(one, out var copy))
                to.Add((T)copy!);
        return to;
    }

    static object CopyQueue<T>(ObjectCopier copier, object original)
    {
        var to = new Queue<T>();
        copier.Add(original, to);
        foreach (var one in (Queue<T>)original)
            if (copier.TryCopy(one, out var copy))
                to.Enqueue((T)copy!);
        return to;
    }

    static object CopyStack<T>(ObjectCopier copier, object original)
    {
        var to = new Stack<T>();
        copier.Add(original, to);
        foreach (var one in ((Stack<T>)original).Reverse())
            if (copier.TryCopy(one, out var copy))
                to.Push((T)copy!);
        return to;
    }
}
