using static Ostrevalde.Rules.Wire.GameConstants.Store;

namespace Ostrevalde.Game.Store;

partial class ShopWindow
{
    /// <summary>Offers of a kind, or one that stands for itself.</summary>
    internal sealed record Category(string id, string tabType, int order, IAPData[] iaps)
    {
        static readonly string[] grouped = [TypeHard, TypeSpecialPack, TypeMonthlyOffer, TypeGrowth],
            single = [TypeStarter, TypeHeroPack];

        public bool hidden { get; init; }
        public DateTime? expireDate { get; init; }
        public bool IsOffered => !hidden && !(expireDate < GameTime.UtcNow);

        public static Category[] Sort(IAPData[] iaps) =>
        [
            .. iaps.Where(iap => grouped.Contains(iap.iapType)).GroupBy(iap => iap.iapType, OfKind)
                .Concat(iaps.Where(iap => single.Contains(iap.iapType)).Select(OfOne))
                .OrderBy(category => category.order),
        ];

        static Category OfKind(string type, IEnumerable<IAPData> iaps) =>
            new(type, type, iaps.First().segmentOrder, [.. iaps]);

        static Category OfOne(IAPData iap)
        {
            var status = StoreManager.Instance.GetOfferStatus(iap.id);
            return new(iap.id, TypeHeroPack, iap.segmentOrder, [iap])
            {
                hidden = !status.available, expireDate = status.expireDate,
            };
        }
    }

    /// <summary>Leads to a category. Offers that end say when.</summary>
    sealed class CategoryEntry : View
    {
        Action? choose;
        SideTab tab;
        ExpirableActionButton timer;

        public bool IsOpen { set => tab.IsOpen = value; }

        protected override Component Build(Layout ui)
        {
            tab = ui.SideTab("", "", ActionCategory);
            timer = tab.Object.Add(new ExpirableActionButton(tab.Line));
            return tab;
        }

        public void Show(Category category, Action pressed)
        {
            choose = pressed;
            tab.Icon.Sprite = GetPicture(category);
            tab.Title.Refresh("text_offers_" + category.id);
            tab.Line.IsActive = category.expireDate is not null || category.iaps[0].isOneTime;
            if (category.expireDate is { } end) timer.SetTimer(end);
            else if (tab.Line.IsActive) tab.Line.Refresh("text_one_time_offer");
        }

        static Sprite? GetPicture(Category category) => ResourceHandler.Instance.GetSprite(category.iaps[0].iapType switch
        {
            TypeHard => "icon_hard_currency",
            TypeMonthlyOffer => "card",
            TypeGrowth => "icon_castle",
            TypeStarter => "icon_guild_gift_05",
            TypeHeroPack => "icon_" + category.iaps[0].heroId,
            _ => "icon_chest_gilded",
        });

        void ActionCategory() => choose?.Invoke();
    }
}
