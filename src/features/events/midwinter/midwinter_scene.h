#pragma once
#include "features/events/exchange_page_ui.h"
#include "features/events/live_event_scene.h"
#include "features/events/pack_page_ui.h"
#include "features/events/quest_page_ui.h"

// Quests with a milestone bar, two pages of packs, and a button to the snowflake exchange.
class MidwinterScene : public LiveEventScene {
public:
    Ref<QuestPageUI> quests;
    Ref<PackPageUI> packs, skinPacks;
    Ref<TimeRemainUI> untilNext;
    Ref<Node> lastDayMessage;  // shown instead of the quests
    FIELDS(LiveEventScene, quests, packs, skinPacks, untilNext, lastDayMessage)
    OPERATIONS(LiveEventScene, OpenExchange)
    void OpenExchange();

protected:
    LiveEventData& Data() const override;
    void Show() override;
};

// Exchanges snowflakes for gifts.
class MidwinterExchangeScene : public LiveEventScene {
public:
    Ref<ExchangePageUI> offers;
    FIELDS(LiveEventScene, offers)

protected:
    LiveEventData& Data() const override;
    void Show() override;
    void OnCreate() override;

private:
    void OnExchanged(int offer);
};
