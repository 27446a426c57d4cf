#pragma once
#include "features/quests/quest_days_ui.h"
#include "screens/remembered_index.h"
#include "screens/screen.h"
#include "screens/time_remain_ui.h"
#include "ui/progress_bar.h"

// A new player's first week: gifts, quests and packs.
class FirstWeekScene : public Screen {
public:
    Ref<Node> days, dayCell, packs, packCell;  // the cells are templates
    Ref<Node> bag, packTab;                    // hidden if nothing is sold for money
    Ref<Node> fullBag, emptyBag;               // pictures of the bag
    Ref<ProgressBar> takenDays;                // share of the days whose gift is taken
    Ref<Node> take;                            // a button in the countdown's place while a gift is ready
    Ref<Node> flyingGifts;                     // a template: gifts on their way to the bag
    Ref<TimeRemainUI> clock, untilNext;
    Ref<QuestDaysUI> quests;
    std::vector<Ref<Node>> badges;      // by tab
    std::vector<std::string> pictures;  // for packs without a hero, used in turn
    FIELDS(Screen, clock, days, dayCell, packs, packCell, bag, packTab, fullBag, emptyBag, takenDays, take, flyingGifts,
           untilNext, quests, badges, pictures)
    OPERATIONS(Screen, ShowTab, TakeReady, Explain)

    void ShowTab(int tab);
    void TakeReady() { Take(m_readyDay); }
    void Explain();
    void OnOpen() override;
    void Refresh() override;
    std::string ExpiredMessage() const override;

protected:
    void OnCreate() override;

private:
    enum Tab { GIFTS, QUESTS, PACKS };
    void MarkTabSeen() const;  // marks what the open tab shows as seen
    void ShowGifts();
    void ShowPacks();
    void Take(int day);  // from 1
    void FlyToBag(int day, const Gifts& gifts);
    void OnGiftsInBag();
    void Claim(Quest& quest);
    int m_readyDay = 0;  // the first whose gift can be taken; 0: none
    static inline RememberedIndex s_tab;
};
