#include "thank_you_page_ui.h"

#include "base/build_settings.h"
#include "design/config_statics.h"
#include "design/texts/phrases.h"
#include "features/events/live_event.h"
#include "features/events/quest_page_ui.h"
#include "player/profile.h"
#include "thank_you_data.h"

REGISTER_COMPONENT(ThankYouPageUI)

static ThankYouData& ThankYou() { return Profile<ThankYouData>(); }

static const LiveEvent event({.type = ThankYouData::TYPE,
                              .scene = "EventScene",
                              .data = []() -> LiveEventData& { return ThankYou(); },
                              .countUnclaimed =
                                  [] {
                                      return ThankYouData::Quests().CountUnclaimed() +
                                             ThankYouData::MilestoneQuests().CountUnclaimed();
                                  },
                              .refresh = [] { ThankYou().Refresh(); },
                              .page = "ThankYou/Page"});

void ThankYouPageUI::Show() { quests->Show(ThankYouData::Quests(), ThankYouData::MilestoneQuests()); }

std::string ThankYouPageUI::Rules() const {
    using namespace ConfigStatics;
    std::string text =
        Phrases::GetText(rules.name, {EVENT_REFUND_DAILY_PERCENT, EVENT_REFUND_NUMBER_USAGE, EVENT_REFUND_USAGE_PERCENT,
                                      BuildSettings::Instance().numberIncreaseOne});
    for (const auto& step : ThankYouData::MilestoneQuests().Quests())
        text += "\n\n" + Phrases::GetText("quest/event_refund_earn", {step->RequiredCount()}) + "\n" +
                Phrases::GetDescription(step->Rewards());
    return text;
}
