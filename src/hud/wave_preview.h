#pragma once
#include "engine/engine.h"

class StartWaveButton;

// Shows beside a button that calls a wave who will come: a row for each kind, with its number.
class WavePreview : public Component {
public:
    Ref<Node> row;  // is copied; has an "Icon" and a "Quantity"
    FIELDS(Component, row)
    void ShowWaveInfo(const StartWaveButton& button);
    void HideWaveInfo() { GetNode().SetActive(false); }

    // How many come of each kind, by its number.
    static std::vector<std::pair<int, int>> CountEnemies(const std::vector<int>& gates);

protected:
    void OnCreate() override { HideWaveInfo(); }
    void OnUpdate() override;  // the window may change, and the button moves

private:
    void PlaceBeside(Vec2 pixel);
    Ref<const StartWaveButton> m_button;
    Vec2 m_buttonPosition;
    std::vector<Ref<Node>> m_rows;
};
