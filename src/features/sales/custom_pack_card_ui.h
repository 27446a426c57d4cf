#pragma once
#include "sale_card_ui.h"
#include "screens/video_ads.h"

class SaleBundleItemData;

// A sale card for a pack with empty slots, which the player fills before the purchase.
class CustomPackCardUI : public SaleCardUI {
public:
    Ref<Node> slots, slot;  // slot: a template with a SelectItemUI
    FIELDS(SaleCardUI, slots, slot)

    // `choices`: the possible gifts for each slot. The player's picks are kept until the purchase, even if the screen
    // closes. `isVideoAvailable`: only for a pack that costs a video; false once the player has taken it.
    void ShowWithChoices(const Pack& pack, std::vector<Gifts> choices, VideoAds::IsAvailable isVideoAvailable = {});
    void Buy() override;

private:
    void ShowSlots();
    void ChooseGift(int slotIndex);
    std::shared_ptr<const SaleBundleItemData> MakePack() const;
    std::vector<Gifts> m_choices;
    Gifts* m_picks = nullptr;  // by slot; null while the slot is empty
    VideoAds::IsAvailable m_isVideoAvailable;
};
