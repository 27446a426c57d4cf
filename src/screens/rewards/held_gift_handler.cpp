#include "item_view_ui.h"
#include "reward_item_ui.h"
#include "ui/ui.h"
#include "ui/widget_held.h"

// Gifts inside a button do not react to taps: these belong to the button, for example to take or buy the gift. To see
// its details, the player holds the gift.
static struct HeldGiftHandler : Engine::Tracked {
    HeldGiftHandler() { widgetHeld.Add<&HeldGiftHandler::Explain>(this); }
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
        held.OnTouchLost();  // so that the release does not count as a tap
        return true;
    }
} heldGift;
