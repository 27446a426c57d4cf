#pragma once
#include "fortune_scene.h"

// The large wheel, won on a segment of the daily wheel. The player has one spin, and cannot leave before it.
class SuperFortuneScene : public FortuneScene {
public:
    FIELDS(FortuneScene)
    void Spin() override;

protected:
    void OnEnable() override;
    const Rows<WheelSegmentData>& Segments() const override;
    const std::vector<int>& WonSegments() const override { return m_wonSegments; }
    void OnStopped(int segment, const WheelSegmentData& row) override;

private:
    std::vector<int> m_wonSegments;
};
