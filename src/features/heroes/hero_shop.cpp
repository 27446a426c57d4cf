#include "hero_shop.h"

#include "base/build_settings.h"
#include "design/design_table.h"
#include "design/goods/shop_item_data.h"
#include "design/units/stat_limits.h"
#include "player/heroes/hero_equipment.h"
#include "player/money.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/rewards.h"
#include "player/shop/purchase_handler.h"

static MutableRows<ShopItemData> ReadLevels(const Table& table) {
    table.CheckSize(size_t(BuildSettings::Instance().limitMaxLevelHero + 1));
    return ReadEach<ShopItemData>(table);
}
static const DesignTable heroLevels("HeroDataLoader/heroExp",
                                    ReadWithSteps<ShopItemData>(ReadLevels, SetItemTypes(ItemType::UpLevelHero)));
static const DesignTable heroOffers("HeroDataLoader/heroUnlock",
                                    EachLine<ShopUnlockHeroItemData>(SetItemTypes(ItemType::Hero)),
                                    size_t(HeroType::None));

static std::shared_ptr<const ShopItemData> NextLevelOf(const HeroItem& hero) { return heroLevels[hero.level + 1]; }

HeroShop::Experience HeroShop::ExperienceOf(const HeroItem& hero) {
    const float before = StatLimits::GetLevelUpExp(hero.level - 1);
    const float span = StatLimits::GetLevelUpExp(hero.level) - before;
    return {std::clamp(hero.exp - before, 0.f, span), span};
}

bool HeroShop::CanLevelUp(const HeroItem& hero) {
    return hero.IsUnlocked() && hero.level < BuildSettings::Instance().limitMaxLevelHero;
}

BaseItem HeroShop::LevelUpPrice(const HeroItem& hero) {
    const auto row = CanLevelUp(hero) ? NextLevelOf(hero) : nullptr;
    if (!row) return {};
    const Experience experience = ExperienceOf(hero);
    const float missing = 1 - experience.progress / experience.required;
    return {0, StatLimits::GetLevelUpPrice(row->price, missing), int(row->currency)};
}

bool HeroShop::LevelUpHero(HeroItem& hero) {
    if (!CanLevelUp(hero) || !NextLevelOf(hero) || !Profile<Money>().Pay(LevelUpPrice(hero), "hero_up_level"))
        return false;
    Rewards::Give(BaseItem(hero.id, hero.level + 1, int(ItemType::UpLevelHero)), true, "hero_up_level");
    HeroItem::LevelledUp.RaiseGuarded(hero);
    return true;
}

std::shared_ptr<const ShopUnlockHeroItemData> HeroShop::OfferOf(int heroId) { return heroOffers[heroId]; }

bool HeroShop::IsAvailable(const ShopUnlockHeroItemData& offer) {
    return offer.mapUnlockId < 1 || Profile<Progress>().HasWonMap(offer.mapUnlockId);
}

bool HeroShop::CanAffordHero(int heroId) {
    const auto offer = OfferOf(heroId);
    return offer && !Profile<Progress>().IsHeroUnlocked(heroId) && IsAvailable(*offer) &&
           Profile<Money>().RequireBalance(offer->GetCurrencyPrice(), false);
}

bool HeroShop::UnlockHero(HeroItem& hero) {
    const auto offer = OfferOf(hero.id);
    if (hero.IsUnlocked() || !offer || !offer->IsForCurrency(false) || !IsAvailable(*offer)) return false;
    return Rewards::Buy(offer->GetCurrencyPrice(), {offer->GetGiftItem().Clone()}, "hero_unlock",
                        std::to_string(hero.id));
}

static const PurchaseHandler forMoney(
    ItemType::Hero, {.source = "hero_unlock", .button = "unlock_hero", .canBuy = [](const ShopItemData& row) {
                         const auto offer = HeroShop::OfferOf(row.id);
                         return offer && !Profile<Progress>().IsHeroUnlocked(row.id) && HeroShop::IsAvailable(*offer);
                     }});

bool HeroShop::ResetSkill(HeroItem& hero, int gems) {
    if (!hero.IsUnlocked() || !Profile<Money>().Pay({0, gems, int(ItemType::Gem)}, "hero_reset_skill")) return false;
    hero.ResetSkills();
    Profile<Progress>().SaveSoon();
    return true;
}

bool HeroShop::EquipSkin(HeroItem& hero, int skinId) {
    if (!hero.IsUnlocked() || !hero.SelectSkin(skinId)) return false;
    hero.GetSkins().MarkEquipped(skinId);
    Profile<HeroEquipment>().SaveSoon();
    return true;
}
