#include "free_chest.h"

#include "base/game_clock.h"
#include "design/config_statics.h"
#include "player/grant_handler.h"

using ConfigStatics::FREE_RUNE_INTERVAL;
static int64_t Now() { return GameClock::Instance().NowInSeconds(); }

void FreeChest::RefreshData() { m_cooldown.UpgradeOldSave(FREE_RUNE_INTERVAL); }
int64_t FreeChest::SecondsLeft() const { return m_cooldown.SecondsLeft(Now()); }
void FreeChest::StartCooldown() { m_cooldown.StartWait(Now(), Now() + FREE_RUNE_INTERVAL); }
void FreeChest::EndCooldown() {
    m_cooldown = {};
    m_cooldown.StartWait(Now(), Now() + 1);
}

static const GrantHandler grantHandler(ItemType::RuneResetTimeFree, [](const Grant& grant) {
    Profile<FreeChest>().EndCooldown();
    grant.Save(Profile<FreeChest>());
});
