#include "design/goods/rune_item.h"
#include "design/goods/rune_rate_type_data.h"
#include "player/grant_table.h"
#include "player/heroes/accessory.h"
#include "player/profile.h"
#include "player/runes/rune_news.h"

static void AddRunes(const Grant& grant, const RuneItem& rune) {
    Accessory& accessory = Profile<Accessory>();
    for (int i = 0; i < rune.quantity; ++i) {
        const RuneType type = rune.id < 0 ? GetRandomRuneType() : rune.RuneType();
        accessory.Runes().AddRune(RuneItem(type, rune.star, rune.level));
    }
    accessory.SaveSoon();
    grant.Log();
    for (int i = 0; i < rune.quantity; ++i) RuneNews::Received.RaiseGuarded(rune.star);  // once all are in the bag
}

static const GrantTable runes[] = {
    {ItemType::Rune,
     [](const Grant& grant) {
         const auto* rune = dynamic_cast<const RuneItem*>(&grant.item);
         if (rune) AddRunes(grant, *rune);
         else LogError("[Data] Progress AddData type rune type fail");
     }},
    {ItemType::RuneClearAll,
     [](const Grant& grant) {
         Accessory& accessory = Profile<Accessory>();
         accessory.Runes().ClearAllRune();
         grant.Save(accessory);
     }},
};
