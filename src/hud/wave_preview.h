#pragma once
#include "engine/engine.h"

// Shows beside a button that calls a wave who will come: a row for each kind, with its number.
class WavePreview : public Component {
public:
    Ref<Node> row;  // is copied; has an "Icon" and a "Quantity"
    FIELDS(Component, row)
    void ShowWaveInfo(Vec2 pixel, const std::vector<int>& gates);  // of the next wave
    void HideWaveInfo() { GetNode().SetActive(false); }

    // How many come of each kind, by its number.
    static std::vector<std::pair<int, int>> CountEnemies(const std::vector<int>& gates);

protected:
    void OnCreate() override { HideWaveInfo(); }

private:
    void StandBeside(Vec2 pixel);
    std::vector<Ref<Node>> m_rows;
};
