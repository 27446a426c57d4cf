#include "reward_details_scene.h"

#include "reward_words.h"

REGISTER_COMPONENT(RewardDetailsScene)

void RewardDetailsScene::OnSet(const std::any& data) {
    const auto* item = std::any_cast<std::shared_ptr<BaseItem>>(&data);
    if (!item || !*item) return Close();
    picture->Show(**item);
    title->Write(RewardWords::Title(**item));
    about->Write(RewardWords::About(**item));
}
