#include "reward_video_item_ui.h"

REGISTER_COMPONENT(RewardVideoItemUI)

void RewardVideoItemUI::SetData(const Gifts& given, int watched, int needed, State state) {
    gifts->SetData(given);
    progress->Set(needed > 0 ? float(watched) / float(needed) : 1);
    count->WritePlain(std::to_string(watched) + "/" + std::to_string(needed));
    watch->GetNode().SetActive(state != TAKEN);
    taken->SetActive(state == TAKEN);
    ready->SetActive(state == OPEN);
}
