#pragma once
#include "live_event_scene.h"

// The page of a small event on EventHubScene.
class EventPageUI : public Component {
public:
    std::string icon, backdrop;    // icon: on the tab; backdrop: behind the page
    TextKey title, rules;          // rules may be empty
    Ref<TimeRemainUI> untilReset;  // only on pages that are renewed at midnight
    FIELDS(Component, icon, backdrop, title, rules, untilReset)

    virtual void Show() = 0;  // called again after every change of the event's data
    virtual std::string Rules() const;

protected:
    LiveEventScene& Screen() const { return *GetNode().GetInParents<LiveEventScene>(); }
};
