#pragma once
#include "player/runes/rune_bag.h"
#include "ui/button.h"
#include "ui/text.h"

// Base class of the panels that merge, enhance and sell runes. A panel covers the hero; the bag beside it stays usable.
class RuneActionPanel : public Component {
public:
    Ref<Text> details;
    Ref<Button> apply;  // with the price on it
    FIELDS(Component, details, apply)
    OPERATIONS(Component, Apply, Close)

    Event<> changed, closed;
    virtual void Open(const std::shared_ptr<RuneItem>& rune) = 0;
    // Handles a tap in the bag. Returns false if the panel does not use it.
    virtual bool ToggleRune(const std::shared_ptr<RuneItem>&) { return false; }
    virtual bool IsChosen(const RuneItem&) const { return false; }
    virtual void Apply() = 0;
    void Close() { closed.Raise(); }

protected:
    void ShowPrice(const BaseItem& price);  // hidden for 0
    std::shared_ptr<RuneItem> m_rune;
};
