using System.Numerics;

namespace Engine.Render;

/// <summary>
/// A corner of a drawing's piece: its place from the middle of the box, in units with y up, and its place in the sprite, from
/// the lower left (0) to the upper right (1).
/// </summary>
public readonly record struct Vertex(Vector2 Place, Vector2 Texture, Colour Colour);
