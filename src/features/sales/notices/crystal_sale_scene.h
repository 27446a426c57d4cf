#pragma once
#include "features/events/live_event_scene.h"
#include "ui/toggle.h"

enum class CrystalSale { CHEAPER, MORE };
ENUM_NAMES(CrystalSale, CHEAPER, MORE)

// Tells of a sale of crystals, and leads to it.
class CrystalSaleScene : public LiveEventScene {
public:
    CrystalSale sale = CrystalSale::CHEAPER;
    Ref<Toggle> muteToggle;  // does not come by itself any more today
    Ref<Text> description;   // with {0} for the percents
    FIELDS(LiveEventScene, sale, muteToggle, description)
    OPERATIONS(LiveEventScene, SetMuted, GoToShop)
    void SetMuted(int isMuted);
    void GoToShop();

protected:
    LiveEventData& Data() const override;
    void Show() override;
};
