using System.Numerics;
using Engine.Ui;

namespace Kembrel;

/// <summary>A chart with labels along its axes, and the places for them, counted from its lower left corner.</summary>
public interface IDChart
{
    Vector2[]? GetVerticalPoses(int count);
    Vector2[]? GetHorizontalPoses(int count);
    Box?[] GetVerticalIndicators();
    Box?[] GetHorizontalIndicators();
}
