namespace Ostrevalde.Game.Social;

/// <summary>A mail or report: its head, and once the player has opened it, what it says.</summary>
public sealed class InboxMessage
{
    public sealed record Correspondent(string uid, string name);

    public string id = "", title = "";
    public Correspondent? sender, receiver;
    public InboxMessageCategory category;
    public InboxMessageType type;
    public bool isFavourite, claimable, isClaimed;
    public DateTime createDate;
    public DateTime? readDate;

    /// <summary>A record that belongs to the type; none while it is not loaded, or could not be read.</summary>
    public object? details;
    public string? debugDetails;
    public bool detailsValid;

    public bool IsRead => readDate is not null;
    public bool HasDetails => details is not null;

    /// <summary>Nobody has taken them yet.</summary>
    public bool HoldsGifts => claimable && !isClaimed;
    public bool IsStacked => InboxHelper.GetStackableKey(type) is not null;

    /// <summary>Where it is counted and listed.</summary>
    public InboxMessageCategory Place => isFavourite ? InboxMessageCategory.Favourite : category;

    public void ClearDetails()
    {
        details = null;
        debugDetails = null;
        detailsValid = false;
    }

    /// <summary>Takes over a newer head. Correspondents and details stay.</summary>
    public void CopyFrom(InboxMessage other)
    {
        id = other.id;
        category = other.category;
        type = other.type;
        title = other.title;
        isFavourite = other.isFavourite;
        claimable = other.claimable;
        isClaimed = other.isClaimed;
        createDate = other.createDate;
        readDate = other.readDate;
    }
}

/// <param name="prevId">The next older message, if it is loaded.</param>
/// <param name="nextId">The next newer one.</param>
public sealed record InboxMessageVicinity(string id, string? prevId, bool canLoadPrevMessages, string? nextId)
{
    public bool canLoadNextMessages => false;
}
