#include "deep_links.h"

#include "base/log.h"
#include "base/option.h"
#include "base/types/hero_type.h"
#include "design/goods/shop_tables.h"
#include "features/heroes/hero_scene_params.h"
#include "features/offers/sale_bundle_scene.h"
#include "features/shop/shop_tabs.h"
#include "hub_hooks.h"
#include "player/profile.h"
#include "player/progress.h"
#include "screens/screen_stack.h"
#include "screens/shop_scene_params.h"

#include <charconv>

namespace {

bool Open(const ScreenTarget& screen) {
    if (!World::Get().templates.Has(screen.name)) return false;
    ScreenStack::Instance().AddScreen(screen);
    return true;
}

bool PopUp(const ScreenTarget& popup) {
    if (!World::Get().templates.Has(popup.name)) return false;
    ScreenStack::Instance().PopUp(popup);
    return true;
}

bool ShowHero(HeroType hero) { return !Profile<Progress>().IsHeroUnlocked(hero) && Open(HeroSceneParams{int(hero)}); }

bool ShowShop(ShopTab tab) { return Open(ShopSceneParams{int(tab)}); }

bool ShowBundle(int row) {
    const bool exists = Tables::shopPacks.Size() > row;
    return exists && PopUp(SaleBundleParams{row});
}

struct Target {
    const char* name;
    bool (*open)();  // false: nothing has opened
};
// Links may also use the index in this array, so the order must not change.
const Target TARGETS[] = {
    {"none", [] { return false; }},
    {"hero_zozaduv", [] { return ShowHero(HeroType::Tavish); }},
    {"hero_ruzudad", [] { return ShowHero(HeroType::Garrick); }},
    {"hero_dezize", [] { return ShowHero(HeroType::Sable); }},
    {"ice_priestess_tower", [] { return ShowShop(ShopTab::TOWERS); }},
    {"dragoons_tower", [] { return ShowShop(ShopTab::TOWERS); }},
    {"ancient_of_fire_tower", [] { return ShowShop(ShopTab::TOWERS); }},
    {"hunters_of_the_moon_tower", [] { return ShowShop(ShopTab::TOWERS); }},
    {"chest_of_gems", [] { return ShowShop(ShopTab::GEMS); }},
    {"chest_of_crystals", [] { return ShowShop(ShopTab::CRYSTALS); }},
    {"barrel_of_crystals", [] { return ShowShop(ShopTab::CRYSTALS); }},
    {"barrel_of_gems", [] { return ShowShop(ShopTab::GEMS); }},
    {"vault_of_gems", [] { return ShowShop(ShopTab::GEMS); }},
    {"monthly_gems_and_crystals", [] { return PopUp("RequireBuyInvestScene"); }},
    {"expert_pack", [] { return ShowBundle(1); }},
    {"zozaduv_hot_deal", [] { return ShowBundle(16); }},
    {"daily_fortune", [] { return Open("DailyFortune"); }},
};

const Target* Find(const std::string& path) {
    size_t number = 0;
    const auto [end, error] = std::from_chars(path.data(), path.data() + path.size(), number);
    if (error == std::errc() && end == path.data() + path.size())
        return number < std::size(TARGETS) ? &TARGETS[number] : nullptr;
    const auto found = std::ranges::find(TARGETS, path, &Target::name);
    return found == std::end(TARGETS) ? nullptr : found;
}

const HubHooks::AutoPopup pendingLink(70, [] { return DeepLinks::OpenPending(); });

const Option link("--link", "PATH", "opens a place in the game from the world map, such as daily_fortune",
                  [](const std::string& path) {
                      DeepLinks::SetPending(path);
                      return !path.empty();
                  });

}  // namespace

// The path is cleared, or its screen would open again on each visit to the world map.
bool DeepLinks::OpenPending() {
    const Target* target = Find(std::exchange(s_pendingTarget, ""));
    return target && target->open();
}

void DeepLinks::SetPending(const std::string& path) {
    s_pendingTarget = path;
    std::erase_if(s_pendingTarget, [](char letter) { return letter == '/' || letter == '\\'; });
    Log::Info("pathDeeplink: " + s_pendingTarget);
}

void DeepLinks::Open(const std::string& path) {
    if (path.empty()) return;
    SetPending(path);
    if (ScreenStack::Instance().IsScreenActive("WorldMap")) OpenPending();
}
