#include "compensation_scene.h"

#include "base/sound/sound_manager.h"
#include "compensation_gifts.h"
#include "features/gift_code/gift_code.h"
#include "features/worldmap/hub_hooks.h"
#include "player/compensation.h"
#include "player/profile.h"
#include "player/saving/cloud_copy.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(CompensationScene)

static bool IsUnclaimed() { return !CompensationGifts::All().empty() && !Profile<Compensation>().HasReceived(); }

static const HubHooks::AutoPopup popup(80, [] {
    if (!IsUnclaimed()) return false;
    // one of the gifts may be the player's choice, which comes next
    ScreenStack::Instance().PopUp("RewardCompensationPopupScene", HubHooks::ContinuePopups);
    return true;
});

void CompensationScene::OnOpen() {
    if (!IsUnclaimed()) return Close();
    SoundManager::PlayUISound(UiSound::PURCHASE);
    gifts->SetData(CompensationGifts::All());
    Profile<Compensation>().SetReceived();
    Profile<Compensation>().SaveSoon();
    GiftCode::Give(CompensationGifts::All(), "worldmap", "compensation_gift");
    CloudCopy::AutoSave("[World Map] Backup when receive compensation gift");
}
