namespace Ostrevalde.Game.Social;

public enum InboxMessageCategory { System, Report, Mail, Favourite }
