#pragma once
#include "features/events/live_event_scene.h"
#include "features/events/pack_page_ui.h"
#include "features/events/quest_page_ui.h"
#include "star_exchange_ui.h"

// Daily gifts, quests, the exchange of stars, and packs.
class StarGuardiansScene : public LiveEventScene {
public:
    Ref<Node> days, dayCell, offers, offerCell;  // the cells are templates
    Ref<QuestPageUI> quests;
    Ref<PackPageUI> packs;
    int missedDayPrice = 0;  // in gems
    FIELDS(LiveEventScene, days, dayCell, offers, offerCell, quests, packs, missedDayPrice)

protected:
    LiveEventData& Data() const override;
    void OnCreate() override;
    void Show() override;

private:
    void ShowDays();
    void ShowOffers();
    void ShowPacks();
    void OnDayTapped(int day);
    void TakeDay(int day, const BaseItem& price);
    void ConfirmExchange(const StarExchangeUI::Offer& offer, int times);
    void Exchange(const StarExchangeUI::Offer& offer, const Gifts& goods, int times);
    void GivePack(const EventPackUI::Pack& pack);
};
