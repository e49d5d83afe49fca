namespace Ostrevalde.Art;

public enum Tool { None, Spear, Sword, Bow, Staff, Hammer, Axe, Crossbow }

/// <summary>What a figure wears and carries.</summary>
public sealed record Outfit(SKColor Cloth, SKColor Trim, Wear Hat, Tool Tool)
{
    public SKColor Metal { get; init; } = Dye.Iron;
    public SKColor? Shield { get; init; }
    public SKColor? Cape { get; init; }
    public bool IsSitting { get; init; }

    /// <summary>On a map, where many walk at once, small things are left out.</summary>
    public bool IsFar { get; init; }
}

/// <summary>Figures with a third of their height in the head, so that they can be read at 40 pixels.</summary>
public static class People
{
    const float HeadSize = 1.15f;

    static readonly int[] sides = [-1, 1];

    /// <summary>
    /// Anybody's soldier: from the second tier on with a shield, then in armour, at last in gold and with a cape.
    /// </summary>
    public static Model Soldier(Race race, int tier = 2, bool isFar = false) =>
        Person(race, tier, Uniform(race, tier, Wear.Helm, tier == 3 ? Tool.Sword : Tool.Spear) with
        {
            Shield = tier == 1 ? null : RaceStyle.Of(race).Roof,
            IsFar = isFar,
        });

    public static Model Archer(Race race, int tier = 2) =>
        Person(race, tier + 4,
            Uniform(race, tier, tier < 4 ? Wear.Hood : Wear.Crown, tier == 3 ? Tool.Crossbow : Tool.Bow));

    public static Model Rider(Race race, int tier = 2, bool isFar = false)
    {
        var uniform = Uniform(race, tier, Wear.Helm, tier == 1 ? Tool.Sword : Tool.Spear);
        var coat = tier switch { 1 => Dye.Mud, 2 => Dye.Bark, 3 => Dye.Linen, _ => Dye.Slate };
        return Horse(coat, tier < 3 ? null : uniform.Cloth, uniform.Trim)
            .Add(Person(race, tier + 8, uniform with { IsSitting = true, IsFar = isFar }), 0, 1.32f, -0.1f, 0, 0.92f);
    }

    /// <summary>Somebody who lives in a town, in one of six dresses.</summary>
    public static Model Townsman(Race race, int kind)
    {
        SKColor[] cloths = [Dye.Madder, Dye.Linen, Dye.Jade, Dye.Wheat, Dye.Steel, Dye.Mud];
        var cloth = cloths[kind % cloths.Length];
        Wear[] hats = [Wear.None, Wear.Cap, Wear.Hood];
        return Person(race, kind, new(cloth, cloth.Shade(0.15f), hats[kind % hats.Length], Tool.None)
        {
            Metal = cloth.Shade(-0.1f), IsFar = true,
        });
    }

    static Outfit Uniform(Race race, int tier, Wear hat, Tool tool)
    {
        var style = RaceStyle.Of(race);
        if (hat == Wear.Helm) hat = tier == 1 ? Wear.Cap : race is Race.Orc or Race.Undead ? Wear.Horns : Wear.Helm;
        return new(tier == 1 ? Dye.Mud.Mix(style.Roof, 0.2f) : style.Roof, style.Flag, hat, tool)
        {
            Metal = tier == 4 ? Dye.Gold : tier == 3 ? Dye.Silver : Dye.Iron, Cape = tier == 4 ? style.Flag : null,
        };
    }

    /// <param name="seed">Whose face it is.</param>
    public static Model Person(Race race, int seed, Outfit outfit)
    {
        var face = Face.Of(race, seed) with { Wear = outfit.Hat, Cloth = outfit.Cloth.Shade(-0.1f) };
        var broad = race is Race.Orc or Race.Dwarf ? 1.2f : race == Race.Human ? 1 : 0.86f;
        var legs = race == Race.Dwarf ? 0.32f : 0.5f;
        var m = new Model();
        Body(m, outfit, face.Skin, broad, legs);
        m.Add(Bust.Of(face, outfit.Metal, outfit.Trim, outfit.IsFar), 0, legs + 0.78f, 0.04f, 0, HeadSize);
        Hold(m, outfit, 0.64f * broad, legs);
        if (outfit.Shield is not { } shield) return m;
        return m.Round(-0.66f * broad, legs + 0.36f, 0.24f, 0.4f, 0.1f, outfit.Metal, 1, 8, 0, 0, 90)
            .Round(-0.66f * broad, legs + 0.36f, 0.3f, 0.32f, 0.09f, shield, 0.9f, 8, 0, 0, 90)
            .Ball(-0.66f * broad, legs + 0.28f, 0.36f, 0.18f, 0.18f, 0.14f, outfit.Trim);
    }

    static void Body(Model m, Outfit outfit, SKColor skin, float broad, float legs)
    {
        foreach (var side in sides)
        {
            if (outfit.IsSitting) m.Box(side * 0.46f * broad, legs - 0.3f, 0.12f, 0.26f, 0.5f, 0.36f, Dye.Bark);
            else m.Box(side * 0.22f * broad, 0, 0.04f, 0.28f * broad, legs + 0.1f, 0.36f, Dye.Bark);
            m.Box(side * 0.5f * broad, legs + 0.2f, 0.08f, 0.24f, 0.58f, 0.28f, outfit.Metal)
                .Ball(side * 0.5f * broad, legs + 0.04f, 0.14f, 0.26f, 0.26f, 0.26f, skin);
        }
        m.Box(0, legs, 0, 0.86f * broad, 0.85f, 0.56f * broad, outfit.Cloth, 0.84f)
            .Box(0, legs + 0.12f, 0, 0.9f * broad, 0.14f, 0.6f * broad, Dye.Bark);
        m.Box(0, legs, 0.02f, 0.3f, 0.8f, 0.58f * broad, outfit.Trim, 0.9f);
        if (outfit.Cape is { } cape) m.Box(0, 0.12f, -0.36f * broad, 0.95f * broad, legs + 0.7f, 0.1f, cape, 0.7f, 0, 0, 8);
    }

