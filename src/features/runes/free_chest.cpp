#include "free_chest.h"

#include "base/game_clock.h"
#include "design/config_statics.h"
#include "player/grant_table.h"

using ConfigStatics::RUNE_FREE_OPEN_TIME;
static int64_t Now() { return GameClock::Instance().NowInSeconds(); }

void FreeChest::RefreshData() { m_wait.Adopt(RUNE_FREE_OPEN_TIME); }
int64_t FreeChest::SecondsLeft() const { return m_wait.SecondsLeft(Now()); }
void FreeChest::Take() { m_wait.Wait(Now(), Now() + RUNE_FREE_OPEN_TIME); }
void FreeChest::EndWait() {
    m_wait = {};
    m_wait.Wait(Now(), Now() + 1);
}

static const GrantTable given(ItemType::RuneResetTimeFree, [](const Grant& grant) {
    Profile<FreeChest>().EndWait();
    grant.Save(Profile<FreeChest>());
});
