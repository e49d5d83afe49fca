namespace Ostrevalde.Game.Devtools;

// A whole spreadsheet of battles, one after the other.
partial class ServerBattleTester
{
    const string InputTSVPath = "ServerBattleTester/InputTSV.tsv", OutputTSVPath = "ServerBattleTester/OutputTSV.tsv";
    const int Headings = 2;

    readonly List<string> bulkFaults = [];

    IEnumerator<Wait> SimulateBulk()
    {
        yield return Wait.Frame;
        bulkFaults.Clear();
        if (!SaveManager.TryLoadFile(InputTSVPath, out var table))
        {
            Tell($"{SaveManager.GetAbsoluteFilePath(InputTSVPath)} can't be read");
            yield break;
        }
        List<string> output = [.. BattleTable.Headings];
        foreach (var (place, line) in table.ReplaceLineEndings("\n").Split('\n').Index().Skip(Headings)
            .Where(line => line.Item != ""))
        {
            if (BattleTable.Read(line) is not { } battle)
            {
                Tell($"Line {place + 1} has too few cells and was left out");
                continue;
            }
            GetSimulationResultCastle(battle);
            yield return Wait.Until(() => lastResponseState is not null);
            if (lastResponseState == false)
            {
                Tell($"Line {place + 1}: the server has not fought this battle. Nothing was written");
                yield break;
            }
            output.AddRange(BattleTable.Write(lastResponseCastle!));
        }
        var text = string.Concat(output.Select(line => line + Environment.NewLine));
        if (!SaveManager.SaveFile(OutputTSVPath, text)) Tell("The results could not be written");
    }

    void Tell(string fault)
    {
        bulkFaults.Add(fault);
        Log.Warning($"[{nameof(ServerBattleTester)}] {fault}");
    }
}
