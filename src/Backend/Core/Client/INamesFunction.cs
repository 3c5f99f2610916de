namespace Nimbo;

/// <summary>A request that calls a function of the service by name.</summary>
interface INamesFunction
{
    string FunctionName { get; }
}
