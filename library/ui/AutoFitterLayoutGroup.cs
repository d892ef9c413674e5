using System.Numerics;
using Engine.Ui;

namespace Kembrel;

/// <summary>
/// Stacks boxes from top to bottom and grows with them. Each has the height it wishes for, and its share of what is to spare; none has
/// to shrink.
/// </summary>
public sealed class AutoFitterLayoutGroup : LayoutGroup
{
    /// <summary>In this order, whatever else lies on the node.</summary>
    public Box[]? children { get; set; }

    /// <summary>No child is wider, unless it is 0. Below 0 the group leaves everything as it is.</summary>
    public float contentWidthLimit { get; set; }
    public Vector2 innerSizeMin { get; set; }

    /// <summary>Where children lie that are narrower than the group, and all of them where it is taller.</summary>
    public Anchor childAlignment { get; set; } = new(0, 0);

    protected override void Arrange()
    {
        if (children is not { Length: > 0 } || contentWidthLimit < 0) return;
        var pad = Box.Padding;
        float preferred = 0, flexible = 0, widest = 0;
        foreach (var child in children)
        {
            preferred += Preferred(child).Y * child.Node.Scale.Y;
            flexible += Flexible(child).Y * child.Node.Scale.Y;
            widest = MathF.Max(widest, Width(child));
        }
        float surplus = MathF.Max(0, MathF.Max(innerSizeMin.Y, Box.Size.Y) - pad.Down - preferred);
        float growth = flexible > 0 ? surplus / flexible : 0, used = preferred + growth * flexible;
        var size = Vector2.Max(innerSizeMin, new(widest + pad.Across, used + pad.Down));
        Box.Size = size;

        float top = pad.Top + (size.Y - pad.Down - used) * childAlignment.Y;
        foreach (var child in children)
        {
            var scale = child.Node.Scale;
            float width = Width(child), height = Preferred(child).Y + Flexible(child).Y * growth;
            if (width != child.Size.X) child.Width = width;           // else it goes on following what it shows
            if (height != child.Size.Y) child.Height = height;
            float left = pad.Left + (size.X - pad.Across - width * scale.X) * childAlignment.X;
            Put(child, new(left + width * scale.X / 2, size.Y - top - height * scale.Y / 2), size);
            top += height * scale.Y;
        }
    }

    float Width(Box child)
    {
        float share = Flexible(child).X, width = share > 0 ? share : Preferred(child).X;
        return contentWidthLimit > 0 ? MathF.Min(width, contentWidthLimit) : width;
    }

    static Vector2 Flexible(Box child) => child.Node.Get<LayoutElement>()?.Flexible ?? default;

    /// <summary>Words wish for one line, however narrow they are now.</summary>
    static Vector2 Preferred(Box child) => child.Node.Get<LayoutElement>()?.Preferred
        ?? (child.Node.Get<Text>() is { } text ? new(text.NaturalWidth, child.Size.Y) : child.Size);
}
