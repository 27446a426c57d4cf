#include "larger_bag.h"

#include "base/build_settings.h"
#include "design/goods/rune_summon_data.h"
#include "design/goods/rune_tables.h"
#include "design/texts/phrases.h"
#include "player/dialogue.h"
#include "player/heroes/accessory.h"
#include "player/money.h"
#include "player/profile.h"

void OfferLargerBag(bool isFull) {
    const RuneBag& bag = Profile<Accessory>().Runes();
    if (bag.CheckMaxNumber() || bag.CheckMaxLimit())
        return Dialogue::Now().Tell(Phrases::GetText("shop/notify_bag_max"));
    const auto row = Tables::runeChests[0];
    const auto price = row ? row->GetExpandSpentItem(bag.limitNumber) : nullptr;
    if (!price) return;
    const BaseItem cost(price->id, -price->quantity, price->Type());
    const int places =
        std::min(row->expandReward.quantity, BuildSettings::Instance().limitMaxInventory - bag.limitNumber);
    Dialogue::Now().Ask(Phrases::GetText(isFull ? "rune/require_expand_bag_full" : "rune/require_expand_bag",
                                         {cost.quantity, Phrases::GetItemName(cost, false), places}),
                        [=](bool isYes) {
                            if (!isYes || !Profile<Money>().Pay(cost, "rune")) return;
                            Accessory& accessory = Profile<Accessory>();
                            accessory.Runes().limitNumber += places;
                            accessory.SaveSoon();
                        });
}
