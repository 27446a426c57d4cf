#pragma once
#include "sale_card_ui.h"
#include "screens/video_ads.h"

class SaleBundleItemData;

// A pack with empty places that the player fills himself before he buys it.
class CustomPackCardUI : public SaleCardUI {
public:
    Ref<Node> slots, slot;  // place: a template with a SelectItemUI
    FIELDS(SaleCardUI, slots, slot)

    // For each place what may go into it. What the player has chosen stays, also while he is elsewhere, until he has
    // bought it. A pack that costs a video says whether he may still have it.
    void ShowWithChoices(const Pack& pack, std::vector<Gifts> choices, VideoAds::IsAvailable isVideoAvailable = {});
    void Buy() override;

private:
    void ShowSlots();
    void ChooseGift(int place);
    std::shared_ptr<const SaleBundleItemData> MakePack() const;
    std::vector<Gifts> m_choices;
    Gifts* m_picks = nullptr;  // none where a place is empty
    VideoAds::IsAvailable m_isVideoAvailable;
};
