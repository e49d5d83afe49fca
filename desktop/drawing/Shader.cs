using Silk.NET.OpenGL;

namespace Ostrevalde.Desktop;

/// <summary>A program on the graphics card.</summary>
sealed class Shader
{
    /// <summary>The vertex part of programs that draw one triangle, which covers all.</summary>
    public const string Everywhere = """
        #version 330 core
        void main() { gl_Position = vec4(vec2(gl_VertexID & 1, gl_VertexID >> 1) * 4.0 - 1.0, 0.0, 1.0); }
        """;

    readonly GL gl;
    readonly uint id;
    readonly Dictionary<string, int> places = [];

    /// <param name="textures">Their names in the order of their units.</param>
    public Shader(GL gl, string vertex, string fragment, params ReadOnlySpan<string> textures)
    {
        this.gl = gl;
        id = gl.CreateProgram();
        Add(ShaderType.VertexShader, vertex);
        Add(ShaderType.FragmentShader, fragment);
        gl.LinkProgram(id);
        if (gl.GetProgram(id, ProgramPropertyARB.LinkStatus) == 0) throw Refused(gl.GetProgramInfoLog(id));
        gl.UseProgram(id);
        for (var unit = 0; unit < textures.Length; unit++) gl.Uniform1(Place(textures[unit]), unit);
    }

    public void Use() => gl.UseProgram(id);
    public void Set(string name, float value) => gl.Uniform1(Place(name), value);
    public void Set(string name, Vector2 value) => gl.Uniform2(Place(name), value.X, value.Y);
    public void Set(string name, Vector3 value) => gl.Uniform3(Place(name), value.X, value.Y, value.Z);

    // Row vectors in .NET are column vectors in GLSL, so nothing is transposed.
    public unsafe void Set(string name, Matrix4x4 value) => gl.UniformMatrix4(Place(name), 1, false, (float*)&value);

    static ComplaintException Refused(string reason) =>
        new($"The graphics driver can't draw the game. A newer one may help. It says: {reason}");

    int Place(string name) =>
        places.TryGetValue(name, out var place) ? place : places[name] = gl.GetUniformLocation(id, name);

    void Add(ShaderType type, string source)
    {
        var shader = gl.CreateShader(type);
        gl.ShaderSource(shader, source);
        gl.CompileShader(shader);
        if (gl.GetShader(shader, ShaderParameterName.CompileStatus) == 0) throw Refused(gl.GetShaderInfoLog(shader));
        gl.AttachShader(id, shader);
        gl.DeleteShader(shader);
    }
}
