namespace Ostrevalde.Game.Main;

/// <summary>What the list of operations says.</summary>
public static class OperationTexts
{
    extension(LocalizationHandler)
    {
        public static void SetOperationIdle(LocalizedLabel label, OperationDisplay.Type type) =>
            label.Refresh("text_operation_idle_" + type);
    }
}
