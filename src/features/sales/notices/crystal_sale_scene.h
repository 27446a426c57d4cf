#pragma once
#include "features/events/live_event_scene.h"
#include "ui/toggle.h"

enum class CrystalSale { CHEAPER, MORE };
ENUM_NAMES(CrystalSale, CHEAPER, MORE)

// Announces a crystal sale, with a button that opens the shop.
class CrystalSaleScene : public LiveEventScene {
public:
    CrystalSale sale = CrystalSale::CHEAPER;
    Ref<Toggle> muteToggle;  // keeps the sale from opening by itself again today
    Ref<Text> description;   // {0} is the bonus in percent
    FIELDS(LiveEventScene, sale, muteToggle, description)
    OPERATIONS(LiveEventScene, SetMuted, GoToShop)
    void SetMuted(int isMuted);
    void GoToShop();

protected:
    LiveEventData& Data() const override;
    void Show() override;
};
