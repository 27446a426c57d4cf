#pragma once
#include "design/goods/sale_bundle_item_data.h"

// A copy of a pack that also contains the gifts that the player has chosen, since the payment may arrive much later.
class CustomizedPack : public SaleBundleItemData {
public:
    CustomizedPack(std::shared_ptr<const SaleBundleItemData> pack, Gifts picks)
        : SaleBundleItemData(*pack), m_pack(std::move(pack)), m_chosenGifts(std::move(picks)) {}
    Gifts GetGifts() const override;

private:
    std::shared_ptr<const SaleBundleItemData> m_pack;
    Gifts m_chosenGifts;
};
