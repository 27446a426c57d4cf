#include "design/goods/gifts.h"
#include "design/goods/hero_skin_items.h"
#include "design/goods/sale_bundle_item_data.h"
#include "design/units/hero_skin_data.h"
#include "design/units/hero_tables.h"
#include "money.h"
#include "player/heroes/accessory.h"
#include "profile.h"
#include "progress.h"

// What rows ask of the player's profile.

static bool HasSkin(const BaseItemData& row) { return Profile<Accessory>().CheckSkinOwner(row.ItemType(), row.id); }

static const OwnedKind hero(ItemType::Hero,
                            [](const BaseItemData& row) { return Profile<Progress>().CheckUnlockHero(row.id); });

[[maybe_unused]] static const bool skins = [] {
    for (int type = int(ItemType::DuviSkin); type <= int(ItemType::VudezedSkin); ++type)
        if (IsHeroSkin(ItemType(type))) OwnedKind(ItemType(type), HasSkin);
    return true;
}();

static const GiftKind lackingHeroes(ItemType::AllHeroNotUnlocked, [](Gifts& gifts, const BaseItemData&) {
    for (const HeroItem* hero : Profile<Progress>().GetListHeroNotUnlock()) AddGift(gifts, hero->id, 1, ItemType::Hero);
});

static const GiftKind lackingSkins(ItemType::AllSkinNotUnlock, [](Gifts& gifts, const BaseItemData&) {
    for (const auto& look : Tables::looks)
        if (!Profile<Accessory>().CheckSkinOwner(look->heroId, look->skinId)) gifts.push_back(look->GetSkinItem());
});

bool SaleBundleConditionData::IsPassCondition() const {
    const Progress& info = Profile<Progress>();
    switch (conditionType) {
        case SaleBundleConditionType::PassMap:
            return info.HasWonMap(conditionValue);
        case SaleBundleConditionType::HeroOwner:
            return Profile<Progress>().CheckUnlockHero(conditionValue);
        case SaleBundleConditionType::RequireVip:
            return Profile<Money>().VipCurrent() >= float(conditionValue);
        case SaleBundleConditionType::AnyTime:
            return true;
        case SaleBundleConditionType::NormalStar:
            return info.GetNormalStar() >= conditionValue;
        case SaleBundleConditionType::NightmareStar:
            return info.GetNightmareStar() >= conditionValue;
        case SaleBundleConditionType::ChallengeStar:
            return info.GetChallengeStar() >= conditionValue;
        default:
            return false;
    }
}
