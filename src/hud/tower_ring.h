#pragma once
#include "battle_hud.h"
#include "tower_button.h"

class TowerSlot;

// The ring of options around a tower slot: towers to build, or actions for the tower that stands there.
class TowerRing : public Component, public HudPanel {
public:
    using ACTION = TowerButton::ACTION;
    static inline Ref<TowerRing> Instance;

    Ref<TowerSlot> towerSlot;
    std::vector<Ref<TowerButton>> buttons;  // by position in the ring
    FIELDS(Component, buttons)
    Event<> hideEvent;

    BaseTower* Tower() const;  // the tower in the slot, which may be a preview; null if the slot is empty
    BaseTower* NextTower(const TowerButton& button) const;  // template of the button's branch, or null
    Vec3 SlotPosition() const;                              // scene position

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
    float m_lift = 0;  // canvas units upward
    void SendTroop(const Vec3& point, bool isSuccess);
    void SendSecondTroop(const Vec3& point, bool isSuccess);
    void EndRally();
    PooledRef<BaseTower> m_rallyTower;  // the tower whose rally point is being chosen
};
