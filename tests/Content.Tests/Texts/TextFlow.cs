using System.Reflection;

namespace ContentTests;

/// <summary>
/// Finds all texts that may reach the screen, by following them through the compiled code: variables, fields, calls, lists, and lambdas.
/// Because it ignores conditions, it may find too many, but doesn't miss a text that is only shown in a rare case.
/// </summary>
sealed class TextFlow
{
    const BindingFlags AllMembers =
        BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static | BindingFlags.DeclaredOnly;
    const int MaxDepth = 4;

    readonly HashSet<Assembly> assemblies;
    readonly Dictionary<Place, HashSet<Place>> sources = [];

    public TextFlow(IEnumerable<Assembly> assemblies)
    {
        this.assemblies = [.. assemblies];
        foreach (var type in this.assemblies.SelectMany(static one => one.GetTypes()))
        foreach (var method in (MethodBase[])[.. type.GetMethods(AllMembers), .. type.GetConstructors(AllMembers)])
            if (method.GetMethodBody() is { } body)
                new MethodReader(this, method, body).Read();
    }

    /// <summary>Whether the member belongs to the code that is followed.</summary>
    public bool Follows(MemberInfo member) =>
        assemblies.Contains(member.Module.Assembly)
        && member.DeclaringType?.Name.StartsWith("<PrivateImplementationDetails>", StringComparison.Ordinal) != true;

    public void Add(IEnumerable<Place> from, Place into)
    {
        if (!sources.TryGetValue(into, out var known))
            sources[into] = known = [];
        known.UnionWith(from);
    }

    /// <summary>Returns the texts that can be passed to a method's parameter.</summary>
    public IEnumerable<string> Into(MethodBase method, int parameter)
    {
        var seen = new HashSet<Place>();
        var open = new Stack<Place>([MethodReader.ParameterOf(method, parameter)]);
        while (open.TryPop(out var place))
        {
            if (!seen.Add(place))
                continue;
            if (place is Place.Literal literal)
                yield return literal.Text;
            foreach (var source in sources.GetValueOrDefault(place, []))
                open.Push(source);
            if (place is Place.Item { Depth: < MaxDepth } item)
                foreach (var tuple in sources.GetValueOrDefault(item.Tuple, []))
                    open.Push(item with { Tuple = tuple });
        }
    }
}
