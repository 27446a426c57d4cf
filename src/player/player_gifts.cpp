#include "design/goods/gifts.h"
#include "design/goods/hero_skin_items.h"
#include "design/goods/sale_bundle_item_data.h"
#include "money.h"
#include "player/heroes/hero_equipment.h"
#include "profile.h"
#include "progress.h"

// Gifts and sale conditions that depend on the player's profile.

static bool HasSkin(const BaseItemData& row) { return Profile<HeroEquipment>().OwnsSkin(row.ItemType(), row.id); }

static const UniqueItem hero(ItemType::Hero,
                             [](const BaseItemData& row) { return Profile<Progress>().IsHeroUnlocked(row.id); });

[[maybe_unused]] static const bool skins = [] {
    for (int type = int(ItemType::DuviSkin); type <= int(ItemType::VudezedSkin); ++type)
        if (IsHeroSkin(ItemType(type))) UniqueItem(ItemType(type), HasSkin);
    return true;
}();

static const GiftKind missingHeroes(ItemType::AllHeroNotUnlocked, [](Gifts& gifts, const BaseItemData&) {
    for (const HeroItem* hero : Profile<Progress>().GetHeroesForSale()) AddGift(gifts, hero->id, 1, ItemType::Hero);
});

static const GiftKind missingSkins(ItemType::AllSkinNotUnlock, [](Gifts& gifts, const BaseItemData&) {
    const Gifts skins = Profile<HeroEquipment>().MissingSkins();
    gifts.insert(gifts.end(), skins.begin(), skins.end());
});

bool SaleBundleConditionData::IsMet() const {
    Progress& progress = Profile<Progress>();
    switch (conditionType) {
        case SaleBundleConditionType::PassMap:
            return progress.HasWonMap(conditionValue);
        case SaleBundleConditionType::HeroOwner:
            return progress.IsHeroUnlocked(conditionValue);
        case SaleBundleConditionType::RequireVip:
            return Profile<Money>().VipLevel() >= float(conditionValue);
        case SaleBundleConditionType::AnyTime:
            return true;
        case SaleBundleConditionType::NormalStar:
            return progress.CountNormalStars() >= conditionValue;
        case SaleBundleConditionType::NightmareStar:
            return progress.CountNightmareStars() >= conditionValue;
        case SaleBundleConditionType::ChallengeStar:
            return progress.CountHellStars() >= conditionValue;
        default:
            return false;
    }
}
