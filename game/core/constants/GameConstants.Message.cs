/*
 * Holds the strings that name the channels and topics of messages exchanged with the server,
 * grouped by the area they concern. The values have to match the server's letter for letter, while
 * the names on this side can differ from them, so search for the value when tracing a message. No
 * two topics have the same value, which lets a switch over them tell each apart. As constants they
 * are copied into any assembly that uses them, so a change needs those to be rebuilt too.
 */
namespace Ostrevalde.Game.Core;

partial class GameConstants
{
    /// <summary>Channels and topics of what the server pushes, and of what is sent to it on the same way.</summary>
    public static class Message
    {
        public const string ChannelSystem = "SYSTEM", ChannelKingdom = "KINGDOM", ChannelGuild = "GUILD", ChannelPersonal = "PERSONAL", ChannelDiplomacy = "DIPLOMATIC";

        /// <summary>
        /// About the connection itself and not about anything in the game world.
        /// </summary>
        public const string TopicConnect = "CONNECT", TopicRestart = "RESTART_SERVER", TopicError = "ERROR";

        public const string
            TopicMonsters = "MONSTERS_STATE", TopicExpedition = "EXPEDITION_INFO", TopicExpeditionReturned = "EXPEDITION_RETURNED",
            TopicPlayerChanged = "USER_CHANGE", TopicRelocation = "TOWN_RELOCATE", TopicRefresh = "REFRESH",
            TopicVisualEffectAdd = "NEW_VISUAL_EFFECT", TopicVisualEffectRemove = "REMOVE_VISUAL_EFFECT", TopicGuildTagChanged = "GUILD_TAG_CHANGED";

        /// <summary>
        /// Many of these values don't mention the guild, such as "EDIT_INFO". "NEW_MESSAGE" belongs
        /// to guild diplomacy and not to the inbox.
        /// </summary>
        public const string
            TopicGuildGiftAdd = "GIFT_ADD", TopicGuildGiftRemove = "GIFT_REMOVE", TopicGuildGiftInfo = "GIFT_INFO",
            TopicGuildChangeRank = "CHANGE_RANK", TopicGuildDelete = "DELETE_GUILD", TopicGuildTransferLeader = "TRANSFER_LEADERSHIP",
            TopicGuildTakeoverLeader = "TOOK_OVER_LEADERSHIP", TopicGuildEditInfo = "EDIT_INFO", TopicGuildLeave = "LEAVE_GUILD",
            TopicGuildKickUser = "KICK_USER", TopicGuildHelpBuilding = "HELP_BUILDING", TopicGuildHelpResearch = "HELP_RESEARCH",
            TopicGuildAcceptJoin = "ACCEPT_JOIN", TopicGuildRemoveMember = "MEMBER_LEFT", TopicGuildMembersUpdated = "MEMBERS_UPDATE",
            TopicGuildApplicationReceived = "CREATE_APPLICATION", TopicGuildApplicationCancelled = "CANCEL_APPLICATION",
            TopicGuildApplicationRefused = "REFUSE_APPLICATION", TopicGuildNewDiplMessage = "NEW_MESSAGE",
            TopicRallyStart = "RALLY_START", TopicRallyUpdated = "RALLY_UPDATE", TopicRallyJoin = "RALLY_JOIN",
            TopicAssistStart = "MILITARY_ASSIST_START", TopicAssistAttacked = "MILITARY_ASSIST_ATTACKED";

        /// <summary>
        /// The inbox topic is "INBOX_MESSAGES", despite the similar name of the diplomatic one
        /// above.
        /// </summary>
        public const string
            TopicNewMessage = "INBOX_MESSAGES", TopicDiplomacyConnect = "CONNECT_DIPLOMACY", TopicDiplomacyDisconnect = "DISCONNECT_DIPLOMACY",
            TopicAddChatMessage = "CHAT", TopicDeleteChatMessage = "DELETE_MESSAGE";

        public const string
            TopicStatisticChange = "STATISTIC", TopicDailyStatChange = "QUEST_DAILY", TopicWeeklyStatChange = "QUEST_WEEKLY",
            TopicPlayerExpChange = "PLAYER_EXP", TopicHeroExpChange = "HERO_EXP";

        public const int DiplomaticMessageMinCastleLevel = 8;
        /// <summary>
        /// Differs from ChannelSystem in its letters' case, so an exact comparison doesn't take one
        /// for the other.
        /// </summary>
        public const string UserSystem = "System";
    }
}
