#pragma once
#include "battle_hud.h"
#include "tower_button.h"

class TowerSlot;

// The ring of options around a place for a tower: what can be built there, or done with the tower that stands there.
class TowerRing : public Component, public HudPanel {
public:
    using ACTION = TowerButton::ACTION;
    static inline Ref<TowerRing> Instance;

    Ref<TowerSlot> towerSlot;               // the place it belongs to
    std::vector<Ref<TowerButton>> buttons;  // by their place on the ring
    FIELDS(Component, buttons)
    Event<> hideEvent;

    BaseTower* Tower() const;                               // on its place, also a preview
    BaseTower* NextTower(const TowerButton& button) const;  // the template of its branch, or none
    Vec3 SlotPosition() const;                              // in the battle

    void Open() override;
    void Close() override;
    UI_STATE GetUIState() const override { return UI_STATE::SOFT; }

protected:
    void OnCreate() override;
    void OnUpdate() override;

private:
    void ShowBuilt(BaseTower& tower);
    void OpenAt(TowerSlot* slot);
    void HandleOnPressed(TowerButton* button, ACTION action);
    void HandleOnConfirmed(TowerButton* button, ACTION action);
    void Follow();
    float LiftAboveHeroes() const;
    float m_lift = 0;  // canvas units
    void SendTroop(const Vec3& point, bool isSuccess);
    void SendSecondTroop(const Vec3& point, bool isSuccess);
    void EndRally();
    PooledRef<BaseTower> m_rallyTower;  // of the troop whose place is being chosen
};
