#pragma once
#include "engine/engine.h"

class StartWaveButton;

// Shows the enemies of the next wave beside the button that calls it: a row for each kind, with its quantity.
class WavePreview : public Component {
public:
    Ref<Node> row;  // template with the children "Icon" and "Quantity"
    FIELDS(Component, row)
    void ShowWaveInfo(const StartWaveButton& button);
    void HideWaveInfo() { GetNode().SetActive(false); }

    // Pairs of an enemy id and the number of such enemies, gate by gate in the order in which they come.
    static std::vector<std::pair<int, int>> CountEnemies(const std::vector<int>& gates);

protected:
    void OnCreate() override { HideWaveInfo(); }
    void OnUpdate() override;  // follows the button

private:
    void PlaceBeside(Vec2 pixel);
    Ref<const StartWaveButton> m_button;
    Vec2 m_buttonPosition;
    std::vector<Ref<Node>> m_rows;
};
