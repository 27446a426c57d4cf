#include "thank_you_scene.h"

#include "design/config_statics.h"
#include "design/localize_utils.h"
#include "features/events/live_event.h"
#include "features/events/quest_page_ui.h"
#include "player/base_user.h"
#include "screens/pop_up_utils.h"
#include "thank_you_data.h"

REGISTER_COMPONENT(ThankYouScene)

static ThankYouData& ThankYou() { return Profile<ThankYouData>(); }

static const LiveEvent event(
    {.type = EventType::REFUND_EVENT,
     .scene = "EventScene",
     .data = []() -> LiveEventData& { return ThankYou(); },
     .count = [] { return ThankYouData::Quests().CountCanReceive() + ThankYouData::Steps().CountCanReceive(); },
     .refresh = [] { ThankYou().Refresh(); }});

LiveEventData& ThankYouScene::Data() const { return ThankYou(); }

void ThankYouScene::OnCreate() {
    quests->Changed.Add<&ThankYouScene::Refresh>(this);
    untilNext->onFinished.Add<&ThankYouScene::BeginDay>(this);
}

void ThankYouScene::Show() {
    quests->Show(ThankYouData::Quests(), ThankYouData::Steps());
    const int64_t left = ThankYou().today.SecondsLeft();
    if (left >= 0) untilNext->SetTimeRemain(left + 1, "event/bm_refresh_in", "");
}

void ThankYouScene::Explain() {
    using namespace ConfigStatics;
    PopUpUtils::ShowNotifyRequireLargePopup(
        LocalizeUtils::GetText(title.name),
        LocalizeUtils::GetText(rules.name, {EVENT_REFUND_DAILY_PERCENT, EVENT_REFUND_NUMBER_USAGE,
                                            EVENT_REFUND_USAGE_PERCENT, EVENT_REFUND_POINT_INCEASE}));
}
