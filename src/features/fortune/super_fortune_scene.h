#pragma once
#include "fortune_scene.h"

// The larger wheel behind a field of the daily one: a single spin, and nobody leaves without it.
class SuperFortuneScene : public FortuneScene {
public:
    FIELDS(FortuneScene)
    void Spin() override;

protected:
    void OnEnable() override;
    const Rows<SpinItemData>& Fields() const override;
    const std::vector<int>& Won() const override { return m_won; }
    void OnStopped(int field, const SpinItemData& row) override;

private:
    std::vector<int> m_won;
};
