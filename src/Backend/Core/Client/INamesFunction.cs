namespace Nimbo;

/// <summary>A request that runs a function of the service by its name.</summary>
interface INamesFunction
{
    string FunctionName { get; }
}
