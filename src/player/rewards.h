#pragma once
#include "base/types/hero_type.h"
#include "design/goods/gifts.h"

// The one road by which goods enter and leave the profile: rewards, gifts, purchases and their prices. All that happens
// between two frames is stored in one transaction, so pay and give without waiting in between, and save no section on
// its own meanwhile.
class Rewards {
public:
    // `source` and `sourceId` name the feature in the statistics; `isPurchase`: for real money. Without `shouldSave`
    // the caller marks the sections that change. A kind whose feature does not exist is logged and changes nothing.
    static void Give(const BaseItem& data, bool shouldSave, const std::string& source, const std::string& sourceId = "",
                     bool isPurchase = false);
    static void Give(const BaseItemData& data, bool shouldSave, const std::string& source,
                     const std::string& sourceId = "", bool isPurchase = false);
    static void Give(const Gifts& data, bool shouldSave, const std::string& source, const std::string& sourceId = "",
                     bool isPurchase = false);
    static void Give(const std::vector<RewardItemData>& data, bool shouldSave, const std::string& source,
                     const std::string& sourceId = "", bool isPurchase = false);
    // Takes away, however much there is. Where the player may have too little, use Buy or Money::Pay.
    static void Take(const BaseItem& item, bool shouldSave, const std::string& source, const std::string& sourceId = "",
                     bool isPurchase = false);
    // All or nothing. False, with nothing changed, when the player has too little (he is told) or owns one of the goods
    // already: the second tap of two buys nothing. Choices are made before, by DrawOrPick.
    static bool Buy(const BaseItem& cost, const Gifts& goods, const std::string& source,
                    const std::string& sourceId = "");

    // What a list of gifts really holds: chances are drawn, choices are made by the player, one after the other. Then
    // `callback` hears, once, whether he chose as many as he could; he may also leave, and nothing is called. So a
    // reward counts as taken only in the callback.
    using GiftsCallback = std::function<void(bool isComplete, const Gifts& gifts)>;
    static void DrawOrPick(const Gifts& gifts, GiftsCallback callback);
    static Gifts MergeEqual(const Gifts& gifts);  // equal things as one
    static Gifts WithoutOwned(const Gifts& gifts);
    static Gifts WithoutVipPoints(const Gifts& gifts);
    static Gifts MakeRunes(int star, int level);     // one of each kind
    static Gifts GetGifts(const BaseItemData* row);  // of an offer or a chance; empty for other rows

    static std::string GetAnalyticsCategory(const BaseItem& item);
};
