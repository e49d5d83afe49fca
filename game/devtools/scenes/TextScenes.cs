namespace Ostrevalde.Game.Devtools;

sealed class TextScenes : ISceneFile
{
    static readonly Layout ui = new();

    public void Add()
    {
        Scenes.Add("text, all scripts", () => Show(
            "Costs <sprite name=\"sprite_premium\"> <#c08020><b>1,200 gold</b></color>, <i>slanted</i>, <s>struck through</s>, <size=120%>large</size> and <size=80%>small</size>",
            "Ναυάγιο Ελλήνων, Корабль у причала, Żółta łódź, Ağustos",
            "السلام عليكم (world 42) يا ملك! 25%", "English with שלום עולם (5) inside, and العربية at its end.",
            "ภาษาไทยเป็นภาษาที่มีระดับเสียงของคำแน่นอนหรือวรรณยุกต์เช่นเดียวกับภาษาจีนและออกเสียงแยกคำต่อคำ",
            "Good morning 😀👍🏽 the sheep 🐑🔥 are ❤️ with 👨‍👩‍👧 and ⚔️🛡️ 🇩🇪 1️⃣ ✅ ★ 🥹",
            Markup.Literal("A player called <b>Bob</b>"), "Anendlessword" + new string('w', 90)));
        Scenes.Add("text, typing",
            () => Show([], (40, new(Type.Body) { Hint = "One line" }),
                (120, new(Type.Body, hasLines: true) { Hint = "Several lines" })));
    }

    static void Show(params string[] texts) => Show(texts, []);

    static void Show(string[] texts, params (float Height, TextField Field)[] fields)
    {
        var paper = ui.Paper([.. texts.Select(Text), .. fields.Select(Field)]);
        paper.Rect.OwnWidth = 560;
        Scenes.Show(paper.Object);
    }

    static Component Text(string text)
    {
        var label = ui.Body();
        label.RefreshExplicit(text);
        return label;
    }

    static Component Field((float Height, TextField Field) wanted)
    {
        var place = new SceneObject("Field");
        place.Rect.LeastHeight = wanted.Height;
        place.Add(new Client.Panel(Kit.PaperDeep));
        return place.Add(wanted.Field);
    }
}
