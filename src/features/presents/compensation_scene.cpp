#include "compensation_scene.h"

#include "base/sound/sound_manager.h"
#include "compensation_gifts.h"
#include "features/worldmap/hub_hooks.h"
#include "player/compensation.h"
#include "player/profile.h"
#include "player/rewards.h"
#include "player/saving/cloud_copy.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(CompensationScene)

static bool IsWaiting() {
    return !CompensationGifts::All().empty() && !Profile<Compensation>().UserReceivedCompensation();
}

static const HubHooks::Popup popup(80, [] {
    if (!IsWaiting()) return false;
    ScreenStack::Instance().PopUp("RewardCompensationPopupScene");
    return true;
});

void CompensationScene::OnOpen() {
    if (!IsWaiting()) return Close();
    SoundManager::PlayUISound(UiSound::PURCHASE);
    gifts->SetData(CompensationGifts::All());
    Profile<Compensation>().SetReceivedGift();
    Profile<Compensation>().SaveSoon();
    Rewards::AddData(CompensationGifts::All(), true, "worldmap", "compensation_gift");
    CloudCopy::AutoSave("[World Map] Backup when receive compensation gift");
}
