#pragma once
#include "start_wave_button.h"

// The buttons that call the next wave, one for each gate.
class StartButtonManager : public Component {
public:
    static inline Ref<StartButtonManager> Instance;
    void RegisterButton(const Vec3& place, int id);
    void ShowButton(int id, float duration);  // seconds until the wave comes by itself; 0: it does not
    void HideAllBtn();
    void SortAllBtn();  // gates side by side share one button
    void SetCanShowButton(bool isShow) { m_canShowButton = isShow; }
    StartWaveButton* ButtonAt(int id) const;
    float MakeRoom(const StartWaveButton& button, float end) const;  // along its edge, which ends there

protected:
    void OnCreate() override { Instance = this; }

private:
    std::vector<Ref<StartWaveButton>> m_btnInUsed;
    bool m_canShowButton = true;
};
