#include "power_item.h"

REGISTER_COMPONENT(Item::BaseItem)

void Item::BaseItem::SetData(std::shared_ptr<const PowerUpItemData> data) {
    m_data = std::move(data);
    if (m_data) cooldown = m_data->Cooldown;
}
