#pragma once
#include "live_event_scene.h"

// The page of a small event on the screen that all of them share.
class EventPageUI : public Component {
public:
    std::string icon, backdrop;    // of its tab; behind it
    TextKey title, rules;          // rules: may be none
    Ref<TimeRemainUI> untilReset;  // of pages that begin anew every night
    FIELDS(Component, icon, backdrop, title, rules, untilReset)

    virtual void Show() = 0;  // again after everything that changes the record
    virtual std::string Rules() const;

protected:
    LiveEventScene& Screen() const { return *GetNode().GetInParents<LiveEventScene>(); }
};
