#include "reward_details_scene.h"

#include "reward_words.h"

REGISTER_COMPONENT(RewardDetailsScene)

void RewardDetailsScene::OnSet(const RewardDetails& details) {
    picture->Show(*details.item);
    title->Write(RewardWords::Title(*details.item));
    about->Write(RewardWords::About(*details.item));
}
