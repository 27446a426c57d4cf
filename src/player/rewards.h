#pragma once
#include "base/types/hero_type.h"
#include "design/goods/gifts.h"

// Gifts with the source that analytics reports for them.
struct SourcedGifts {
    struct Source {
        std::string name, id;  // the ID may be empty
        bool operator==(const Source&) const = default;
    } source;
    Gifts gifts;
};

// The only way to add items to the profile or take them out: rewards, gifts, purchases and their prices. All changes
// within one frame are saved in one transaction. So take the price and give the goods in the same frame, and do not
// call SaveNow in between.
class Rewards {
public:
    // `source` and `sourceId` name the feature in analytics. `isPurchase` means for real money. Without `shouldSave`
    // the caller must save the changed sections. An item type without a GrantHandler is logged and ignored.
    static void Give(const BaseItem& data, bool shouldSave, const std::string& source, const std::string& sourceId = "",
                     bool isPurchase = false);
    static void Give(const BaseItemData& data, bool shouldSave, const std::string& source,
                     const std::string& sourceId = "", bool isPurchase = false);
    static void Give(const Gifts& data, bool shouldSave, const std::string& source, const std::string& sourceId = "",
                     bool isPurchase = false);
    static void Give(const std::vector<RewardItemData>& data, bool shouldSave, const std::string& source,
                     const std::string& sourceId = "", bool isPurchase = false);
    // Removes the item even if the player has too little. To check the balance first, use Buy or Money::Pay.
    static void Deduct(const BaseItem& item, bool shouldSave, const std::string& source,
                       const std::string& sourceId = "", bool isPurchase = false);
    // Takes the cost and gives all goods. Returns false and changes nothing if the player has too little or already
    // owns one of the goods, as after a double tap. Goods that the player can choose must be resolved with DrawOrPick
    // first.
    static bool Buy(const BaseItem& cost, const Gifts& goods, const std::string& source,
                    const std::string& sourceId = "");

    // Resolves a list of gifts: draws random items and asks the player for each choice. Then calls `callback` once;
    // `isComplete` is false if the player chose fewer items than allowed. The callback is never called if the player
    // leaves without choosing, so mark a reward as taken only in the callback.
    using GiftsCallback = std::function<void(bool isComplete, const Gifts& gifts)>;
    static void DrawOrPick(const Gifts& gifts, GiftsCallback callback);
    // The same for gifts of several sources. Calls `callback` only if all lists are complete.
    using SourcesCallback = std::function<void(const std::vector<SourcedGifts>& lists)>;
    static void DrawOrPickEach(std::vector<SourcedGifts> lists, SourcesCallback callback);
    static Gifts GiveEach(const std::vector<SourcedGifts>& lists);  // also saves; returns all gifts, merged
    static Gifts MergeEqual(const Gifts& gifts);                    // adds up the quantities of equal items
    // Omits heroes, skins and towers that the player owns. "All missing heroes" becomes one item for each hero.
    static Gifts WithoutOwned(const Gifts& gifts);
    static Gifts WithoutVipPoints(const Gifts& gifts);
    static Gifts MakeRunes(int star, int level);     // one rune of each type
    static Gifts GetGifts(const BaseItemData* row);  // for bundles and random gifts; empty for other rows

    static std::string GetAnalyticsCategory(const BaseItem& item);
};
