namespace Ostrevalde.Client;

/// <summary>Something went wrong that nobody foresaw. The code tells a developer what.</summary>
public sealed partial class GenericResponseErrorWindow : Window
{
    public sealed record Data(string title, string description, string errorCode) : IData;

    string errorCode = "";

    public override void SetData(IData? newData)
    {
        var data = (Data)newData!;
        errorCode = data.errorCode;
        Title.RefreshExplicit(data.title);
        description.RefreshExplicit(data.description);
        errorCodeLabel.Refresh("text_error_code", errorCode);
    }

    void ActionCopyErrorCode() => World.Host.Clipboard = errorCode;
}
