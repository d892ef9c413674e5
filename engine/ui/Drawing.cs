using System.Numerics;
using System.Runtime.InteropServices;
using Engine.Render;

namespace Engine.Ui;

/// <summary>An image that code puts together from pieces with four corners each, such as a chart.</summary>
public abstract class Drawing : Image
{
    readonly List<Vertex> vertices = [];
    (Vector2 Size, Colour? Tint)? drawnFor;

    /// <summary>All pieces, four corners each.</summary>
    public IReadOnlyList<Vertex> Vertices => Fresh();

    /// <summary>Something that the pieces depend on has changed. A new size or tint is noticed without.</summary>
    public void Redraw() => drawnFor = null;

    protected abstract void Fill(List<Vertex> vertices);

    List<Vertex> Fresh()
    {
        if (drawnFor == (Box.Size, Tint)) return vertices;
        drawnFor = (Box.Size, Tint);
        vertices.Clear();
        Fill(vertices);
        return vertices;
    }

    internal override void Draw(Interface ui, Rect place) => ui.Pictures.Pieces(picture, place, CollectionsMarshal.AsSpan(Fresh()));
}
