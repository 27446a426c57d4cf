#include "design/goods/rune_item.h"
#include "design/goods/rune_type_chance_data.h"
#include "player/grant_handler.h"
#include "player/heroes/hero_equipment.h"
#include "player/profile.h"
#include "player/runes/rune_events.h"

static void AddRunes(const Grant& grant, const RuneItem& rune) {
    HeroEquipment& equipment = Profile<HeroEquipment>();
    for (int i = 0; i < rune.quantity; ++i) {
        const RuneType type = rune.id < 0 ? GetRandomRuneType() : rune.RuneType();
        equipment.Runes().AddRune(RuneItem(type, rune.star, rune.level));
    }
    equipment.SaveSoon();
    grant.Log();
    for (int i = 0; i < rune.quantity; ++i) RuneEvents::Received.RaiseGuarded(rune.star);  // once all are in the bag
}

static const GrantHandler runes[] = {
    {ItemType::Rune,
     [](const Grant& grant) {
         const auto* rune = dynamic_cast<const RuneItem*>(&grant.item);
         if (rune) AddRunes(grant, *rune);
         else LogError("[Reward] A rune must be granted as a RuneItem");
     }},
    {ItemType::RuneClearAll,
     [](const Grant& grant) {
         HeroEquipment& equipment = Profile<HeroEquipment>();
         equipment.Runes().Clear();
         grant.Save(equipment);
     }},
};
