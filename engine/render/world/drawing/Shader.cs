using System.Numerics;
using System.Text;
using Raylib_cs;

namespace Engine.Render;

/// <summary>
/// A pair of shaders from content/shaders. All begin with common.glsl, so light and mist are the same for everything.
/// </summary>
sealed unsafe class Shader
{
    const int VertexShader = 0x8B31, FragmentShader = 0x8B30;          // as OpenGL numbers them

    readonly uint id;                                 // 0 draws nothing
    readonly Dictionary<string, int> places = [];

    public Shader(string folder, string vertex, string fragment, string defines = "")
    {
        uint first = Compile(vertex, VertexShader), second = Compile(fragment, FragmentShader);
        if (first != 0 && second != 0) id = Rlgl.LoadShaderProgram(first, second);
        if (id != 0) return;
        App.Screen.Misunderstood ??= fragment;
        App.Log.WarnOnce($"The shaders {vertex} and {fragment} do not work: what they draw is missing.");

        uint Compile(string file, int kind)
        {
            try
            {
                string source = "#version 330\n" + defines + File.ReadAllText(Path.Combine(folder, "common.glsl")) +
                    File.ReadAllText(Path.Combine(folder, file));
                fixed (byte* text = Encoding.UTF8.GetBytes(source + '\0')) return Rlgl.CompileShader((sbyte*)text, kind);
            }
            catch (IOException) { return 0; }
        }
    }

    public void Use() => Rlgl.EnableShader(id);

    public void Set(string name, float value) => Set(name, &value, ShaderUniformDataType.Float);
    public void Set(string name, int value) => Set(name, &value, ShaderUniformDataType.Int);
    public void Set(string name, Vector2 value) => Set(name, &value, ShaderUniformDataType.Vec2);
    public void Set(string name, Vector3 value) => Set(name, &value, ShaderUniformDataType.Vec3);
    public void Set(string name, Vector4 value) => Set(name, &value, ShaderUniformDataType.Vec4);

    public void Set(string name, ReadOnlySpan<Vector4> values)
    {
        fixed (Vector4* v = values) Set(name, v, ShaderUniformDataType.Vec4, values.Length);
    }

    public void Set(string name, ReadOnlySpan<float> values)
    {
        fixed (float* v = values) Set(name, v, ShaderUniformDataType.Float, values.Length);
    }

    public void Set(string name, Matrix4x4 value)
    {
        Use();
        Rlgl.SetUniformMatrix(Place(name), Matrix4x4.Transpose(value));     // raylib keeps them the other way round
    }

    /// <summary>The texture lies in a slot of the graphics card from now on.</summary>
    public void Set(string name, int slot, uint texture)
    {
        Set(name, slot);
        Rlgl.ActiveTextureSlot(slot);
        Rlgl.EnableTexture(texture);
    }

    void Set(string name, void* value, ShaderUniformDataType type, int count = 1)
    {
        Use();
        Rlgl.SetUniform(Place(name), value, (int)type, count);
    }

    int Place(string name)
    {
        if (places.TryGetValue(name, out int place)) return place;
        return places[name] = Raylib.GetShaderLocation(new Raylib_cs.Shader { Id = id }, name);
    }
}
