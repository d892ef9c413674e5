using System.Numerics;
using Raylib_cs;

namespace Engine.Render;

/// <summary>A net of rectangles over the whole window.</summary>
sealed class Net
{
    readonly Mesh mesh;

    public Net(int across, int along)
    {
        mesh = new((across + 1) * (along + 1), across * along * 2);
        mesh.AllocVertices();
        mesh.AllocIndices();
        var points = mesh.VerticesAs<Vector3>();
        var order = mesh.IndicesAs<ushort>();
        for (int j = 0, i = 0; j <= along; j++)
            for (int k = 0; k <= across; k++) points[i++] = new(k * 2f / across - 1, j * 2f / along - 1, 0);
        for (int j = 0, i = 0; j < along; j++)
            for (int k = 0; k < across; k++)
            {
                int a = j * (across + 1) + k, b = a + across + 1;
                foreach (int corner in (ReadOnlySpan<int>)[a, a + 1, b + 1, a, b + 1, b]) order[i++] = (ushort)corner;
            }
        Raylib.UploadMesh(ref mesh, false);
    }

    public unsafe void Draw()
    {
        Rlgl.EnableVertexArray(mesh.VaoId);
        Rlgl.DrawVertexArrayElements(0, mesh.TriangleCount * 3, null);
        Rlgl.DisableVertexArray();
        WorldPicture.Calls++;
    }
}
