#include "gem_booster_ui.h"

#include "base/types/game_mode.h"
#include "battle/battle.h"
#include "battle/rules/battle_rewards.h"
#include "features/worldmap/hub_hooks.h"
#include "player/days/daily_state.h"
#include "player/profile.h"
#include "screens/item_icon.h"
#include "screens/screen_refresh.h"

REGISTER_COMPONENT(GemBoosterUI)

static FortuneWheelState& Fortune() { return Profile<DailyState>().fortune; }

static const ItemIcon booster(ItemType::GEM_BOOSTER, "Icons/items/gem_booster");
static const HubHooks::PeriodicRefresh boosterExpiry(175, [] {
    if (Fortune().ClearEndedBooster()) Profile<DailyState>().SaveSoon();
    // Removes the button when the booster ends. The button's own countdown does not run while it is folded away.
    ScreenRefresh::RefreshIn(double(Fortune().BoosterSecondsLeft()));
});
static const HubHooks::Button gemBoosterButton(29, HubHooks::RIGHT, "WorldMap/GemBooster",
                                               [] { return Fortune().IsBoosterActive(); });

static struct GemDoubler : Engine::Tracked {
    GemDoubler() { BattleRewards::BeforeGrant.Add<&GemDoubler::DoubleGems>(this); }
    void DoubleGems(BattleResult& data) {
        const GameMode mode = Battle::Current().setup.mode;
        if (!Fortune().IsBoosterActive() || (mode != GameMode::CAMPAIGN && mode != GameMode::CHALLENGE)) return;
        data.boosterGems = data.gems;
        Fortune().boosterGems += data.gems;
        data.gems *= 2;
        Profile<DailyState>().SaveSoon();
    }
} gemDoubler;

void GemBoosterUI::Refresh() {
    if (!Fortune().IsBoosterActive()) return GetNode().SetActive(false);
    remainingTime->StartCountdown(Fortune().BoosterSecondsLeft());
    if (gems) gems->SetPlainText(std::to_string(Fortune().boosterGems));
}
