#pragma once
#include "design/goods/gift_list_data.h"
#include "fortune_rewards_ui.h"
#include "lucky_wheel.h"
#include "screens/screen.h"

// Base class of the screens with the daily and the large wheel. The player cannot leave during a spin.
class FortuneScene : public Screen {
public:
    Ref<LuckyWheel> wheel;
    Ref<FortuneRewardsUI> rewards;
    Ref<Button> spin, back;
    FIELDS(Screen, wheel, rewards, spin, back)
    OPERATIONS(Screen, Spin, Explain)

    virtual void Spin() = 0;
    void Explain();

    void OnShow() override;
    void Refresh() override;

protected:
    virtual const Rows<WheelSegmentData>& Segments() const = 0;
    virtual const std::vector<int>& WonSegments() const = 0;  // excluded from the draw
    virtual void ShowWheel();
    virtual void OnStopped(int segment, const WheelSegmentData& row) = 0;
    void StartWheel();
    // `onGiven` records the win; the profile is saved after it. `onSeen` runs when the player has closed the popup.
    void GiveReward(const WheelSegmentData& row, std::function<void()> onGiven, std::function<void()> onSeen = {});
    bool IsTurning() const { return m_drawnSegment >= 0; }

private:
    std::vector<double> Weights() const;
    void OnWheelStopped();
    void SetDrawnSegment(int segment);
    int m_drawnSegment = -1;  // where the wheel will stop; -1: it stands still
};
