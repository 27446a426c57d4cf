#include "hero_shop.h"

#include "base/build_settings.h"
#include "design/design_table.h"
#include "design/goods/shop_item_data.h"
#include "design/units/stat_limits.h"
#include "player/heroes/accessory.h"
#include "player/money.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/rewards.h"
#include "player/shop/purchase_table.h"

static Draft<ShopItemData> ReadLevels(const Table& table) {
    table.CheckSize(size_t(BuildSettings::Instance().limitMaxLevelHero + 1));
    return ReadEach<ShopItemData>(table);
}
static const DesignTable heroLevels("HeroDataLoader/heroExp",
                                    ReadThen<ShopItemData>(ReadLevels, Typed(ItemType::UpLevelHero)));
static const DesignTable heroOffers("HeroDataLoader/heroUnlock", Each<ShopUnlockHeroItemData>(Typed(ItemType::Hero)));

static std::shared_ptr<const ShopItemData> NextLevelOf(const HeroItem& hero) { return heroLevels[hero.level + 1]; }

HeroShop::Experience HeroShop::ExperienceOf(const HeroItem& hero) {
    const float before = StatLimits::GetExpHeroUpLevel(hero.level - 1);
    const float span = StatLimits::GetExpHeroUpLevel(hero.level) - before;
    return {std::clamp(hero.exp - before, 0.f, span), span};
}

bool HeroShop::CanLevelUp(const HeroItem& hero) {
    return hero.IsUnlock() && hero.level < BuildSettings::Instance().limitMaxLevelHero;
}

BaseItem HeroShop::LevelUpPrice(const HeroItem& hero) {
    const auto row = CanLevelUp(hero) ? NextLevelOf(hero) : nullptr;
    if (!row) return {};
    const Experience experience = ExperienceOf(hero);
    const float missing = 1 - experience.progress / experience.span;
    return {0, StatLimits::GetHeroUpLevelPrice(row->price, missing), int(row->itemBuyType)};
}

bool HeroShop::UpLevelHero(HeroItem& hero) {
    if (!CanLevelUp(hero) || !NextLevelOf(hero) || !Profile<Money>().Pay(LevelUpPrice(hero), "hero_up_level"))
        return false;
    hero.AddLevel(1);
    hero.exp = std::max(hero.exp, StatLimits::GetExpHeroUpLevel(hero.level - 1));
    Profile<Progress>().SaveSoon();
    HeroItem::Risen.RaiseGuarded(hero);
    return true;
}

std::shared_ptr<const ShopUnlockHeroItemData> HeroShop::OfferOf(int heroId) { return heroOffers[heroId]; }

bool HeroShop::IsOpen(const ShopUnlockHeroItemData& offer) {
    return offer.mapUnlockId < 1 || Profile<Progress>().HasWonMap(offer.mapUnlockId);
}

bool HeroShop::CanHire(int heroId) {
    const auto offer = OfferOf(heroId);
    return offer && !Profile<Progress>().CheckUnlockHero(heroId) && IsOpen(*offer) &&
           Profile<Money>().CheckCanBuyItem(offer->GetSpentItem(), false);
}

bool HeroShop::UnlockHero(HeroItem& hero) {
    const auto offer = OfferOf(hero.id);
    if (hero.IsUnlock() || !offer || !offer->IsForCurrency(false) || !IsOpen(*offer)) return false;
    return Rewards::Buy(offer->GetSpentItem(), {offer->GetGiftItem().Clone()}, "hero_unlock");
}

static const PurchaseTable forMoney(
    ItemType::Hero, {.source = "hero_unlock", .button = "unlock_hero", .canBuy = [](const ShopItemData& row) {
                         const auto offer = HeroShop::OfferOf(row.id);
                         return offer && !Profile<Progress>().CheckUnlockHero(row.id) && HeroShop::IsOpen(*offer);
                     }});

bool HeroShop::ResetSkill(HeroItem& hero, int gems) {
    if (!hero.IsUnlock() || !Profile<Money>().Pay({0, gems, int(ItemType::Gem)}, "hero_reset_skill")) return false;
    hero.ResetAllLevelSkill();
    Profile<Progress>().SaveSoon();
    return true;
}

bool HeroShop::WearSkin(HeroItem& hero, int skinId) {
    if (!hero.IsUnlock() || !hero.SetSkinSelect(skinId)) return false;
    hero.GetAllSkin().SetWorn(skinId);
    Profile<Accessory>().SaveSoon();
    return true;
}
