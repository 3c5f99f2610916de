using System.Reflection;

namespace ZarnServices;

/// <summary>Finds functions by name.</summary>
sealed class FunctionTable(Type mark)
{
    public static readonly FunctionTable CloudFunctions = new(typeof(CloudFunctionsAttribute));
    public static readonly FunctionTable ClientCalls = new(typeof(ClientCallsAttribute));

    readonly Dictionary<string, ServiceFunction> functions = typeof(FunctionTable)
        .Assembly.GetTypes()
        .Where(type => type.IsDefined(mark))
        .SelectMany(type => type.GetMethods(BindingFlags.Public | BindingFlags.Static | BindingFlags.DeclaredOnly))
        .ToDictionary(method => method.Name, method => new ServiceFunction(method));

    public IEnumerable<string> Names => functions.Keys;
    public IReadOnlyDictionary<string, ServiceFunction> All => functions;

    public ServiceFunction? Find(string name) => functions.GetValueOrDefault(name);
}
