namespace Nimbo;

// Request and result bodies that many cloud functions share.

public class FunctionBaseRequest
{
    /// <summary>Player that the call is about. Null means the signed-in player.</summary>
    public string? ProfileID;
}

public sealed class FunctionIDRequest : FunctionBaseRequest
{
    public string ID = "";
}

public sealed class FunctionKeyRequest : FunctionBaseRequest
{
    public string Key = "";
}

public sealed class FunctionKeysRequest : FunctionBaseRequest
{
    public string[] Keys = [];
}

public sealed class FunctionKeyPairRequest : FunctionBaseRequest
{
    public string Key = "";
    public string Value = "";
}

public sealed class FunctionDictionaryRequest : FunctionBaseRequest
{
    public Dictionary<string, string> Dictionary = [];
}

public sealed class FunctionUpdateCustomDataRequest : FunctionBaseRequest
{
    public string ClanID = "";
    public Dictionary<string, string> UpdateRequest = [];
}

/// <summary>Base class of the requests about one player that callers pass to a module.</summary>
public class NimboBaseRequest
{
    public string ProfileID = "";
}

public class ExecuteResult<T>
{
    public NimboError? Error;
    public T? Result;
}

/// <summary>Any response, parsed only for its error.</summary>
public sealed class BaseErrorResult
{
    public NimboError? Error;
}

public sealed class DataInfo
{
    public Dictionary<string, string> Data = [];
}

public sealed class FunctionCustomDataResult
{
    public string ClanID = "";
    public Dictionary<string, string> CustomData = [];
}

public sealed class FunctionBoolResult
{
    public bool Value;
}

public sealed class FunctionIntResult
{
    public int Value;
}

/// <summary>For functions that return only success or failure.</summary>
public sealed class FunctionEmptyResult;

public sealed class IDListContainer
{
    public List<string> IDs = [];
}
