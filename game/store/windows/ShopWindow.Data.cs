namespace Ostrevalde.Game.Store;

partial class ShopWindow
{
    /// <summary>Where the shop opens: at a kind of offers, or at a single one.</summary>
    public sealed record Data(string? focusedOfferTypeId = null, string? focusedOfferId = null) : IData;

    /// <summary>Leads there from a popup.</summary>
    public static GenericPopupWindow.ButtonWrapper ButtonTo(Window? origin, string type) =>
        new("text_button_shop", () => OpenAt(origin, type), Gold);

    /// <summary>Also from within a popup that still closes.</summary>
    /// <param name="type">The kind of offers, as in <see cref="GameConstants.Store"/>.</param>
    public static void OpenAt(Window? origin, string type) => Windows.ForceOpen(origin, Type.Shop, data: new Data(type));
}
