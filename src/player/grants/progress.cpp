#include "player/progress.h"
#include "base/build_settings.h"
#include "base/kest_analytics.h"
#include "base/types/names.h"
#include "design/base_data.h"
#include "design/goods/hero_skin_items.h"
#include "design/units/stat_limits.h"
#include "player/base_user.h"
#include "player/grant_table.h"
#include "player/guide.h"
#include "player/heroes/accessory.h"
#include "player/heroes/hero_strength.h"
#include "player/mine_data.h"
#include "player/money.h"
#include "player/rewards.h"

static void Changed(HeroItem& hero) {
    hero.UpdatePointSkill();
    HeroStrength::Update(hero.Id);
}

static void SetStars(const Grant& grant, int from) {
    Progress& info = Profile<Progress>();
    if (!info.GetMap(grant.item.Id)) return;
    for (int id = from; id <= grant.item.Id; ++id)
        info.GetMap(id)->Star = std::clamp(grant.item.Quantity, 0, 3 * ConfigMap::MaxNumberStarNormal);
    Profile<Money>().RefreshData();  // counts them
    grant.Log(), grant.Save(info);
}

static const GrantTable progress[] = {
    {ItemType::Power,
     [](const Grant& grant) {
         Progress& info = Profile<Progress>();
         BaseItem* stock = info.GetItem(grant.item.Id);
         if (!stock) return LogError("[Reward] There is no power item " + std::to_string(grant.item.Id));
         stock->Quantity += grant.item.Quantity;
         if (grant.item.Quantity > 0) Progress::ItemsCame.RaiseGuarded(grant.item.Id, grant.item.Quantity);
         grant.Log(), grant.Save(info);
     }},
    {ItemType::Hero,
     [](const Grant& grant) {
         Progress& info = Profile<Progress>();
         HeroItem* hero = info.GetHeroItem(grant.item.Id);
         if (!hero) return LogError("[Hero] Hero null: " + std::to_string(grant.item.Id));
         hero->SetUnlock(true);
         Changed(*hero);
         grant.Log(1), grant.Save(info);
         Progress::HeroJoined.RaiseGuarded(grant.item.Id, grant.item.Quantity);
         KestAnalytics::SetProperty("hero_achieve", info.GetNumberUnlockHero());
     }},
    {ItemType::UpLevelHero,
     [](const Grant& grant) {  // to this level, not by so many
         Progress& info = Profile<Progress>();
         HeroItem* hero = info.GetHeroItem(grant.item.Id);
         if (!hero) return LogError("[Hero] Hero null: " + std::to_string(grant.item.Id));
         hero->Exp = StatLimits::GetExpHeroUpLevel(hero->Level);
         hero->Level = std::clamp(grant.item.Quantity, 0, BuildSettings::Instance().LimitMaxLevelHero);
         hero->Exp = std::clamp(hero->Exp, StatLimits::GetExpHeroUpLevel(hero->Level - 1),
                                StatLimits::GetExpHeroUpLevel(hero->Level));
         Changed(*hero);
         KestAnalytics::LogHeroLevelUp(hero->Level, NameInRange<HeroType, int(HeroType::None)>(hero->GetHeroType()));
         grant.Save(info);
     }},
    {ItemType::UnlockMap, [](const Grant& grant) { SetStars(grant, grant.item.Id); }},
    {ItemType::UnlockMapTo, [](const Grant& grant) { SetStars(grant, 0); }},
    {ItemType::UnlockEncylopedia,
     [](const Grant&) {
         Guide& guide = Profile<Guide>();
         guide.UnlockAllEnemy();
         guide.UnlockAllTower();
         guide.SaveSoon();
     }},
    {ItemType::CrystalMineLevel,
     [](const Grant& grant) {
         MineData& mine = Profile<MineData>();
         grant.Log(std::max(grant.item.Quantity - mine.Level(), 0));
         mine.DeepenTo(grant.item.Quantity);
     }},
    {ItemType::CrystalMineStorage, [](const Grant& grant) { Profile<MineData>().SetStorage(grant.item.Quantity); }},
};

static void AddSkin(const Grant& grant) {
    const HeroType hero = HeroOfSkin(grant.item.ItemType());
    if (hero == HeroType::None) return;
    Accessory& accessory = Profile<Accessory>();
    accessory.AddHeroSkin(int(hero), grant.item.Id);
    grant.Log(), grant.Save(accessory);
}
[[maybe_unused]] static const bool skins = [] {
    for (int type = int(ItemType::DuviSkin); type <= int(ItemType::VudezedSkin); ++type)
        if (IsHeroSkin(ItemType(type))) GrantTable(ItemType(type), AddSkin);
    return true;
}();

// What stands for other things. Those that the player chooses are asked for; the rest is given at once.
static const GrantTable lists[] = {
    {ItemType::SpecialItem,
     [](const Grant& grant) {
         Rewards::CheckGifts(
             {grant.item.Clone()}, [isSaveData = grant.isSaveData, source = grant.source, sourceId = grant.sourceId,
                                    isPurchase = grant.isPurchase](bool, const Gifts& gifts) {
                 for (const auto& gift : gifts)
                     if (gift->ItemType() == ItemType::SpecialItem)
                         LogError("[Reward] Nobody has chosen what this is: " + std::to_string(gift->Id));
                     else Rewards::AddData(*gift, isSaveData, source, sourceId, isPurchase);
             });
     }},
    {ItemType::GiftRandom, [](const Grant& grant) { grant.AddAll(Draw({grant.item.Clone()})); }},
};
