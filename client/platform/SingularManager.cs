namespace Ostrevalde.Client;

/// <summary>Knows which advertisement led a player here, and wants to hear what he buys. This one tells the log.</summary>
public class AttributionService
{
    public virtual void Start() { }
    public virtual void ReportPurchase(StoreProduct product) => Log.Info($"[{nameof(SingularManager)}] purchase of {product.Sku}");
}

public static class SingularManager
{
    static bool initialized;

    public static AttributionService Service { get; set; } = new();

    public static void Create()
    {
        if (initialized) return;
        initialized = true;
        Service.Start();
    }

    /// <summary>Told once the player has what he bought.</summary>
    public static void SendIAPEvent(StoreProduct product) => Service.ReportPurchase(product);
}
