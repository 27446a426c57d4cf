#include "power_item.h"

REGISTER_COMPONENT(PowerItem)

void PowerItem::SetData(std::shared_ptr<const PowerItemData> data) {
    m_data = std::move(data);
    if (m_data) cooldown = m_data->cooldown;
    m_readyAt = 0;
}

void PowerItem::Use(const Vec3& place) {
    OnUse(place);
    m_readyAt = World::Get().clock.now + double(cooldown);
}

float PowerItem::SecondsLeft() const { return float(std::max(m_readyAt - World::Get().clock.now, 0.0)); }

void PowerItem::ReduceCooldown(float seconds) { m_readyAt -= double(std::max(seconds, 0.0f)); }
