#include "item_view_ui.h"
#include "reward_item_ui.h"
#include "ui/ui.h"
#include "ui/widget_held.h"

// A gift inside a button leaves the touch to the button: a tap takes it, chooses it, buys it. Who holds it wants to
// know what it is.
static struct HeldGiftHandler : Engine::Tracked {
    HeldGiftHandler() { WidgetHeld.Add<&HeldGiftHandler::Explain>(this); }
    void Explain(Touchable& held, const Touch& touch) {
        if (!ExplainOne<ItemViewUI>(held, touch)) ExplainOne<RewardItemUI>(held, touch);
    }

    template<class Cell>
    static bool ExplainOne(Touchable& held, const Touch& touch) {
        std::vector<Cell*> cells;
        held.GetNode().GetAll(cells);
        const auto cell = std::ranges::find_if(cells, [&](const Cell* candidate) {
            return candidate->GetNode().IsActive() && Layout::FrameOf(candidate->GetNode()).Contains(touch.at);
        });
        if (cell == cells.end() || !(*cell)->Explain()) return false;
        held.OnTouchLost();  // the release is no tap
        return true;
    }
} heldGift;
