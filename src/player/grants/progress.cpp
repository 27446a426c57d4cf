#include "player/progress.h"
#include "base/build_settings.h"
#include "base/kest_analytics.h"
#include "base/types/names.h"
#include "design/goods/hero_skin_items.h"
#include "design/units/stat_limits.h"
#include "player/codex_progress.h"
#include "player/grant_handler.h"
#include "player/heroes/hero_equipment.h"
#include "player/mine_data.h"
#include "player/money.h"
#include "player/profile.h"
#include "player/rewards.h"

static void SetStars(const Grant& grant, int from) {
    Progress& progress = Profile<Progress>();
    if (!progress.GetMap(grant.item.id)) return;
    for (int id = from; id <= grant.item.id; ++id)
        progress.GetMap(id)->stars = std::clamp(grant.item.quantity, 0, 3 * ConfigMap::MaxNormalStars);
    Profile<Money>().RefreshData();  // recounts the stars
    grant.LogAndSave(progress);
}

static const GrantHandler handlers[] = {
    {ItemType::Power,
     [](const Grant& grant) {
         Progress& progress = Profile<Progress>();
         BaseItem* stock = progress.GetPowerItem(grant.item.id);
         if (!stock) return LogError("[Reward] There is no power item " + std::to_string(grant.item.id));
         stock->quantity += grant.item.quantity;
         if (grant.item.quantity > 0) Progress::ItemsReceived.RaiseGuarded(grant.item.id, grant.item.quantity);
         grant.LogAndSave(progress);
     }},
    {ItemType::Hero,
     [](const Grant& grant) {
         Progress& progress = Profile<Progress>();
         HeroItem* hero = progress.GetHeroItem(grant.item.id);
         if (!hero) return LogError("[Reward] There is no hero " + std::to_string(grant.item.id));
         hero->SetUnlocked(true);
         grant.Log(1);
         grant.Save(progress);
         Progress::HeroUnlocked.RaiseGuarded(grant.item.id, grant.item.quantity);
         KestAnalytics::SetProperty("hero_achieve", progress.CountUnlockedHeroes());
     }},
    {ItemType::UpLevelHero,
     [](const Grant& grant) {  // the quantity is the new level, not an increase
         Progress& progress = Profile<Progress>();
         HeroItem* hero = progress.GetHeroItem(grant.item.id);
         if (!hero) return LogError("[Reward] There is no hero " + std::to_string(grant.item.id));
         hero->exp = StatLimits::GetLevelUpExp(hero->level);
         hero->level = std::clamp(grant.item.quantity, 0, BuildSettings::Instance().limitMaxLevelHero);
         hero->exp =
             std::clamp(hero->exp, StatLimits::GetLevelUpExp(hero->level - 1), StatLimits::GetLevelUpExp(hero->level));
         KestAnalytics::LogHeroLevelUp(hero->level, NameInRange<HeroType, int(HeroType::None)>(hero->GetHeroType()));
         grant.Save(progress);
     }},
    {ItemType::UnlockMap, [](const Grant& grant) { SetStars(grant, grant.item.id); }},
    {ItemType::UnlockMapTo, [](const Grant& grant) { SetStars(grant, 0); }},
    {ItemType::UnlockEncylopedia,
     [](const Grant&) {
         CodexProgress& codex = Profile<CodexProgress>();
         codex.UnlockAllEnemies();
         codex.UnlockAllTowers();
         codex.SaveSoon();
     }},
    {ItemType::CrystalMineLevel,
     [](const Grant& grant) {
         MineData& mine = Profile<MineData>();
         grant.Log(std::max(grant.item.quantity - mine.Level(), 0));
         mine.RaiseLevelTo(grant.item.quantity);
     }},
    {ItemType::CrystalMineStorage, [](const Grant& grant) { Profile<MineData>().SetStorage(grant.item.quantity); }},
};

static void AddSkin(const Grant& grant) {
    const HeroType hero = HeroOfSkin(grant.item.ItemType());
    if (hero == HeroType::None) return;
    HeroEquipment& equipment = Profile<HeroEquipment>();
    equipment.AddSkin(int(hero), grant.item.id);
    grant.LogAndSave(equipment);
}
[[maybe_unused]] static const bool skins = [] {
    for (int type = int(ItemType::DuviSkin); type <= int(ItemType::VudezedSkin); ++type)
        if (IsHeroSkin(ItemType(type))) GrantHandler(ItemType(type), AddSkin);
    return true;
}();

// Items that are replaced by others, which are drawn at random or chosen by the player.
static const GrantHandler lists[] = {
    {ItemType::SpecialItem,
     [](const Grant& grant) {
         Rewards::DrawOrPick(
             {grant.item.Clone()}, [shouldSave = grant.shouldSave, source = grant.source, sourceId = grant.sourceId,
                                    isPurchase = grant.isPurchase](bool, const Gifts& gifts) {
                 for (const auto& gift : gifts)
                     if (gift->ItemType() == ItemType::SpecialItem)
                         LogError("[Reward] The player has not chosen what this is: " + std::to_string(gift->id));
                     else Rewards::Give(*gift, shouldSave, source, sourceId, isPurchase);
             });
     }},
    {ItemType::GiftRandom,
     [](const Grant& grant) {
         if (!FindChances(grant.item)) return LogError("[Reward] There is no chest " + std::to_string(grant.item.id));
         grant.GrantAll(Draw({grant.item.Clone()}));
     }},
};
