#pragma once
#include "battle/enemies/enemy_kind.h"
#include "battle_hud.h"
#include "ui/image.h"

class Text;

// Calls the next wave. The button stands where the wave's road begins, points to the gate, and shows how dangerous the
// wave is. The first tap shows the enemies, the second one calls the wave.
class StartWaveButton : public Component, public HudPanel, public IUpdatable {
public:
    static inline Event<StartWaveButton*> Opened, Closed;

    Ref<Node> pointer;         // points to the gate
    Ref<Image> nextWaveTimer;  // fills until the wave starts by itself
    Ref<Image> myIcon, myImage;
    Ref<Node> bonus;                   // gold for an early call
    std::vector<std::string> sprites;  // indexed by EnemyKind::Danger
    FIELDS(Component, pointer, nextWaveTimer, myIcon, myImage, bonus, sprites)
    OPERATIONS(Component, OnPressed)

    void Init(const Vec3& place, int id);
    int Id() const { return m_id; }
    const std::vector<int>& Gates() const { return m_gates; }  // all gates whose enemies this button calls
    const Vec3& TargetPosition() const { return m_target; }
    EnemyKind::Danger EnemyDanger() const { return m_enemyDanger; }
    bool IsSelected() const { return m_isSelected; }
    Vec2 homePosition;            // scene position where the button covers nothing while the whole map is visible
    Vec2 homeOffset;              // current offset from homePosition, in canvas units
    void MoveTo(Vec2 place);      // canvas units from the upper left
    Vec2 ScreenPosition() const;  // pixels
    Vec2 ScenePosition() const;   // the scene position under the button

    void Show(float duration);
    void Hide();
    // Whether a tap that began at the real time `tapStart` was meant for this button, which has just been hidden.
    bool IsLateTap(Vec2 pixel, double tapStart) const;
    void MergeGates(StartWaveButton& other);
    void OnPressed();

    void Open() override;
    void Close() override;
    UI_STATE GetUIState() const override { return UI_STATE::SOFT; }
    void UpdateManually() override;

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void UpdateTouchable();
    void ShowSelected(bool isSelected);
    void ShowBonus();
    void Shake(float secondsLeft);
    int m_id = 0;
    std::vector<int> m_gates;
    Vec3 m_target;
    EnemyKind::Danger m_enemyDanger = EnemyKind::Danger::NORMAL;
    bool m_isSelected = false;
    float m_duration = 0, m_time = 0;
    LayoutFrame m_lastFrame;
    double m_hiddenAt = -1e9;
};
