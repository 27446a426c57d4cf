#pragma once
#include "features/quests/quest_days_ui.h"
#include "screens/remembered.h"
#include "screens/screen.h"
#include "screens/time_remain_ui.h"
#include "ui/progress_bar.h"

// A new player's first week: gifts, quests and packs.
class FirstWeekScene : public Screen {
public:
    Ref<Node> days, dayCell, packs, packCell;  // the cells are templates
    Ref<Node> bag, packTab;                    // shown where things are sold for money
    Ref<Node> fullBag, emptyBag;               // its pictures
    Ref<ProgressBar> taken;                    // days
    Ref<Node> toBag;                           // a template: gifts on their way there
    Ref<TimeRemainUI> clock, untilNext;
    Ref<QuestDaysUI> quests;
    std::vector<Ref<Node>> news;        // by tab
    std::vector<std::string> pictures;  // of packs without a hero, in turn
    FIELDS(Screen, clock, days, dayCell, packs, packCell, bag, packTab, fullBag, emptyBag, taken, toBag, untilNext,
           quests, news, pictures)
    OPERATIONS(Screen, ShowTab, Explain)

    void ShowTab(int tab);
    void Explain();
    void OnOpen() override;
    void Refresh() override;
    std::string Ended() const override;

protected:
    void OnCreate() override;

private:
    enum Tab { GIFTS, QUESTS, PACKS };
    void SetSeen() const;  // what is new on the open tab
    void ShowGifts();
    void ShowPacks();
    void Take(int day);  // from 1
    void FlyToBag(int day, const Gifts& gifts);
    void HandleInBag();
    void Claim(Quest& quest);
    static inline Remembered s_tab;
};
