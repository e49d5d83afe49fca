using Ostrevalde.Server.Guilds;

namespace Ostrevalde.Server.Inbox;

static class InboxRoutes
{
    public static void Map(RouteTable routes)
    {
        routes.On(ServerMethods.Inbox.GetInfo, Info);
        routes.On(ServerMethods.Inbox.Get, call => MessagesOf(call).Page(call.Path(0), long.MaxValue));
        routes.On(ServerMethods.Inbox.GetToDate, call => MessagesOf(call).Page(call.Path(0), Date(call, 1)));
        routes.On(ServerMethods.Inbox.GetFav, call => MessagesOf(call).Favourites(long.MaxValue));
        routes.On(ServerMethods.Inbox.GetFavToDate, call => MessagesOf(call).Favourites(Date(call, 0)));
        routes.On(ServerMethods.Inbox.Read, Read);
        routes.On(ServerMethods.Inbox.Claim, call => Award(call, MessagesOf(call).Claim("", Id(call.Path(0)))));
        routes.On(ServerMethods.Inbox.ClaimAll, ClaimAll);
        routes.On(ServerMethods.Inbox.Delete, Delete);
        routes.On(ServerMethods.Inbox.DeleteAllRead, (call, body) => MessagesOf(call).DeleteRead(body.category));
        routes.On(ServerMethods.Inbox.MarkFav, ToggleFavourite);
        routes.On(ServerMethods.Inbox.Send, Send);
    }

    static MessageStore MessagesOf(Call call) => new(call.World.Store, call.Player);

    static InboxInfoResponse Info(Call call)
    {
        var messages = MessagesOf(call).Overview();
        return new(Count(messages.Where(message => message.IsRead)), Count(messages.Where(message => !message.IsRead)),
            messages.Where(message => InboxMessageTypes.IsStacked(message.Type) && !message.IsFavourite)
                .ToDictionary(message => InboxMessageTypes.StackOf(message.Type), message => message.IsRead ? 0 : 1),
            call.Now);
    }

    static InboxCounts Count(IEnumerable<(string Category, string Type, bool IsRead, bool IsFavourite, int Count)> messages)
    {
        var counts = messages.ToLookup(message => message.IsFavourite ? "favourite" : message.Category, message => message.Count);
        return new(counts["system"].Sum(), counts["report"].Sum(), counts["mail"].Sum(), counts["favourite"].Sum());
    }

    static Answer Read(Call call)
    {
        var details = Refuse.IfNull(MessagesOf(call).Read(Id(call.Path(0)), call.Now), "message");
        // To read a letter changes nothing but the letter itself.
        call.TellOthers(Topics.Refresh, new RefreshMessage(inbox: true));
        return new(200, details);
    }

    static ItemStackResponse[] ClaimAll(Call call, CategoryRequest body)
    {
        var messages = MessagesOf(call);
        messages.ReadAll(body.category, call.Now);
        return Award(call, messages.Claim(body.category));
    }

    static ItemStackResponse[] Award(Call call, List<(long Id, byte[] Details)> messages)
    {
        var rewards = messages.SelectMany(message => Json.Read<InboxMessageDetailsMail>(message.Details).rewards ?? [])
            .Where(reward => reward.amount > 0).GroupBy(reward => reward.item_id, reward => (long)reward.amount)
            .Select(rewards => new ItemStackResponse(rewards.Key, rewards.Sum())).ToArray();
        call.Player.Gain(rewards.Select(reward => KeyValuePair.Create(reward.item_id, reward.amount)));
        return rewards;
    }

    static void Delete(Call call, DeleteMessagesRequest body)
    {
        foreach (var id in body.deleteMessages) MessagesOf(call).Delete(Id(id));
    }

    static InboxMessageResponse ToggleFavourite(Call call)
    {
        var id = Id(call.Path(0));
        MessagesOf(call).ToggleFavourite(id);
        return Refuse.IfNull(MessagesOf(call).Find(id), "message");
    }

    static void Send(Call call, SendMessageRequest body)
    {
        Refuse.If(body.title.Length > InboxRules.LongestTitle || body.body.Length > InboxRules.LongestBody, "too long");
        var receiver = Refuse.IfNull(call.FindPlayer(body.receiverId), "player", ServerError.UserDoesNotExist);
        receiver.Post(call, InboxMessageTypes.MailPrivate, new InboxMessageDetailsMail(body.body), body.title,
            call.Player.AsSender(call));
    }

    static long Date(Call call, int place) => Id(call.Path(place));

    static long Id(string text)
    {
        Refuse.If(!long.TryParse(text, out var number), "no number");
        return number;
    }
}
