#include "reminder.h"

#include "notification_config.h"
#include "player/mine_data.h"
#include "player/profile.h"

#include <ctime>

static std::vector<Reminder>& Registered() {
    static std::vector<Reminder> all;
    return all;
}

Reminder::Reminder(int id_, std::vector<const char*> keys_, Plan plan_)
    : id(id_), keys(std::move(keys_)), plan(std::move(plan_)) {
    Registered().insert(std::ranges::upper_bound(Registered(), id, {}, &Reminder::id), *this);
}

const std::vector<Reminder>& Reminder::All() { return Registered(); }

static std::tm LocalTime(int64_t moment) {
    const time_t seconds = time_t(moment);
    std::tm local{};
    localtime_r(&seconds, &local);
    return local;
}

int64_t Reminder::Noon(int64_t now, int daysLater) {
    std::tm local = LocalTime(now);
    local.tm_mday += daysLater;
    local.tm_hour = 12;
    local.tm_min = local.tm_sec = 0;
    local.tm_isdst = -1;  // let mktime find out whether daylight saving time applies
    return int64_t(mktime(&local));
}

static const Reminder threeDaysAway(1, {"notification/notif_off_offline_3_days_detail"},
                                    [](int64_t now) { return Reminder::Noon(now, 3); });

static const Reminder sunday(2, {"notification/notif_off_weekend_detail"}, [](int64_t now) {
    const std::tm local = LocalTime(now);
    return local.tm_wday == 0 && local.tm_hour >= 12 ? 0 : Reminder::Noon(now, (7 - local.tm_wday) % 7);
});

// Crystals cannot be collected during an upgrade, so wait until the mine is full and the upgrade is finished.
static const Reminder fullMine(3, {"notification/notif_local_crystal_detail"}, [](int64_t now) {
    const auto& mine = Profile<MineData>();
    const int64_t seconds = mine.SecondsToFull();
    return (seconds > 0 || mine.IsUpgrading()) && Profile<NotificationConfig>().IsCrystalMineOn()
               ? now + std::max(seconds, mine.GetRemainingUpgradeTime())
               : 0;
});
