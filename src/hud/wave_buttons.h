#pragma once
#include "hud_obstacles.h"
#include "start_wave_button.h"

// The buttons that call the next wave, one for each gate. Each stands where its road comes into sight, or as near to
// that as it hides nothing. That place belongs to the map: it stays there while the player looks around.
class WaveButtons : public Component, public IUpdatable {
public:
    static inline Ref<WaveButtons> Instance;
    std::vector<Ref<Node>> avoidedPanels;  // panels that they never cover
    FIELDS(Component, avoidedPanels)
    StartWaveButton* FindButton(int id) const;
    std::vector<Area> Areas() const;  // where they stand, also those that are not shown now
    void UpdateManually() override;

protected:
    void OnCreate() override;
    void OnStart() override;
    void OnDisable() override { UpdateManager::Instance().Unregister(*this); }

private:
    void Show(float duration);  // of the gates that come next; seconds until they do by themselves, 0: never
    void HideAll();
    void ConsumeLateTap(Vec2 pixel);  // it opens nobody's card
    void RegisterButton(const Vec3& place, int id);
    void Merge();  // gates side by side share one button
    void HandleNewWaveStarted(int wave);
    void UpdateObstacles();
    void UpdateHomePositions();
    void MoveButtons(float fraction);  // of the way there
    std::vector<Ref<StartWaveButton>> m_buttons;
    std::vector<Area> m_mapObstacles,
        m_panelObstacles;  // what they have settled beside; the map as it is seen as a whole
    std::vector<Area> m_occupied;
    float m_untilUpdate = 0;
};
