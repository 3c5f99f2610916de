namespace Nimbo;

/// <summary>Response of a cloud function: either an error or a body.</summary>
sealed record FunctionResponse<T>(NimboError? Error, T? Body) : IFunctionResponse;

interface IFunctionResponse
{
    NimboError? Error { get; }
}
