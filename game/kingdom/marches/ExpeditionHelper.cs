using Google.Protobuf.Collections;
using ServerCommunication.Protobuf;
using static Ostrevalde.Game.Kingdom.ExpeditionTask;

namespace Ostrevalde.Game.Kingdom;

/// <summary>What marches are called on the wire.</summary>
public static class ExpeditionHelper
{
    static readonly Dictionary<string, ExpeditionTask> tasks = new()
    {
        [ExpeditionTasks.Gather] = Gather, [ExpeditionTasks.Hunt] = Hunt, [ExpeditionTasks.AttackCastle] = AttackCastle,
        [ExpeditionTasks.Scout] = Scout, [ExpeditionTasks.Garrison] = Garrison, [ExpeditionTasks.Reinforce] = Reinforce,
        [ExpeditionTasks.JoinRally] = JoinRally, [ExpeditionTasks.LeadRally] = LeadRally, [ExpeditionTasks.Occupy] = Occupy,
        [ExpeditionTasks.Supply] = Supply, [ExpeditionTasks.AttackResource] = AttackResource,
        [ExpeditionTasks.AttackCamp] = AttackCamp,
    };

    static readonly Dictionary<string, ExpeditionStatus> statuses = new()
    {
        [ExpeditionStatuses.Travel] = ExpeditionStatus.Travelling, [ExpeditionStatuses.Wait] = ExpeditionStatus.Occupying,
        [ExpeditionStatuses.Return] = ExpeditionStatus.Returning,
        [ExpeditionStatuses.Destroyed] = ExpeditionStatus.Destroyed,
        [ExpeditionStatuses.Hidden] = ExpeditionStatus.Hidden,
    };

    static readonly Dictionary<int, string> publicTasks = Names("Task"), publicStatuses = Names("Status");

    /// <summary>What nobody knows gathers, or goes home.</summary>
    public static ExpeditionTask TaskFromString(string? task) => tasks.GetValueOrDefault(task ?? "", Gather);
    public static ExpeditionStatus StatusFromString(string? status) =>
        statuses.GetValueOrDefault(status ?? "", ExpeditionStatus.Returning);
    public static string TaskToString(ExpeditionTask task) => tasks.First(entry => entry.Value == task).Key;

    // A public march that says nothing of its status is on its way home.
    public static ExpeditionStatus StatusFromOpStatus(PublicExpedition.Types.Status status) =>
        status == PublicExpedition.Types.Status.Hidden
            ? ExpeditionStatus.Returning : StatusFromString(publicStatuses.GetValueOrDefault((int)status));
    public static ExpeditionTask TaskFromOpTask(PublicExpedition.Types.Task task) =>
        TaskFromString(publicTasks.GetValueOrDefault((int)task));

    /// <summary>What has no place can't be shown, and keeps nothing else off the map.</summary>
    public static bool HasPlace(RepeatedField<uint> point) => point.Count == 2;

    public static IntVector2 OpPointToVector(RepeatedField<uint> point) => new((int)point[0], (int)point[1]);

    /// <summary>Whether guild members do it for each other, or together.</summary>
    public static bool IsCommonTask(ExpeditionTask task) => task is Garrison or Reinforce or JoinRally or LeadRally;

    public static bool IsAttackTask(ExpeditionTask task) => task is AttackCastle or AttackResource or AttackCamp;

    static Dictionary<int, string> Names(string type) =>
        PublicExpedition.Descriptor.EnumTypes.Single(kind => kind.Name == type).Values
            .ToDictionary(value => value.Number, value => value.Name);
}
