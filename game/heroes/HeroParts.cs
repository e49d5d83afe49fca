namespace Ostrevalde.Game.Heroes;

public static class HeroParts
{
    extension(Layout ui)
    {
        public HeroFace Hero() => ui.Make(new HeroFace());
    }

    extension(Rows<SimpleStatEntry> rows)
    {
        /// <summary>What heroes give to those who follow them, in percent by skill.</summary>
        public void ShowEffects(Dictionary<string, float> effects) => rows.Show(effects, effect => effect.Key,
            (row, effect) => row.Set(LocalizationHandler.GetHeroSkillNameId(effect.Key),
                "+" + FormatHelper.FormatPercent(effect.Value)));
    }
}
