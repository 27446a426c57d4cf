#include "hub_hooks.h"

#include "base/badges.h"
#include "base/game_clock.h"
#include "base/local_storage.h"
#include "base/sound/sound_manager.h"
#include "screens/screen_refresh.h"
#include "screens/screen_stack.h"

#include <set>

namespace {

template<class Hook>
struct Ordered {
    int order;
    Hook hook;
};

// Static objects add their hooks before main begins, in any order.
template<class Hook>
std::vector<Ordered<Hook>>& All() {
    static std::vector<Ordered<Hook>> all;
    return all;
}

template<class Hook>
void Add(int order, Hook hook) {
    auto& all = All<Hook>();
    all.insert(std::ranges::upper_bound(all, order, {}, &Ordered<Hook>::order), {order, std::move(hook)});
}

struct RefreshHook {
    std::function<void()> refresh;
};
struct BadgeHook {
    BadgeType type;
    std::function<int()> count;
};
struct ButtonHook {
    HubHooks::ButtonArea area;
    std::string name;
    std::function<bool()> isShown, isUrgent;
};
struct PopupHook {
    std::string dailyName;  // set for a DailyPopup, empty for an AutoPopup
    std::function<bool()> open;
    HubHooks::BeforeNewMap beforeNewMap = HubHooks::WAIT;
};

}  // namespace

HubHooks::PeriodicRefresh::PeriodicRefresh(int order, std::function<void()> refresh) {
    Add(order, RefreshHook{std::move(refresh)});
}
HubHooks::Badge::Badge(BadgeType type, std::function<int()> count) { Add(0, BadgeHook{type, std::move(count)}); }
HubHooks::Button::Button(int order, ButtonArea area, std::string name, std::function<bool()> isShown,
                         std::function<bool()> isUrgent) {
    Add(order, ButtonHook{area, std::move(name), std::move(isShown), std::move(isUrgent)});
}
HubHooks::AutoPopup::AutoPopup(int order, std::function<bool()> open) { Add(order, PopupHook{{}, std::move(open)}); }
HubHooks::DailyPopup::DailyPopup(int order, std::string name, std::function<bool()> open, BeforeNewMap beforeNewMap) {
    Add(order, PopupHook{std::move(name), std::move(open), beforeNewMap});
}

// An error in one feature must not stop the others or keep the player from the maps.
void HubHooks::RefreshAll() {
    hasRefreshedAll = true;
    for (const auto& [order, hook] : All<RefreshHook>()) RunGuarded("periodic refresh", hook.refresh);
}

// Nothing is refreshed during a battle, so that the battle ends on the day on which it began.
static struct RefreshListener : Engine::Tracked {
    RefreshListener() {
        ScreenRefresh::timePassed.Add<&RefreshListener::OnTime>(this);
        ScreenRefresh::refreshing.Add<&RefreshListener::OnRefresh>(this);
    }
    static bool IsOutsideBattle() {
        return HubHooks::hasRefreshedAll && ScreenStack::Instance().MainScreenName() != "GamePlay";
    }
    void OnTime() {
        if (IsOutsideBattle()) HubHooks::RefreshAll();
    }
    void OnRefresh() {
        if (IsOutsideBattle()) HubHooks::UpdateBadges();
    }
} refreshListener;

void HubHooks::UpdateBadges() {
    std::map<BadgeType, int> sums;
    for (const auto& [order, badge] : All<BadgeHook>()) {
        int& sum = sums[badge.type];
        RunGuarded("badge", [&, &count = badge.count] { sum += count(); });
    }
    for (const auto& [type, count] : sums) Badges::Set(type, count);
}

std::vector<std::string> HubHooks::Buttons(ButtonArea area) {
    std::set<std::pair<int, std::string>> shown;  // also sorts by name, since hooks are added in any order
    for (const auto& [order, button] : All<ButtonHook>())
        if (button.area == area && (!button.isShown || button.isShown())) shown.emplace(order, button.name);
    std::vector<std::string> names;
    for (const auto& [order, name] : shown) names.push_back(name);
    return names;
}

bool HubHooks::IsUrgent(const std::string& button) {
    return std::ranges::any_of(All<ButtonHook>(), [&](const Ordered<ButtonHook>& entry) {
        return entry.hook.name == button && entry.hook.isUrgent && entry.hook.isUrgent();
    });
}

static std::string LastDayKey(const PopupHook& popup) { return "opened_by_itself/" + popup.dailyName; }

static bool MustWait(const PopupHook& popup) {
    if (popup.dailyName.empty()) return false;
    const int lastDay = LocalStorage::Get().GetInt(LastDayKey(popup));
    const bool isFirstTime = lastDay == 0;
    if (HubHooks::hasNewMap && !(isFirstTime && popup.beforeNewMap == HubHooks::OPEN_ONCE)) return true;
    return HubHooks::areDailyPopupsBlocked || lastDay == int(GameClock::Instance().NowInDays());
}

bool HubHooks::OpenNextPopup() {
    for (const auto& [order, popup] : All<PopupHook>()) {
        if (MustWait(popup)) continue;
        bool isOpen = false;
        RunGuarded("automatic popup", [&] { isOpen = popup.open(); });
        if (!isOpen) continue;
        if (!popup.dailyName.empty()) {
            LocalStorage::Get().SetInt(LastDayKey(popup), int(GameClock::Instance().NowInDays()));
            SoundManager::PlayUISound(UiSound::POPUP_OPEN);
        }
        return true;
    }
    return false;
}

void HubHooks::ContinuePopups() {
    if (ScreenStack::Instance().IsScreenActive("WorldMap")) OpenNextPopup();
}
