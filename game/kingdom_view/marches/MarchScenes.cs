using Ostrevalde.Game.Devtools;
using Ostrevalde.Game.Economy;
using Ostrevalde.Game.Heroes;
using Ostrevalde.Game.Kingdom;
using Ostrevalde.Game.Troops;

namespace Ostrevalde.Game.KingdomView;

/// <summary>Armies that are out, and others that come: one seen from a high watchtower, one from a low one.</summary>
sealed class MarchScenes : ISceneFile
{
    static readonly UnitStack[] troops = [new("u_inf_1", 120), new("u_cav_2", 40), new("u_sge_1", 12)];

    static KingdomMapManager Map => KingdomMapManager.Instance;

    public void Add()
    {
        Scenes.Add("marches, own", () => MapScenes.OpenOverMap(Window.Type.ArmyOwnStatusList, fill: Fill));
        Scenes.Add("marches, own, none",
            () => MapScenes.OpenOverMap(Window.Type.ArmyOwnStatusList, fill: SampleKingdom.Settle));
        Scenes.Add("march, its army", () => Open(Window.Type.ArmyOwnDetails,
            () => new ArmyOwnDetailsWindow.Data(Map.ownExpeditions[0])));
        Scenes.Add("marches, incoming", () => MapScenes.OpenOverMap(Window.Type.ArmyEnemyStatusList, fill: Fill));
        foreach (var (name, index) in new[] { ("known", 0), ("unknown", 1) })
            Scenes.Add($"attack, {name}", () => Open(Window.Type.ArmyEnemyDetails,
                () => new IncomingExpeditionDetailsWindow.Data(Map.incomingExpeditions[index])));
        Scenes.Add("army picker", () => Open(Window.Type.KingdomArmyPicker,
            () => new ArmyPickerWindow.Data(ExpeditionTask.Hunt, _ => 95, _ => { }) { requiresHero = true }));
        Scenes.Add("army picker, nobody", () => MapScenes.OpenOverMap(Window.Type.KingdomArmyPicker,
            new ArmyPickerWindow.Data(ExpeditionTask.Gather, _ => 95, _ => { })));
    }

    static void Open(Window.Type type, Func<Window.IData> data)
    {
        Fill();
        MapScenes.OpenOverMap(type, data(), fill: () => { });
    }

    static void Fill()
    {
        SampleArmy.Describe();
        SampleBag.Fill();
        SampleKingdom.Fill();
        SampleHeroes.Gather(owned: 4);
        SampleArmy.Own(owned: 900);
        var heroes = HeroManager.Instance.heroes.Select(hero => hero.instanceId).Take(2).ToList();
        Expedition[] marches = [.. Map.GetExpeditions()];
        foreach (var march in marches.Where(march => march.affiliation == KingdomMapAffiliation.Own))
            Map.ownExpeditions.Add(new(march) { army = new() { units = [.. troops], heroes = heroes } });
        Expedition[] others = [.. marches.Where(march => march.affiliation != KingdomMapAffiliation.Own)];
        Map.incomingExpeditions.AddRange([Known(others[0]), new() { baseExpedition = others[1] },
            new() { baseExpedition = others[2], type = IncomingExpedition.Type.Allied },
            new() { baseExpedition = others[3], type = IncomingExpedition.Type.Collision }]);
    }

    static IncomingExpedition Known(Expedition march) => new()
    {
        baseExpedition = march,
        canShowPosition = true,
        canShowRemainingTime = true,
        playerName = march.playerName,
        playerAvatar = "hero_orc_1",
        guildName = "The Long Table",
        units = troops,
        unitsAccurate = true,
        unitTotalQuantity = 172,
        isLeaderInArmy = true,
        heroes = [new("hero_orc_1", 2, "rare"), new("hero_undead_1", 1, "common"), new(null, 0, null)],
        targetId = GameConstants.MapCastleId,
        targetLvl = 9,
    };
}
