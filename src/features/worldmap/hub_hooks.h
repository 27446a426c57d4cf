#pragma once
#include "base/badge_type.h"

#include <functional>
#include <string>
#include <vector>

// What features bring to the world map, the player's home between two battles. Each registers its own, in its own
// source file, and the world map runs all of them on each visit, the lowest numbers first:
//
//     static const HubHooks::Day periods(160, [] { QuestLists::Refresh(); });
//     static const HubHooks::Badge badge(BadgeType::MonthlyCard, [] { return int(CanClaim()); });
//     static const HubHooks::Button button(10, HubHooks::BOTTOM, "WorldMap/Quests");
//     static const HubHooks::Popup invitation(35, CupTutorial::Open);
//
// A feature that does not exist leaves nothing behind.
class HubHooks {
public:
    // Something that depends on the day or the hour is brought up to date: many times a day, also when time passes on
    // another screen, but not in a battle, nor before his first visit. What happens once a day is a DayRollover.
    struct PeriodicRefresh {
        PeriodicRefresh(int order, std::function<void()> refresh);
    };
    // How much waits for the player: seen where a template has <object name="News"><BadgeUI type="MonthlyCard"/>. What
    // several features count under one type is added up.
    struct Badge {
        Badge(BadgeType type, std::function<int()> count);
    };
    // A way out of the map: a template based on WorldMap/Room or WorldMap/Shortcut, which says from which map on it is
    // there. Players' scripts find it by the word after the slash. Without isShown it stays from then on; one that is
    // urgent, because it ends today, stands beside those that are folded away.
    enum ButtonArea { BOTTOM, LEFT, RIGHT };  // the plank below; what is on; gifts and offers
    struct Button {
        Button(int order, ButtonArea area, std::string name, std::function<bool()> isShown = {},
               std::function<bool()> isUrgent = {});
    };
    // Tells the player by itself what he would not find elsewhere, or answers false. The first that opens something
    // ends the round, so that he is asked one thing a visit. `git grep -E 'HubHooks::(Popup|Invitation)[ (]'` lists who
    // has which number.
    struct AutoPopup {
        AutoPopup(int order, std::function<bool()> open);
    };
    // Opens by itself what has a button here anyway: once a day under its name, and never while the player is led on.
    // Then its badge has to do. What is for sale asks AutoOfferLimiter, last of all.
    struct DailyPopup {
        DailyPopup(int order, std::string name, std::function<bool()> open);
    };
    // Of this visit: a victory leads him to the next map, a hint points somewhere, or something has opened on the way.
    static inline bool isGuided = false;
    static inline bool hasVisitedMap = false;  // before his first visit there is no day to go on with

    static void RefreshAll();
    static void UpdateBadges();
    static std::vector<std::string> Buttons(ButtonArea area);  // the templates of those that are shown now
    static bool IsUrgent(const std::string& button);
    static bool OpenNextPopup();  // or an invitation: whether one has opened
    // After a popup that has only told him what he got, as if it had not been there: somebody who comes once a day has
    // his daily gift, too.
    static void ContinuePopups();
};
