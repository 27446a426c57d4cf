#include "reward_video_item_ui.h"

#include "ui/tween_clips.h"

REGISTER_COMPONENT(RewardVideoItemUI)

void RewardVideoItemUI::SetData(const Gifts& given, int watched, int needed, State state) {
    gifts->SetData(given);
    progress->Set(needed > 0 ? float(watched) / float(needed) : 1);
    count->SetPlainText(std::to_string(watched) + "/" + std::to_string(needed));
    watch->GetNode().SetActive(state != TAKEN);
    takenMark->SetActive(state == TAKEN);
    readyMark->SetActive(state == OPEN);
}

void RewardVideoItemUI::Rattle() {
    if (readyMark->IsActive() && watch->interactable) Get<TweenClips>()->Play("rattle");
}
