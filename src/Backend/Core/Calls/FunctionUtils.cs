namespace Nimbo;

/// <summary>Parses the responses of cloud functions.</summary>
public static class FunctionUtils
{
    /// <summary>Returns null if the response is a success. Throws if it can't be parsed.</summary>
    public static NimboError? GetNimboError(ExecuteFunctionResult response)
    {
        if (response.Error is { } failure)
            return NimboError.FromTemplate(failure);
        if (response.FunctionResult is not { } compressed)
            return null;
        return JsonPlugin.FromJsonDecompress<BaseErrorResult>(compressed).Error is { } error && error.Exist() ? error : null;
    }

    /// <summary>Throws if the result is missing or isn't compressed. Only <see cref="FunctionEmptyResult"/> needs no result.</summary>
    public static T GetResult<T>(ExecuteFunctionResult response)
    {
        if (response.FunctionResult is { } compressed)
            return JsonPlugin.FromAnswer<T>(Compressor.Decompress(compressed));
        if (typeof(T) == typeof(FunctionEmptyResult))
            return (T)(object)new FunctionEmptyResult();
        throw new FormatException("The cloud function returned no result.");
    }
}
