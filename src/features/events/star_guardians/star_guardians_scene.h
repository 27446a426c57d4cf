#pragma once
#include "features/events/live_event_scene.h"
#include "features/events/pack_page_ui.h"
#include "features/events/quest_page_ui.h"
#include "star_swap_ui.h"

// Daily gifts, quests, the exchange of stars, and packs.
class StarGuardiansScene : public LiveEventScene {
public:
    Ref<Node> days, dayCell, swaps, swapCell;  // the cells are templates
    Ref<QuestPageUI> quests;
    Ref<PackPageUI> packs;
    int missedDayPrice = 0;  // in gems
    FIELDS(LiveEventScene, days, dayCell, swaps, swapCell, quests, packs, missedDayPrice)

protected:
    LiveEventData& Data() const override;
    void OnCreate() override;
    void Show() override;

private:
    void ShowDays();
    void ShowSwaps();
    void ShowPacks();
    void OnDayTapped(int day);
    void TakeDay(int day, const BaseItem& price);
    void ConfirmSwap(const StarSwapUI::Offer& offer, int times);
    void Swap(const StarSwapUI::Offer& offer, const Gifts& goods, int times);
    void GivePack(const EventPackUI::Pack& pack);
};
