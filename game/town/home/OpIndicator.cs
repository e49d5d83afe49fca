namespace Ostrevalde.Game.Town.Home;

/// <summary>A sign over a building in which something goes on.</summary>
public sealed class OpIndicator(Picture sr) : Component
{
    public void SetColor(SKColor color) => sr.Object.GetAbove<CanvasGroup>()!.Opacity = color.Alpha / 255f;
}

sealed class OpIndicators : ITemplateFile
{
    static readonly (string Id, string Sign)[] signs =
        [("construction", "build"), ("troop_train", "train"), ("troop_heal", "heal"), ("research", "research"),
            ("trap_train", "trap"), ("trap_heal", "repair")];

    public void Add()
    {
        foreach (var (id, sign) in signs) Templates.Add("town_op_ind_" + id, () => Make(sign));
    }

    static SceneObject Make(string sign)
    {
        var plate = new SceneObject("OperationSign");
        plate.Add(new Layers());
        plate.Add(new CanvasGroup { BlocksPresses = false });
        plate.Place("Plate").Add(new Picture(40, 40) { Piece = Kit.Float });
        var picture = plate.Place("Sign").Add(new Picture(24) { Sprite = Icons.Of(sign), Ink = _ => Palette.Gold400 });
        var indicator = new SceneObject("OperationIndicator");
        indicator.Add(new Billboard(plate));
        indicator.Add(new OpIndicator(picture));
        return indicator;
    }
}
