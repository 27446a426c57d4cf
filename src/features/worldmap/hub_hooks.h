#pragma once
#include "base/badge_type.h"

#include <functional>
#include <string>
#include <vector>

// What features add to the world map, where the player is between two battles. Each feature registers its hooks in its
// own source file, so that it can be removed without a change here. The world map runs all hooks on each visit, those
// with the lowest order first:
//
//     static const HubHooks::PeriodicRefresh periods(160, [] { QuestLists::Refresh(); });
//     static const HubHooks::Badge badge(BadgeType::MonthlyCard, [] { return int(CanClaim()); });
//     static const HubHooks::Button button(10, HubHooks::BOTTOM, "WorldMap/Quests");
//     static const HubHooks::AutoPopup tutorial(35, CupTutorial::Open);
class HubHooks {
public:
    // Updates what depends on the day or the hour. Runs many times a day, also while another screen is open, but never
    // in a battle or before the first RefreshAll. Use a DayRollover for what happens once a day.
    struct PeriodicRefresh {
        PeriodicRefresh(int order, std::function<void()> refresh);
    };
    // Counts what waits for the player. Counts of the same type are added up. To show the number, a template contains
    // <object name="News"><BadgeUI type="MonthlyCard"/>.
    struct Badge {
        Badge(BadgeType type, std::function<int()> count);
    };
    enum ButtonArea { BOTTOM, LEFT, RIGHT };  // BOTTOM: a bar; LEFT: events, cup, trials, mine; RIGHT: gifts, offers
    // A button that leads from the map to another screen: a template based on WorldMap/Room or WorldMap/Shortcut, which
    // also says which map unlocks the button. Buttons of the same order are sorted by name. Scripts find the button by
    // the part of the name after the slash. Without `isShown`, an unlocked button is always shown. `isUrgent` marks a
    // button whose offer ends today: it is shown beside the folded buttons.
    struct Button {
        Button(int order, ButtonArea area, std::string name, std::function<bool()> isShown = {},
               std::function<bool()> isUrgent = {});
    };
    // Opens something that the player would not find otherwise, or returns false. Only the first popup that opens is
    // shown on a visit, so each popup needs an order of its own: hooks of the same order run in any order.
    // `git grep -E 'HubHooks::(AutoPopup|DailyPopup)[ (]|autoOpenOrder ='` lists them.
    struct AutoPopup {
        AutoPopup(int order, std::function<bool()> open);
    };
    // What a DailyPopup does while `hasNewMap` is true: WAIT for a visit without a new map, or OPEN_ONCE, which waits
    // only if the popup has opened before. New players unlock a map on nearly every visit.
    enum BeforeNewMap { WAIT, OPEN_ONCE };
    // Opens a screen that also has a button on the map: once a day for each name, and never while
    // `areDailyPopupsBlocked` is true. Offers for sale must also ask AutoOfferLimiter.
    struct DailyPopup {
        DailyPopup(int order, std::string name, std::function<bool()> open, BeforeNewMap beforeNewMap = WAIT);
    };
    static inline bool areDailyPopupsBlocked = false;  // on this visit, since there is a hint or an earlier popup
    static inline bool hasNewMap = false;  // a victory has just unlocked a map, which opens after the popups
    static inline bool hasRefreshedAll = false;

    static void RefreshAll();
    static void UpdateBadges();
    static std::vector<std::string> Buttons(ButtonArea area);  // the templates of the buttons that are shown now
    static bool IsUrgent(const std::string& button);
    static bool OpenNextPopup();  // an AutoPopup or a DailyPopup; false if none has opened
    // Opens the next popup after one that only showed a reward, so that the reward does not replace the daily gift.
    static void ContinuePopups();
};
