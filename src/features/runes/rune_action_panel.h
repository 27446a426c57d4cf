#pragma once
#include "player/runes/rune_bag.h"
#include "ui/button.h"
#include "ui/text.h"

// A place to work on runes. It lies over the hero, the bag stays open beside it.
class RuneActionPanel : public Component {
public:
    Ref<Text> details;
    Ref<Button> apply;  // its price stands in it
    FIELDS(Component, details, apply)
    OPERATIONS(Component, Apply, Close)

    Event<> changed, closed;
    virtual void Open(const std::shared_ptr<RuneItem>& rune) = 0;
    virtual bool ToggleRune(const std::shared_ptr<RuneItem>&) { return false; }  // a tap into the bag: was it for here?
    virtual bool IsChosen(const RuneItem&) const { return false; }
    virtual void Apply() = 0;
    void Close() { closed.Raise(); }

protected:
    void ShowPrice(const BaseItem& price);  // nothing for 0
    std::shared_ptr<RuneItem> m_rune;
};
