namespace Ostrevalde.Game.Social;

/// <summary>Everything of one kind that has happened lately: visits of scouts, gathering, or supplies.</summary>
public sealed partial class InboxDetailsStackableWindow : InboxMessageDetailsWindow
{
    protected override void Show(InboxMessage message)
    {
        Title.Refresh(message.type switch
        {
            InboxMessageType.ReportSupply => "text_supply_reports",
            InboxMessageType.ReportGather => "text_resource_reports",
            _ => "text_scout_reports",
        });
        Fill(scouts, (message.details as InboxMessageDetailsScoutDefensive)?.info, (row, info) => row.Init(info));
        Fill(gathered, (message.details as InboxMessageDetailsGather)?.info, (row, info) => row.Init(info));
        Fill(supplies, (message.details as InboxMessageDetailsSupply)?.info, (row, info) => row.Init(info));
    }

    /// <summary>The window serves three kinds; the lists of the other two vanish.</summary>
    static void Fill<TRow, TInfo>(Rows<TRow> rows, TInfo[]? infos, Action<TRow, TInfo> init) where TRow : View, new()
    {
        rows.IsActive = infos is not null;
        rows.Show((infos ?? []).Index(), info => $"{info.Index}", (row, info) => init(row, info.Item));
    }
}
