#pragma once
#include "design/upgrades/power_item_data.h"
#include "engine/engine.h"

// Base class of the power items, which the player uses on a place on the map. Lasting effects belong to the missiles
// and units that an item creates. A new item must also be added to PowerType, power_item_tables.cpp and the inventory
// in battle_hud.xml.
class PowerItem : public Component {
public:
    int id = 0;  // a PowerType
    std::string myIcon;
    FIELDS(Component, id, myIcon)
    float cooldown = 0;  // seconds

    void SetData(std::shared_ptr<const PowerItemData> data);  // at the start of each battle
    void Use(const Vec3& place);
    float SecondsLeft() const;  // until it can be used again
    void ReduceCooldown(float seconds);
    float Reach() const { return m_data ? m_data->EffectRadius() : 0; }

protected:
    virtual void OnUse(const Vec3& /*place*/) {}
    const std::shared_ptr<const PowerItemData>& Data() const { return m_data; }
    template<class Row>
    const Row* DataAs() const {
        return dynamic_cast<const Row*>(m_data.get());
    }

private:
    std::shared_ptr<const PowerItemData> m_data;
    double m_readyAt = 0;  // game time
};