    // In the right hand, which is on the viewer's right.
    static void Hold(Model m, Outfit outfit, float x, float legs)
    {
        var hand = legs + 0.16f;
        switch (outfit.Tool)
        {
            case Tool.Spear:
                m.Round(x, 0.1f, 0.24f, 0.05f, 2.3f, Dye.Timber, 1, 5)
                    .Round(x, 2.4f, 0.24f, 0.13f, 0.42f, outfit.Metal, 0, 4);
                break;
            case Tool.Sword:
                m.Box(x, hand + 0.16f, 0.3f, 0.16f, 1.3f, 0.07f, Dye.Silver, 0.75f, 0, 12)
                    .Box(x, hand + 0.12f, 0.3f, 0.46f, 0.1f, 0.14f, outfit.Trim, 1, 0, 12);
                break;
            case Tool.Bow:
                var bow = HeroTools.Bow(outfit.Metal.Mix(Dye.Timber, 0.7f), outfit.Trim);
                m.Add(bow, x + 0.24f, hand + 0.1f, 0.4f, 200, 1.25f)
                    .Add(HeroTools.Quiver(Dye.Timber, outfit.Trim).Tilted(-24), -0.3f, legs + 0.62f, -0.44f, 0, 1.2f);
                break;
            case Tool.Crossbow:
                m.Box(x - 0.05f, hand, 0.6f, 0.14f, 0.14f, 1, Dye.Timber)
                    .Box(x - 0.05f, hand + 0.04f, 1, 1, 0.1f, 0.14f, outfit.Metal)
                    .Round(x - 0.05f, hand + 0.16f, 0.5f, 0.05f, 0.8f, Dye.Bone, 0.6f, 4, 0, 0, 90);
                break;
            case Tool.Staff:
                m.Round(x, 0.05f, 0.24f, 0.06f, 2, Dye.Timber, 1, 5)
                    .Ball(x, 1.98f, 0.24f, 0.38f, 0.42f, 0.38f, outfit.Trim, glows: true)
                    .Round(x, 1.92f, 0.24f, 0.1f, 0.2f, Dye.Gold, 1.8f, 6);
                break;
            case Tool.Hammer:
                m.Round(x, hand - 0.3f, 0.26f, 0.06f, 1.5f, Dye.Timber, 1, 5)
                    .Box(x, hand + 0.95f, 0.26f, 0.75f, 0.42f, 0.42f, outfit.Metal);
                break;
            case Tool.Axe:
                m.Round(x, hand - 0.4f, 0.26f, 0.06f, 1.7f, Dye.Timber, 1, 5)
                    .Box(x + 0.5f, hand + 0.95f, 0.26f, 0.75f, 0.48f, 0.1f, outfit.Metal, 0.5f, 0, -90)
                    .Box(x - 0.3f, hand + 0.95f, 0.26f, 0.55f, 0.28f, 0.1f, outfit.Metal, 0.5f, 0, 90);
                break;
        }
    }

    /// <param name="step">How far it is in its stride, from 0 to 1; none when it stands.</param>
    public static Model Horse(SKColor coat, SKColor? blanket, SKColor trim, float? step = null)
    {
        var m = new Model();
        foreach (var (x, z) in new[] { (-0.28f, 0.75f), (0.28f, 0.75f), (-0.28f, -0.75f), (0.28f, -0.75f) })
        {
            // Legs that stand across from each other move together.
            var swing = step is { } now ? MathF.Sin((now + (x * z > 0 ? 0 : 0.5f)) * MathF.Tau) * 30 : 0;
            var leg = new Model().Box(0, -0.95f, 0, 0.24f, 0.95f, 0.28f, coat.Shade(-0.12f))
                .Box(0, -0.95f, 0.02f, 0.28f, 0.16f, 0.34f, Dye.Dark);
            m.Add(leg.Tilted(nod: swing), x, 0.95f, z);
        }
        m.Box(0, 0.8f, 0, 0.82f, 0.75f, 2, coat, 0.9f).Box(0, 1.2f, 1.05f, 0.46f, 1.05f, 0.55f, coat, 0.8f, 0, 0, 24)
            .Box(0, 2, 1.5f, 0.42f, 0.46f, 0.85f, coat.Shade(0.06f), 0.85f, 0, 0, 16);
        m.Box(0, 1.5f, 0.86f, 0.14f, 1.05f, 0.3f, coat.Shade(-0.4f), 0.9f, 0, 0, 24)
            .Box(0, 0.75f, -1.1f, 0.2f, 0.8f, 0.22f, coat.Shade(-0.4f), 0.5f, 0, 0, 160);
        foreach (var side in sides)
            m.Round(side * 0.13f, 2.42f, 1.3f, 0.08f, 0.24f, coat, 0, 4)
            .Box(side * 0.2f, 2.2f, 1.6f, 0.06f, 0.1f, 0.1f, Dye.Dark);
        if (blanket is { } cloth)
            return m.Box(0, 0.7f, 0, 0.94f, 0.9f, 1.6f, cloth, 0.92f).Box(0, 0.7f, 0, 0.98f, 0.14f, 1.64f, trim);
        return m.Box(0, 1.5f, -0.1f, 0.6f, 0.14f, 0.7f, Dye.Timber);
    }
}
