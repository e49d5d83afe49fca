using System.Security.Cryptography;

namespace Ostrevalde.Client;

/// <summary>Something that is sold for real money.</summary>
/// <param name="Id">Its name in the game.</param>
/// <param name="Sku">Its name in the store.</param>
public sealed record StoreProduct(string Id, string Sku, decimal Price, string CurrencyCode = "EUR");

/// <summary>Hears what the store has to say, also about purchases of earlier days that were never confirmed.</summary>
public interface IPurchaseListener
{
    void StoreOpened();
    void Bought(StoreProduct product, PurchaseReceipt receipt);

    /// <summary>The player has thought better of it, or could not pay.</summary>
    void NotBought(StoreProduct product);
}

/// <summary>
/// The computer's store in miniature. It takes no money and says so, but keeps its books like a real one: a purchase
/// stays in them until the game confirms that the player has got it.
/// </summary>
public class PurchaseStore
{
    /// <summary>Notices of the game open above the question, not in its place.</summary>
    const int Channel = 2;

    IReadOnlyList<StoreProduct> products = [];
    IPurchaseListener? listener;
    string buyer = "";

    /// <param name="player">Each has books of his own, so that nobody gets what another one has paid for.</param>
    public virtual void Open(string player, IReadOnlyList<StoreProduct> sold, IPurchaseListener hears)
    {
        products = sold;
        listener = hears;
        buyer = player;
        hears.StoreOpened();
        foreach (var product in sold) Deliver(product);
    }

    public virtual StoreProduct? Find(string id) => products.FirstOrDefault(product => product.Id == id);

    /// <summary>What is paid for and has not arrived yet is not paid for again.</summary>
    public virtual void Buy(StoreProduct product)
    {
        if (!Deliver(product)) Ask(product);
    }

    public virtual void Confirm(StoreProduct product) => SaveManager.DeleteKey(KeyOf(product));

    void Ask(StoreProduct product)
    {
        var isPaid = false;
        WindowController.Instance.ForceOpen(null, Window.Type.GenericPopup, Channel, new GenericPopupWindow.Data
        {
            titleId = "text_offers_" + product.Id,
            description = LocalizationManager.GetText("text_checkout", $"{product.Price} {product.CurrencyCode}"),
            actionList = [new("button_cancel", style: Red), new("text_checkout_pay", () => isPaid = Pay(product), Green)],
            closeAction = () =>
            {
                if (!isPaid) listener!.NotBought(product);
            },
        });
    }

    bool Pay(StoreProduct product)
    {
        SaveManager.SetString(KeyOf(product), Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(16)));
        return Deliver(product);
    }

    /// <returns>Whether there was something to deliver.</returns>
    bool Deliver(StoreProduct product)
    {
        if (SaveManager.GetString(KeyOf(product)) is not { } purchase) return false;
        listener!.Bought(product, new(purchase, product.Sku));
        return true;
    }

    string KeyOf(StoreProduct product) => $"Purchase.{buyer}.{product.Sku}";
}
