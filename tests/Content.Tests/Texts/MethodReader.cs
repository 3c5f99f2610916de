using System.Reflection;
using System.Reflection.Emit;

namespace ContentTests;

/// <summary>
/// Reads the instructions of one method in order and keeps track of which texts may be on the evaluation stack. Each entry lists the places
/// that the value may come from.
/// </summary>
sealed class MethodReader(TextFlow flow, MethodBase method, MethodBody body)
{
    static readonly Dictionary<short, OpCode> codes = typeof(OpCodes)
        .GetFields(BindingFlags.Public | BindingFlags.Static)
        .Select(static field => (OpCode)field.GetValue(null)!)
        .ToDictionary(static code => code.Value);

    readonly byte[] code = body.GetILAsByteArray()!;
    readonly Type[]? typeArguments = method.DeclaringType is { IsGenericType: true } type ? type.GetGenericArguments() : null;
    readonly Type[]? methodArguments = method.IsGenericMethod ? method.GetGenericArguments() : null;

    /// <summary>Stacks at jump targets further down.</summary>
    readonly Dictionary<int, List<Place[]>> joining = [];
    List<Place[]> stack = [];
    int start;
    int operand;
    int next;

    public void Read()
    {
        foreach (var clause in body.ExceptionHandlingClauses)
        {
            if (clause.Flags == ExceptionHandlingClauseOptions.Filter)
                joining[clause.FilterOffset] =
                [
                    [],
                ];
            if (clause.Flags is ExceptionHandlingClauseOptions.Filter or ExceptionHandlingClauseOptions.Clause)
                joining[clause.HandlerOffset] =
                [
                    [],
                ];
        }
        var continues = true;
        while (next < code.Length)
        {
            if (!continues)
                stack = [];
            if (joining.Remove(next, out var joined))
                stack = continues ? Merge(stack, joined) : joined;
            continues = ReadInstruction();
        }
    }

    /// <summary>Returns false if the next instruction can only be reached by a jump.</summary>
    bool ReadInstruction()
    {
        start = next;
        short value = code[next++];
        if (value == 0xFE)
            value = (short)(0xFE00 | code[next++]);
        var instruction = codes[value];
        operand = next;
        next += SizeOf(instruction.OperandType);
        var name = instruction.Name!.Split('.')[0];
        switch (name)
        {
            case "ldstr":
                stack.Add([new Place.Literal(method.Module.ResolveString(Number))]);
                break;
            case "ldarg" or "ldarga":
                Push(ArgumentType(Index(instruction)), ParameterOf(method, Index(instruction)));
                break;
            case "starg":
                flow.Add(Pop(), ParameterOf(method, Index(instruction)));
                break;
            case "ldloc" or "ldloca":
                Push(body.LocalVariables[Index(instruction)].LocalType, LocalOf(Index(instruction)));
                break;
            case "stloc":
                flow.Add(Pop(), LocalOf(Index(instruction)));
                break;
            case "dup":
                stack.Add(stack[^1]);
                break;
            case "ldfld" or "ldflda" or "ldsfld" or "ldsflda":
                LoadField(isStatic: name[2] == 's');
                break;
            case "stfld" or "stsfld":
                StoreField(isStatic: name[2] == 's');
                break;
            case "newarr":
                Pop();
                stack.Add([Created]);
                break;
            case "ldelem" or "ldelema":
                Pop();
                break;
            case "stelem":
                var element = Pop();
                Pop();
                Store(element, Pop());
                break;
            case "stind" or "stobj":
                Store(Pop(), Pop());
                break;
            case "ldind" or "ldobj" or "castclass" or "isinst" or "box" or "unbox":
                break;
            case "ldftn" or "ldvirtftn":
                if (name == "ldvirtftn")
                    Pop();
                stack.Add([new Place.Function(Method)]);
                break;
            case "call" or "callvirt" or "newobj":
                Call(Method, creates: name == "newobj");
                break;
            case "ret":
                if (method is MethodInfo { ReturnType: var returned } && returned != typeof(void))
                    flow.Add(Pop(), ResultOf(method));
                break;
            case "switch":
                Pop();
                for (var i = 0; i < Number; i++)
                    Join(next + BitConverter.ToInt32(code, operand + 4 + 4 * i));
                break;
            default:
                ReadOther(instruction);
                break;
        }
        return instruction.FlowControl is not (FlowControl.Branch or FlowControl.Return or FlowControl.Throw);
    }

