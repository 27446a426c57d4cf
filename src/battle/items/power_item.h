#pragma once
#include "design/upgrades/power_item_data.h"
#include "engine/engine.h"

// One of the player's power items in a battle: what happens where he taps. It gets its numbers once for each battle and
// keeps nothing of a use; all that lasts is in its missiles. A new one also joins PowerType, power_item_tables.cpp and
// the bag in battle_hud.xml.
class PowerItem : public Component {
public:
    int id = 0;  // a PowerType
    std::string myIcon;
    FIELDS(Component, id, myIcon)
    float cooldown = 0;  // seconds

    void SetData(std::shared_ptr<const PowerItemData> data);  // of a new battle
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
    double m_readyAt = 0;  // in the battle's time
};
