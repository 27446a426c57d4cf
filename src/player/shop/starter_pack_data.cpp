#include "starter_pack_data.h"

#include "base/game_clock.h"
#include "base/lived_time.h"
#include "design/config_statics.h"
#include "design/remote_config_manager.h"
#include "player/base_user.h"
#include "player/progress.h"

// There are two forms of the pack. The other one comes later, and goes on after something has been bought.
static bool IsOtherForm() { return RemoteConfigManager::Instance().GetBoolValue("starter_pack_index"); }
static bool IsMapPassed() { return Profile<Progress>().CheckUnlockMap(IsOtherForm() ? 4 : 2); }

void StarterPackData::DescribeSaved(SavedFields& saved) {
    saved("01", _isStarterUser), saved("02", _timeEnd), saved("03", _isPurchase), saved("04", _isCheckStarterUser);
    saved("05", _purchaseEventData);
    saved.WriteOnly("isOpenScene", isOpenScene);
}

void StarterPackData::CheckStarterUser() {
    if (std::exchange(_isCheckStarterUser, true)) return;
    _isStarterUser = !IsMapPassed();
    SaveSoon();
}

bool StarterPackData::CheckCanOpen() const {
    return GameClock::Instance().IsSyncedTimeWithServer() && _isStarterUser && (!_isPurchase || IsOtherForm()) &&
           !IsEndEvent() && IsMapPassed();
}

void StarterPackData::CheckResetTimeOpenEvent() {
    if (!CheckCanOpen()) return;
    const int64_t now = GameClock::Instance().NowInSeconds();
    if (_timeEnd == 0) _timeEnd = now + ConfigStatics::STATER_PACK_DURATION;
    else if (!LivedTime::BringBack(_timeEnd, now, ConfigStatics::STATER_PACK_DURATION)) return;
    SaveSoon();
}

int64_t StarterPackData::GetTimeRemain() const { return _timeEnd - GameClock::Instance().NowInSeconds(); }