    /// <summary>Other instructions only calculate or jump: what they leave on the stack isn't a text.</summary>
    void ReadOther(OpCode instruction)
    {
        for (var i = CountPopped(instruction.StackBehaviourPop); i > 0; i--)
            Pop();
        for (var i = CountPushed(instruction.StackBehaviourPush); i > 0; i--)
            stack.Add([]);
        if (instruction.Name!.StartsWith("leave", StringComparison.Ordinal))
            stack = [];
        if (instruction.OperandType == OperandType.InlineBrTarget)
            Join(next + Number);
        else if (instruction.OperandType == OperandType.ShortInlineBrTarget)
            Join(next + (sbyte)code[operand]);
    }

    void LoadField(bool isStatic)
    {
        var owner = isStatic ? [] : Pop();
        var field = method.Module.ResolveField(Number, typeArguments, methodArguments)!;
        if (flow.Follows(field))
            Push(field.FieldType, FieldOf(field));
        else
            Push(field.FieldType, [.. owner.Select(one => new Place.Item(one, field.Name))]);
    }

    void StoreField(bool isStatic)
    {
        var value = Pop();
        var owner = isStatic ? [] : Pop();
        var field = method.Module.ResolveField(Number, typeArguments, methodArguments)!;
        if (flow.Follows(field))
            flow.Add(value, FieldOf(field));
        else
            Store(value, owner.Select(one => new Place.Item(one, field.Name)));
    }

    void Call(MethodBase called, bool creates)
    {
        var arguments = new Place[called.GetParameters().Length + (called.IsStatic || creates ? 0 : 1)][];
        for (var i = arguments.Length - 1; i >= 0; i--)
            arguments[i] = Pop();
        var returned = creates ? called.DeclaringType! : (called as MethodInfo)?.ReturnType ?? typeof(void);
        if (flow.Follows(called))
        {
            for (var i = 0; i < arguments.Length; i++)
                flow.Add(arguments[i], ParameterOf(called, creates ? i + 1 : i));
            if (returned != typeof(void))
                Push(returned, creates ? [] : [ResultOf(called)]);
        }
        else if (called.IsConstructor && called.DeclaringType!.Name.StartsWith("ValueTuple", StringComparison.Ordinal))
            CreateTuple(arguments, creates);
        else
            CallLibrary(called, arguments, returned, creates);
    }

    void CreateTuple(Place[][] arguments, bool creates)
    {
        var items = creates ? arguments : arguments[1..];
        Place[] tuples = creates ? [Created] : arguments[0];
        for (var i = 0; i < items.Length; i++)
            Store(items[i], tuples.Select(one => new Place.Item(one, $"Item{i + 1}")));
        if (creates)
            stack.Add(tuples);
    }

    /// <summary>
    /// Library code isn't followed. Instead, assume that a library method may store each argument, return it, and pass it to any function
    /// that it's given.
    /// </summary>
    void CallLibrary(MethodBase called, Place[][] arguments, Type returned, bool creates)
    {
        // A text put together from others is a new one.
        var combines = called.DeclaringType == typeof(string) || called.DeclaringType!.Name.Contains("InterpolatedStringHandler");
        Place[] given = combines ? [] : [.. arguments.SelectMany(static one => one).Distinct()];
        if (!creates)
        {
            foreach (var function in given.OfType<Place.Function>())
                for (var i = 0; i < function.Method.GetParameters().Length; i++)
                    flow.Add(given.Except([function]), ParameterOf(function.Method, function.Method.IsStatic ? i : i + 1));
            if (!called.IsStatic)
                Store(arguments[1..].SelectMany(static one => one), arguments[0]);
        }
        if (returned == typeof(void))
            return;
        if (creates)
        {
            flow.Add(given, Created);
            stack.Add([Created, .. given.OfType<Place.Function>()]);
        }
        else
            Push(returned, [.. given.Select(static one => one is Place.Function function ? ResultOf(function.Method) : one)]);
    }

