#pragma once
#include "hud_obstacles.h"
#include "start_wave_button.h"

// The buttons that call the next wave, one for each gate. Each button stands where its road becomes visible, or at the
// nearest place where it covers nothing. It moves with the map when the player scrolls.
class WaveButtons : public Component, public IUpdatable {
public:
    static inline Ref<WaveButtons> Instance;
    std::vector<Ref<Node>> avoidedPanels;
    FIELDS(Component, avoidedPanels)
    StartWaveButton* FindButton(int id) const;
    std::vector<Area> Areas() const;  // covered by the buttons, including hidden ones
    void UpdateManually() override;

protected:
    void OnCreate() override;
    void OnStart() override;
    void OnDisable() override { UpdateManager::Instance().Unregister(*this); }

private:
    void Show(float duration);  // for the gates of the next wave; duration: seconds until it starts by itself, 0: never
    void HideAll();
    void ConsumeLateTap(Vec2 pixel);  // a tap on a button that has just disappeared selects no unit
    void RegisterButton(const Vec3& place, int id);
    void Merge();  // neighbouring gates share one button
    void HandleNewWaveStarted(int wave);
    void UpdateObstacles();
    void UpdateHomePositions();
    void MoveButtons(float fraction);  // by this fraction of their remaining distance
    std::vector<Ref<StartWaveButton>> m_buttons;
    // Obstacles at the last update. The areas in m_mapObstacles are those in BattleView::WholeMap.
    std::vector<Area> m_mapObstacles, m_panelObstacles;
    std::vector<Area> m_occupied;
    float m_untilUpdate = 0;
};
