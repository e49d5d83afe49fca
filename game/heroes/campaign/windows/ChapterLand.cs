using static Ostrevalde.Game.Heroes.CampaignData;
using Stage = Ostrevalde.Game.Heroes.CampaignData.Stage;

namespace Ostrevalde.Game.Heroes;

/// <summary>A chapter's land with its stages. The leader stands before the chosen one, and
/// an enemy faces him. Dragging looks along the road.</summary>
sealed class ChapterLand(Action<Stage> select) : View
{
    const float Width = 1300, Height = 632, Above = 4.2f, FigureSize = 1.9f, GlideSeconds = 0.5f;

    static readonly (float Sin, float Cos) pitch = MathF.SinCos(float.DegreesToRadians(Journey.Pitch));

    MovableFramedElement land;
    Picture picture;
    Rows<StageDisplay> stages;
    Solid leader, enemy;
    Journey? journey;

    protected override Component Build(Layout ui) =>
        land = ui.Framed(ui.Layers([picture = ui.Backdrop(Width, Height), stages = ui.Rows<StageDisplay>()]));

    public void Show(Chapter chapter, Stage chosen)
    {
        Open(Journey.All[(chapter.Index - 1) % Journey.All.Count]);
        stages.Show(chapter.Stages, stage => $"{stage.Index}", (marker, stage) =>
        {
            marker.Init(stage, stage == chosen, select);
            marker.Rect.Pin = PinOf(journey!.PlaceOf(stage.Index - 1));
        });
        var place = journey!.PlaceOf(chosen.Index - 1);
        Stand(leader, HeroManager.Instance.GetLeader()?.id, place + new Vector3(-2.2f, 0, -0.8f), 24);
        Stand(enemy, chosen.Enemies.FirstOrDefault()?.enemyId, place + new Vector3(2.2f, 0, -0.8f), -24);
    }

    /// <summary>Brings a stage into view, from the next frame on: a land that has
    /// just opened doesn't know its size yet.</summary>
    public void Focus(Stage stage) => Run(GlideTo((0.5f - PinOf(journey!.PlaceOf(stage.Index - 1)).X) * Width));

    IEnumerator<Wait> GlideTo(float x)
    {
        yield return Wait.Frame;
        var start = land.Offset;
        yield return Wait.For(this.Animate(GlideSeconds,
            share => land.MoveContentTo(start with { X = start.X + (x - start.X) * share }), Ease.Out));
    }

    void Open(Journey other)
    {
        if (journey == other) return;
        journey = other;
        (picture.Texture as SceneTexture)?.Root.Destroy();
        var scene = new SceneTexture(picture.Object, Width, Height);
        scene.Space.Light = other.Light;
        scene.LookAt(new(0, 0, Above / pitch.Sin), Journey.Reach, Journey.Pitch);
        scene.Root.Place("Land").Add(new Solid(other.Make().ToMesh()));
        leader = scene.Root.Place("Leader").Add(new Solid { Moves = true });
        enemy = scene.Root.Place("Enemy").Add(new Solid { Moves = true });
        picture.Texture = scene;
    }

    static void Stand(Solid figure, string? id, Vector3 place, float turn)
    {
        figure.Mesh = (Models.Find(id ?? "") ?? Models.Find(GameConstants.HeroPlaceholderId))!.At(1);
        // On a map the viewer looks along z.
        figure.Transform.LocalPosition = place * new Vector3(1, 1, -1);
        figure.Transform.LocalScale = new(FigureSize);
        figure.Transform.SetLocalEulerY(turn);
    }

    static Pin PinOf(Vector3 place)
    {
        var up = place.Y * pitch.Cos - place.Z * pitch.Sin - Above;
        return new(0.5f + place.X / (2 * Journey.Reach) * Height / Width, 0.5f - up / (2 * Journey.Reach), 0.5f, 0.5f);
    }
}
