using Ostrevalde.Game.Content;
using Ostrevalde.Game.Devtools;
using Ostrevalde.Game.Economy;
using Ostrevalde.Game.Main;
using Ostrevalde.Game.Session;

namespace Ostrevalde.Game.Heroes;

/// <summary>The heroes' windows in the states that matter.</summary>
sealed class HeroScenes : ISceneFile
{
    const string Maren = "hero_human_1", Tobin = "hero_human_2";

    public void Add()
    {
        Scenes.Add("heroes", () => Open(4, Window.Type.HeroList));
        Scenes.Add("heroes, all", () => Open(10, Window.Type.HeroList));
        Scenes.Add("hero", () => Open(4, Window.Type.HeroDetails, () => new HeroDetailsWindow.Data(Maren)));
        Scenes.Add("hero, skills", () =>
        {
            Open(4, Window.Type.HeroDetails, () => new HeroDetailsWindow.Data(Tobin));
            World.Current.Stage.Press("Skills");
        });
        Scenes.Add("hero, to be called",
            () => Open(1, Window.Type.HeroDetails, () => new HeroDetailsWindow.Data("hero_orc_2")));
        Scenes.Add("hero, tales", () => Open(4, Window.Type.HeroExpAdd, () => new HeroExpWindow.Data(Maren)));
        Scenes.Add("hero, souls", () => Open(4, Window.Type.HeroSoul, () => new HeroSoulWindow.Data(Maren)));
        Scenes.Add("hero, next rank", () => Open(4, Window.Type.HeroUprank, () => new HeroUprankWindow.Data(Maren, 2)));
        Scenes.Add("hero, gear to wear",
            () => Open(4, Window.Type.HeroGear, () => new HeroGearWindow.Data(Maren, 1, "gear_mail_2", false)));
        Scenes.Add("hero, gear to find",
            () => Open(4, Window.Type.HeroGear, () => new HeroGearWindow.Data(Maren, 1, "gear_helm_1", false)));
        Scenes.Add("leader", () => Open(6, Window.Type.HeroLeaderSelect));
        Scenes.Add("choose heroes",
            () => Open(10, Window.Type.HeroSelect,
                () => new SelectHeroesWindow.Data { startingHeroes = ["h0", "h1", "h2"] }));
        Scenes.Add("choose heroes, nobody", () => Open(1, Window.Type.HeroSelect, () => new SelectHeroesWindow.Data()));
    }

    /// <summary>A player who has come far enough for all of it.</summary>
    internal static void Open(int owned, Window.Type type, Func<Window.IData>? data = null)
    {
        _ = (UserProfileManager.Instance, CampaignManager.Instance);
        ContentHandler.Instance.otherContent.playerLevels = [new() { player_lvl = 21, player_exp_needed = 9000 }];
        UserManager.Instance.SetTutorialUser(
            new() { _id = "me", name = "Ann", lvl = 20, stamina = 42, race = GameConstants.RaceHuman });
        ContentHandler.Instance.otherContent.campaignMaxStamina = 60;
        ContentHandler.Instance.otherContent.campaignStaminaRegenSeconds = 360;
        SampleBag.Fill();
        SampleHeroes.Gather(owned);
        ContentHandler.ContentUpdatedEvent.Invoke();
        HeroManager.LeaderUpdatedEvent.Invoke();
        SampleHeroes.March(won: 12);
        SampleBag.Own(("soul_hero_human_2", 12), ("soul_hero_orc_2", 7), ("soul_" + Maren, 184), ("exp_flask_1", 3),
            ("gear_mail_2", 1), (GameConstants.HardCurrencyId, 500));
        MainScenes.Open(type, data?.Invoke());
    }
}
