using System.Globalization;

namespace ZarnEngine;

/// <summary>A condition such as "speedKmh &gt; 50" or "scene = Garage".</summary>
sealed record ScriptCondition(string Name, string Operator, string Value)
{
    /// <summary>
    /// Difference, relative to the wanted value, up to which two values count as equal. This allows for the rounding errors of floats.
    /// </summary>
    const double Tolerance = 1e-5;

    public static ScriptCondition Read(ScriptArguments arguments)
    {
        var condition = new ScriptCondition(arguments.Text("the name"), arguments.Text("the comparison"), arguments.Text("the value"));
        if (condition.Operator is not ("=" or "==" or "!=" or "<" or "<=" or ">" or ">="))
            throw new ScriptFailure($"\"{condition.Operator}\" isn't a comparison: = != < <= > >=");
        if (condition.Name != "scene")
            _ = condition.Number;
        else if (condition.Operator is not ("=" or "==" or "!="))
            throw new ScriptFailure("a scene's name can only be compared with = or !=");
        return condition;
    }

    double Number =>
        double.TryParse(Value, NumberStyles.Float, CultureInfo.InvariantCulture, out var number)
            ? number
            : throw new ScriptFailure($"\"{Value}\" isn't a number");

    public bool Holds(Game game)
    {
        if (Name == "scene")
            return game.Scenes.Active.Name == Value == Operator is not "!=";
        if (!game.NamedValues.TryRead(Name, out var current))
            return false;
        var wanted = Number;
        var isEqual = Math.Abs(current - wanted) <= Tolerance * Math.Max(1, Math.Abs(wanted));
        return Operator switch
        {
            "=" or "==" => isEqual,
            "!=" => !isEqual,
            "<" => current < wanted && !isEqual,
            "<=" => current < wanted || isEqual,
            ">" => current > wanted && !isEqual,
            _ => current > wanted || isEqual,
        };
    }

    public string Describe(Game game)
    {
        if (Name == "scene")
            return $"the scene is \"{game.Scenes.Active.Name}\", not {Operator} {Value}";
        if (game.NamedValues.TryRead(Name, out var current))
            return string.Create(CultureInfo.InvariantCulture, $"{Name} is {current}, not {Operator} {Value}");
        return $"there is no value \"{Name}\", only {string.Join(", ", game.NamedValues.Names)}";
    }
}
