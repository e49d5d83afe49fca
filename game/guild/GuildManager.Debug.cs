namespace Ostrevalde.Game.Guild;

/// <summary>What developers give the guild. Whatever comes of it, the guild is loaded anew.</summary>
partial class GuildManager
{
    public void DebugAddGift(string id, int count) => Cheat(ServerMethods.Guilds.DebugAddGift, new(id, count), () =>
    {
        LoadOwnGuild();
        Users.LoadUserInfo();
    });

    public void DebugChangeBox(string id) => Cheat(ServerMethods.Guilds.DebugChangeBox, new(id), LoadOwnGuild);
    public void DebugSetKeys(int keys) => Cheat(ServerMethods.Guilds.DebugChangeKeys, new(keys), LoadOwnGuild);
    public void DebugSetExp(int exp) => Cheat(ServerMethods.Guilds.DebugChangeExp, new(exp), LoadOwnGuild);
}
