#include "hub_hooks.h"
#include "player/base_user.h"
#include "player/info.h"
#include "player/mine_data.h"
#include "player/reward_utils.h"
#include "screens/pop_up_utils.h"

// The crystal mine has no screen yet, and two of the three upgrade trees are opened with its crystals alone. So the
// diggers bring a full load to the world map themselves.
static constexpr int kMapOfTheMine = 9;

static const HubHooks::Popup load(115, [] {
    MineData& mine = Profile<MineData>();
    if (!Profile<Info>().CheckUnlockMap(kMapOfTheMine) || !mine.IsMineStorageFull()) return false;
    const BaseItem crystals(0, mine.GetCrystalToCollect(), int(ItemType::Crystal));
    mine.CollectCrystal();
    RewardUtils::AddData(crystals, true, "crystal_mine");
    PopUpUtils::ShowGiftPopup(crystals);
    return true;
});
