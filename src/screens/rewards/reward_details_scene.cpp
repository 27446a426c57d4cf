#include "reward_details_scene.h"

#include "reward_texts.h"

REGISTER_COMPONENT(RewardDetailsScene)

void RewardDetailsScene::OnOpenWith(const RewardDetails& details) {
    picture->Show(*details.item);
    title->SetText(RewardTexts::Title(*details.item));
    about->SetText(RewardTexts::About(*details.item));
}
