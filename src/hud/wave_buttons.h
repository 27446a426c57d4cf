#pragma once
#include "start_wave_button.h"

// The buttons that call the next wave, one for each gate.
class WaveButtons : public Component {
public:
    static inline Ref<WaveButtons> Instance;
    Ref<Node> bossBar;  // stands where buttons of the upper edge would
    FIELDS(Component, bossBar)
    StartWaveButton* ButtonAt(int id) const;
    bool IsBossShown() const { return bossBar && bossBar->IsActive(); }
    float MakeRoom(const StartWaveButton& button, float end) const;  // along its edge, which ends there

protected:
    void OnCreate() override;
    void OnStart() override;

private:
    void Show(float duration);  // of the gates that come next; seconds until they do by themselves, 0: never
    void HideAll();
    void SpendLateTap(Vec2 pixel);  // it opens nobody's card
    void RegisterButton(const Vec3& place, int id);
    void Merge();  // gates side by side share one button
    void HandleNewWaveStarted(int wave);
    std::vector<Ref<StartWaveButton>> m_btnInUsed;
};
