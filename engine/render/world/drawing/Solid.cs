using System.Numerics;
using Raylib_cs;

namespace Engine.Render;

/// <summary>A mesh on the graphics card, drawn in any number of copies with one call.</summary>
sealed unsafe class Solid : IDisposable
{
    const int Most = 512;                             // copies in one call
    const uint First = 10;                            // attribute of the copy's matrix, the same in every shader

    readonly Mesh mesh;
    readonly uint copies;

    public int Triangles => mesh.TriangleCount;

    public Solid(Mesh mesh)
    {
        this.mesh = mesh;
        Rlgl.EnableVertexArray(mesh.VaoId);
        copies = Rlgl.LoadVertexBuffer(null, Most * sizeof(Matrix4x4), true);
        for (uint i = 0; i < 4; i++)
        {
            Rlgl.SetVertexAttribute(First + i, 4, Rlgl.FLOAT, false, sizeof(Matrix4x4), (int)i * sizeof(Vector4));
            Rlgl.SetVertexAttributeDivisor(First + i, 1);
            Rlgl.EnableVertexAttribute(First + i);
        }
        Rlgl.DisableVertexArray();
    }

    /// <summary>The fourth column of each matrix holds the colour of the copy: see <see cref="Placed.Copy"/>.</summary>
    public void Draw(ReadOnlySpan<Matrix4x4> at)
    {
        Rlgl.EnableVertexArray(mesh.VaoId);
        for (; at.Length > 0; at = at[Math.Min(at.Length, Most)..])
        {
            int count = Math.Min(at.Length, Most);
            fixed (Matrix4x4* data = at) Rlgl.UpdateVertexBuffer(copies, data, count * sizeof(Matrix4x4), 0);
            Rlgl.DrawVertexArrayElementsInstanced(0, mesh.TriangleCount * 3, null, count);
            WorldPicture.Calls++;
        }
        Rlgl.DisableVertexArray();
    }

    public void Dispose()
    {
        Rlgl.UnloadVertexBuffer(copies);
        Raylib.UnloadMesh(mesh);
    }
}
