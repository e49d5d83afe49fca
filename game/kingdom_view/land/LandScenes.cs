using Ostrevalde.Game.Devtools;
using Ostrevalde.Rules.Land;

namespace Ostrevalde.Game.KingdomView;

/// <summary>The land as it is before anybody lives there.</summary>
sealed class LandScenes : ISceneFile
{
    public void Add()
    {
        foreach (var (name, right, away) in new[] { ("middle", 0f, 0f), ("lake", 21, 9), ("mountains", 18, -22),
            ("woods", -30, 40), ("stream", 7, 26) })
            Scenes.Add($"wild {name}", () => Show(right, away));
    }

    static void Show(float right, float away)
    {
        var camera = World.Current.Root.Place("Camera").Add(new Camera { Size = 60 });
        var land = World.Current.Root.Place("Land");
        land.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, -MathF.PI / 4);
        var middle = (new Vector2(KingdomLand.Edge / 2)
            + new Vector2(right + away, away - right) / MathF.Sqrt(2)) * KingdomLand.Tile;
        land.Add(new Landscape()).Show(middle, new(110, 85));
        camera.Transform.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, 0.848062f);
        camera.Transform.Position =
            Vector3.Transform(new(middle.X, 0, middle.Y), land.Transform.ToWorld) - camera.Forward * 250;
    }
}
