#pragma once
#include "features/events/event_page_ui.h"

class QuestPageUI;

class ThankYouPageUI : public EventPageUI {
public:
    Ref<QuestPageUI> quests;
    FIELDS(EventPageUI, quests)
    void Show() override;
    std::string Rules() const override;
};
