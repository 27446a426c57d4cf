#pragma once
#include "design/goods/gifts.h"
#include "screens/rewards/list_item_view_ui.h"
#include "ui/button.h"
#include "ui/progress_bar.h"
#include "ui/text.h"

// One step of the daily videos: its gifts, and how many of its videos have been watched. The box of the open step
// rattles from time to time.
class RewardVideoItemUI : public Component {
public:
    Ref<ListItemViewUI> gifts;
    Ref<Button> watch;
    Ref<Node> takenMark, readyMark;  // readyMark: a light behind the open step
    Ref<ProgressBar> progress;
    Ref<Text> count;
    FIELDS(Component, gifts, watch, takenMark, readyMark, progress, count)

    enum State { LOCKED, OPEN, TAKEN };
    void SetData(const Gifts& given, int watched, int needed, State state);
    void SetCanWatch(bool canWatch) { watch->interactable = canWatch; }

protected:
    void OnEnable() override { InvokeRepeating<&RewardVideoItemUI::Rattle>(0.8f, 2.5f); }

private:
    void Rattle();
};
