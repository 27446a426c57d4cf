#include "hero_skin_data.h"

#include "base/types/hero_type.h"
#include "base/types/item_type.h"
#include "design/goods/base_item.h"
#include "design/table.h"

void HeroSkinData::ParseData(const Row& row) {
    row.Read("id", id);
    row.Read("hero_id", heroId);
    row.Read("skin_id", skinId);
    row.Read("health", health);
    row.Read("damage", damage);
    row.Read("armor", armor);
    row.Read("magic_resistance", magicResistance);
    row.Read("health_regen", healthRegen);
    row.ReadPercent("attack_speed", attackSpeed);
    row.ReadPercent("range", range);
    row.ReadPercent("crit_rate", critRate);
    row.ReadPercent("crit_damage", critDamage);
    row.ReadPercent("life_steal", lifeSteal);
    row.ReadPercent("movement_speed", movementSpeed);
    row.ReadPercent("respawn_time", respawnTime);
    respawnTime = -respawnTime;
    row.ReadPercent("skill_cooldown", skillCooldown);
}

std::shared_ptr<BaseItem> UnlockableSkin::MakeItem() const {
    ItemType type = ItemType::None;
    if (heroId == int(HeroType::Bram)) type = ItemType::DuviSkin;
    // The others are in the order of the heroes. Cobble has no skins.
    if (heroId >= int(HeroType::Wren) && heroId <= int(HeroType::Tavish))
        type = ItemType(int(ItemType::RivavSkin) + heroId - int(HeroType::Wren));
    if (heroId == int(HeroType::Isolde)) type = ItemType::VudezedSkin;
    return std::make_shared<BaseItem>(skinId, 1, int(type));
}
