using System.Numerics;
using System.Text;
using Raylib_cs;

namespace ZarnWindow;

/// <summary>A vertex and a fragment shader from this assembly's resources, compiled with some switches defined.</summary>
sealed unsafe class ShaderProgram
{
    /// <summary>Program in use. Cached, because setting it again would make the driver check everything.</summary>
    static uint used;

    readonly Dictionary<string, int> locations = [];

    public ShaderProgram(string name, string[] switches)
        : this(name, name, switches) { }

    public ShaderProgram(string vertexFile, string fragmentFile, string[] switches)
    {
        Id = Compile(
            Source(switches, "daylight.glsl", vertexFile + ".vert"),
            Source(switches, "daylight.glsl", "common.frag", fragmentFile + ".frag")
        );
        if (Id == 0 || Id == Rlgl.GetShaderIdDefault())
            throw new InvalidOperationException(
                $"The shader \"{fragmentFile}\" ({string.Join(", ", switches)}) doesn't compile on this graphics card."
            );
    }

    public uint Id { get; }

    public void Use()
    {
        if (used == Id)
            return;
        Rlgl.EnableShader(used = Id);
    }

    /// <summary>Unbinds the program in use, so that other code can bind its own.</summary>
    public static void Leave()
    {
        Rlgl.DisableShader();
        used = 0;
    }

    // These methods set values of the program in use.

    public void Set(string name, in Matrix4x4 value) => Rlgl.SetUniformMatrix(Location(name), Matrix4x4.Transpose(value));

    public void Set(string name, int value) => Rlgl.SetUniform(Location(name), &value, (int)ShaderUniformDataType.Int, 1);

    public void Set(string name, float value) => Rlgl.SetUniform(Location(name), &value, (int)ShaderUniformDataType.Float, 1);

    public void Set(string name, Vector2 value) => Rlgl.SetUniform(Location(name), &value, (int)ShaderUniformDataType.Vec2, 1);

    public void Set(string name, Vector3 value) => Rlgl.SetUniform(Location(name), &value, (int)ShaderUniformDataType.Vec3, 1);

    public void Set(string name, Vector4 value) => Rlgl.SetUniform(Location(name), &value, (int)ShaderUniformDataType.Vec4, 1);

    public void Set(string name, ReadOnlySpan<Vector4> values)
    {
        fixed (Vector4* first = values)
            Rlgl.SetUniform(Location(name), first, (int)ShaderUniformDataType.Vec4, values.Length);
    }

    /// <summary>Returns −1 if this variant doesn't use the value. OpenGL ignores anything that is set there.</summary>
    int Location(string name)
    {
        if (locations.TryGetValue(name, out var location))
            return location;
        fixed (byte* text = Encoding.ASCII.GetBytes(name + '\0'))
            location = Rlgl.GetLocationUniform(Id, (sbyte*)text);
        return locations[name] = location;
    }

    static string Source(string[] switches, params ReadOnlySpan<string> files)
    {
        var source = new StringBuilder("#version 330\n");
        foreach (var one in switches)
            source.Append("#define ").Append(one).Append('\n');
        foreach (var file in files)
        {
            using var stream = typeof(ShaderProgram).Assembly.GetManifestResourceStream(file)
                ?? throw new FileNotFoundException($"No shader file \"{file}\".");
            using var reader = new StreamReader(stream);
            source.Append(reader.ReadToEnd());
        }
        return source.Append('\0').ToString();
    }

    static uint Compile(string vertex, string fragment)
    {
        fixed (
            byte* v = Encoding.ASCII.GetBytes(vertex),
                f = Encoding.ASCII.GetBytes(fragment)
        )
            return Rlgl.LoadShaderCode((sbyte*)v, (sbyte*)f);
    }
}
