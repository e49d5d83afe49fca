namespace Ostrevalde.Art;

/// <summary>
/// Figures that ride over the kingdom map. Each has eight directions with eight pictures: the first row rides up and to
/// the right, each further one an eighth turn clockwise.
/// </summary>
public static class Marches
{
    const int Directions = 8, Steps = 8;

    // The same piece of the world in all pictures, so that nothing jumps from one to the next.
    static readonly View view = new(0, 32, 6.4f);

    static readonly Dictionary<string, Func<float, Model>> figures = new()
    {
        ["expd_anim_default"] = step =>
            Ride(People.Horse(Dye.Bark, Dye.Lapis, Dye.Gold, step), Wear.Helm, Dye.Lapis, step)
            .Round(0.66f, 2.4f, -0.3f, 0.06f, 2.1f, Dye.Timber, 1, 4).Box(0.66f, 3.75f, -0.8f, 0.06f, 0.75f, 1, Dye.Gold),
        ["expd_anim_scout"] = step => Ride(People.Horse(Dye.Linen, null, Dye.Timber, step), Wear.Hood, Dye.Moss, step),
        ["expd_anim_cargo_empty"] = step => Wagon(step),
        ["expd_anim_cargo_full"] = step => Wagon(step).Add(Wares.Sack(Dye.Linen), -0.35f, 0.75f, -1.1f, 0, 0.7f)
            .Add(Wares.Sack(Dye.Bread), 0.4f, 0.75f, -1.5f, 40, 0.75f)
            .Add(Wares.Crate(Dye.Timber), -0.1f, 0.75f, -2.2f, 20, 0.8f),
    };

    static readonly Dictionary<string, Sprite[]> sprites = figures.Keys.ToDictionary(id => id,
        id => Enumerable.Range(0, Directions * Steps).Select(i => Picture(id, i / Steps, i % Steps)).ToArray());

    public static IReadOnlyList<Sprite> Find(string id) => sprites[id];

    static Sprite Picture(string id, int direction, int step) => new($"{id}_{direction}_{step}", (canvas, box) =>
    {
        // A figure that rides away from the viewer shows its back.
        var figure = new Model().Add(figures[id]((float)step / Steps), turn: 180 - (direction + 1) * 45);
        ModelPainter.Paint(canvas, box, figure, view);
    });

    static Model Ride(Model horse, Wear hat, SKColor cloth, float step)
    {
        var rider = People.Person(Race.Human, 3,
            new(cloth, Dye.Gold, hat, Tool.None) { IsSitting = true, Cape = cloth.Shade(-0.2f) });
        return new Model().Add(horse.Add(rider, 0, 1.32f, -0.1f, 0, 0.92f), 0,
            MathF.Abs(MathF.Sin(step * MathF.Tau)) * 0.12f, scale: 1.2f);
    }

    /// <param name="step">How far the horse is in its stride, from 0 to 1.</param>
    public static Model Wagon(float step)
    {
        var m = new Model().Add(People.Horse(Dye.Mud, null, Dye.Timber, step), 0,
            MathF.Abs(MathF.Sin(step * MathF.Tau)) * 0.08f, 1.5f, 0, 0.9f);
        return m.Add(Wares.Cart(), 0, 0, -1.5f, 0, 0.85f);
    }
}
