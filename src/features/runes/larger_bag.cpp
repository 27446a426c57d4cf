#include "larger_bag.h"

#include "base/build_settings.h"
#include "design/goods/rune_summon_data.h"
#include "design/goods/rune_tables.h"
#include "design/texts/phrases.h"
#include "player/heroes/hero_equipment.h"
#include "player/money.h"
#include "player/player_dialogs.h"
#include "player/profile.h"

void OfferLargerBag(bool isFull) {
    const RuneBag& bag = Profile<HeroEquipment>().Runes();
    if (bag.HasMaxRunes() || bag.HasMaxCapacity())
        return PlayerDialogs::Get().ShowMessage(Phrases::GetText("shop/notify_bag_max"));
    const auto row = Tables::runeChests[0];
    const auto price = row ? row->GetExpansionPrice(bag.capacity) : nullptr;
    if (!price) return;
    const BaseItem cost(price->id, -price->quantity, price->Type());
    const int addedSlots =
        std::min(row->expansionSize.quantity, BuildSettings::Instance().limitMaxInventory - bag.capacity);
    PlayerDialogs::Get().AskYesNo(Phrases::GetText(isFull ? "rune/require_expand_bag_full" : "rune/require_expand_bag",
                                                   {cost.quantity, Phrases::GetItemName(cost, false), addedSlots}),
                                  [=](bool isYes) {
                                      if (!isYes || !Profile<Money>().RequireBalance(cost, true, {}, "rune_expand") ||
                                          !Profile<Money>().Pay(cost, "rune"))
                                          return;
                                      HeroEquipment& equipment = Profile<HeroEquipment>();
                                      equipment.Runes().capacity += addedSlots;
                                      equipment.SaveSoon();
                                  });
}
