namespace Nimbo;

/// <summary>Reads the answers of cloud functions.</summary>
public static class FunctionUtils
{
    /// <summary>Null when the answer is a success. Throws when it can't be read.</summary>
    public static NimboError? GetNimboError(ExecuteFunctionResult answer)
    {
        if (answer.Error is { } failure)
            return NimboError.FromTemplate(failure);
        if (answer.FunctionResult is not { } packed)
            return null;
        return JsonPlugin.FromJsonDecompress<BaseErrorResult>(packed).Error is { } error && error.Exist() ? error : null;
    }

    /// <summary>Throws when there is no result or it isn't packed; only <see cref="FunctionEmptyResult"/> does without one.</summary>
    public static T GetResult<T>(ExecuteFunctionResult answer)
    {
        if (answer.FunctionResult is { } packed)
            return JsonPlugin.FromAnswer<T>(Compressor.Decompress(packed));
        if (typeof(T) == typeof(FunctionEmptyResult))
            return (T)(object)new FunctionEmptyResult();
        throw new FormatException("The cloud function gave no result.");
    }
}