    void Store(IEnumerable<Place> value, IEnumerable<Place> places)
    {
        foreach (var place in places)
            if (place is not Place.Literal)
                flow.Add(value, place);
    }

    void Push(Type type, params Place[] places) => stack.Add(CanHoldText(type) ? places : []);

    Place[] Pop()
    {
        var top = stack[^1];
        stack.RemoveAt(stack.Count - 1);
        return top;
    }

    /// <summary>Backward jumps add nothing: the compiler leaves the stack empty there.</summary>
    void Join(int target)
    {
        if (target > start)
            joining[target] = joining.TryGetValue(target, out var others) ? Merge(others, stack) : [.. stack];
    }

    static List<Place[]> Merge(List<Place[]> one, List<Place[]> other) => [.. one.Zip(other, static (a, b) => a.Union(b).ToArray())];

    static bool CanHoldText(Type type) =>
        type == typeof(string)
        || type.IsGenericParameter
        || (type.HasElementType ? CanHoldText(type.GetElementType()!) : type.GetGenericArguments().Any(CanHoldText));

    int Number => BitConverter.ToInt32(code, operand);
    MethodBase Method => method.Module.ResolveMethod(Number, typeArguments, methodArguments)!;
    Place Created => new Place.Container(method.Module, method.MetadataToken, start);

    Place LocalOf(int index) => new Place.Local(method.Module, method.MetadataToken, index);

    static Place FieldOf(FieldInfo field) => new Place.Field(field.Module, field.MetadataToken);

    static Place ResultOf(MethodBase called) => new Place.Result(called.Module, TokenOf(called));

    /// <param name="index">Index of the parameter. In an instance method, 0 is the object itself.</param>
    public static Place ParameterOf(MethodBase called, int index) => new Place.Parameter(called.Module, TokenOf(called), index);

    /// <summary>An override counts as the method that it overrides.</summary>
    static int TokenOf(MethodBase called) =>
        called is MethodInfo { IsVirtual: true, IsGenericMethod: false } info && info.GetBaseDefinition().Module == called.Module
            ? info.GetBaseDefinition().MetadataToken
            : called.MetadataToken;

    Type ArgumentType(int index)
    {
        if (!method.IsStatic && index-- == 0)
            return method.DeclaringType!;
        return method.GetParameters()[index].ParameterType;
    }

    int Index(OpCode instruction) =>
        instruction.OperandType switch
        {
            OperandType.ShortInlineVar => code[operand],
            OperandType.InlineVar => BitConverter.ToInt16(code, operand),
            _ => instruction.Name![^1] - '0',
        };

    int SizeOf(OperandType type) =>
        type switch
        {
            OperandType.InlineNone => 0,
            OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
            OperandType.InlineVar => 2,
            OperandType.InlineI8 or OperandType.InlineR => 8,
            OperandType.InlineSwitch => 4 + 4 * Number,
            _ => 4,
        };

    static int CountPopped(StackBehaviour behavior) =>
        behavior switch
        {
            StackBehaviour.Pop0 => 0,
            StackBehaviour.Pop1 or StackBehaviour.Popi or StackBehaviour.Popref => 1,
            StackBehaviour.Popi_popi_popi or StackBehaviour.Popref_popi_popi => 3,
            _ => 2,
        };

    static int CountPushed(StackBehaviour behavior) =>
        behavior switch
        {
            StackBehaviour.Push0 => 0,
            StackBehaviour.Push1_push1 => 2,
            _ => 1,
        };
}
