#pragma once
#include "design/goods/sale_bundle_item_data.h"

// A pack together with the gifts that the player has chosen for it. Keeps both together until the payment arrives.
class CustomizedPack : public SaleBundleItemData {
public:
    CustomizedPack(std::shared_ptr<const SaleBundleItemData> pack, Gifts picks)
        : SaleBundleItemData(*pack), m_pack(std::move(pack)), m_chosenGifts(std::move(picks)) {}
    Gifts GetGifts() const override;

private:
    std::shared_ptr<const SaleBundleItemData> m_pack;
    Gifts m_chosenGifts;
};
