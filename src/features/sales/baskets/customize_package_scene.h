#pragma once
#include "design/goods/sale_bundle_item_data.h"
#include "features/events/live_event_scene.h"
#include "ui/toggle.h"

// Baskets with some things in them, and places that the player fills himself.
class CustomizePackageScene : public LiveEventScene {
public:
    Ref<Node> baskets, basket;  // basket: a template with a CustomPackCardUI
    Ref<Toggle> muteToggle;     // does not come by itself any more today
    FIELDS(LiveEventScene, baskets, basket, muteToggle)
    OPERATIONS(LiveEventScene, Explain, SetMuted)
    void Explain() override;
    void SetMuted(int isMuted);

protected:
    LiveEventData& Data() const override;
    void Show() override;

private:
    Rows<CustomBundleItemData> m_rows;
};
