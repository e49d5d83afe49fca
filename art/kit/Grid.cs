namespace Ostrevalde.Art;

/// <summary>Distances in canvas units: everything sits on a grid of 8, fine work inside a piece on half of it.</summary>
public static class Grid
{
    public const int Half = 4, Unit = 8, Gap = 16, Margin = 24;
    public const int ButtonHeight = 48, TitleHeight = 56, Slot = 64;
}
