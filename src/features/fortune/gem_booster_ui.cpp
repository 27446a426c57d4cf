#include "gem_booster_ui.h"

#include "base/types/game_mode.h"
#include "battle/battle.h"
#include "battle/conduct/spoils.h"
#include "features/worldmap/hub_hooks.h"
#include "player/days/daily.h"
#include "player/profile.h"
#include "screens/item_icon.h"
#include "screens/screen_refresh.h"

REGISTER_COMPONENT(GemBoosterUI)

static Fortune& Luck() { return Profile<Daily>().fortune; }

static const ItemIcon booster(ItemType::GEM_BOOSTER, "Icons/items/gem_booster");
static const HubHooks::Day over(175, [] {
    if (Luck().ClearEndedBooster()) Profile<Daily>().SaveSoon();
    ScreenRefresh::AskIn(double(Luck().BoosterSecondsLeft()));  // its own clock may be folded away
});
static const HubHooks::Button gemBoosterButton(30, HubHooks::RIGHT, "WorldMap/GemBooster",
                                               [] { return Luck().IsBoosterActive(); });

static struct Doubling : Engine::Tracked {
    Doubling() { Spoils::Rewarding.Add<&Doubling::Double>(this); }
    void Double(BattleResult& data) {
        const GameMode mode = Battle::Now().setup.mode;
        if (!Luck().IsBoosterActive() || (mode != GameMode::CAMPAIGN && mode != GameMode::CHALLENGE)) return;
        data.boosterGem = data.gem;
        Luck().boosterGems += data.gem;
        data.gem *= 2;
        Profile<Daily>().SaveSoon();
    }
} doubling;

void GemBoosterUI::Refresh() {
    if (!Luck().IsBoosterActive()) return GetNode().SetActive(false);
    left->SetTimeRemain(Luck().BoosterSecondsLeft());
    if (gems) gems->WritePlain(std::to_string(Luck().boosterGems));
}
