#pragma once
#include "design/goods/sale_bundle_item_data.h"
#include "features/events/live_event_scene.h"
#include "ui/toggle.h"

// A sale of baskets: packs with some fixed gifts, and slots that the player fills.
class CustomizePackageScene : public LiveEventScene {
public:
    Ref<Node> baskets, basket;  // basket: a template with a CustomPackCardUI
    Ref<Toggle> muteToggle;     // keeps the sale from opening by itself again today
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
