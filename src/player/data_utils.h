#pragma once
#include "design/goods/gifts.h"

class ShopItemData;

// What shops and offers ask about their goods.
class DataUtils {
public:
    static bool CheckCanBuyItem(const BaseItem& item);  // the player does not have it yet, or can use more of it
    static bool CanBuyBundle(const ShopItemData& row);  // all that is in it
    static bool CanBuyBundle(const Gifts& items);       // false for none

    static std::shared_ptr<BaseItem> ParseSplitFromString(const std::string& text,
                                                          char separator);                   // "id@quantity@type"
    static bool isNumeric(const std::string& text);                                          // a whole number
    static int GetStateAnalytics(bool isVictory, bool isFinishGame);                         // won 0, lost 1, left 2
    static std::shared_ptr<BaseItem> FindTavishLaunchSelectedHero(const ShopItemData& row);  // the chosen one, or none
};
