#include "wave_preview.h"

#include "battle/battle.h"
#include "hud_obstacles.h"
#include "start_wave_button.h"
#include "ui/image.h"
#include "ui/text.h"
#include "unit_picture.h"

REGISTER_COMPONENT(WavePreview)

std::vector<std::pair<int, int>> WavePreview::CountEnemies(const std::vector<int>& gates) {
    std::vector<std::pair<int, int>> counts;
    const EnemyWave* wave = Battle::Current().plan.FindNextWave();
    if (!wave) return counts;
    for (const EnemyWave::GateSpawns& gate : wave->Gates()) {
        if (std::ranges::count(gates, gate.gate) == 0) continue;
        for (const EnemySpawnInfo& enemy : gate.enemies) {
            auto known = std::ranges::find(counts, enemy.id, &std::pair<int, int>::first);
            if (known == counts.end()) known = counts.insert(known, {enemy.id, 0});
            ++known->second;
        }
    }
    return counts;
}

void WavePreview::ShowWaveInfo(const StartWaveButton& button) {
    m_button = &button;
    const auto counts = CountEnemies(button.Gates());
    while (m_rows.size() < counts.size()) m_rows.push_back(&Instantiate(*row, row->Parent()));
    row->SetActive(false);
    for (size_t i = 0; i < m_rows.size(); ++i) {
        m_rows[i]->SetActive(i < counts.size());
        if (i >= counts.size()) continue;
        m_rows[i]->Find("Icon")->Get<Image>()->sprite = PictureOfEnemy(counts[i].first);
        m_rows[i]->Find("Quantity")->Get<Text>()->SetText("x " + std::to_string(counts[i].second));
    }
    GetNode().SetActive(!counts.empty());
    if (!counts.empty()) PlaceBeside(button.ScreenPosition());
}

void WavePreview::OnUpdate() {
    if (const Vec2 pixel = m_button->ScreenPosition(); pixel != m_buttonPosition) PlaceBeside(pixel);
}

// Places the panel on the side of the button that faces the middle of the screen, and keeps all of it on the screen.
void WavePreview::PlaceBeside(Vec2 pixel) {
    m_buttonPosition = pixel;
    constexpr float kEdge = 8;
    const Vec2 screen = Ui::Get().Pixels();
    const float gap = 0.1f * screen.y;
    Rect& rect = *Get<Rect>();
    const bool isLeft = pixel.x <= 0.1f * screen.x, isRight = pixel.x > 0.9f * screen.x;
    if (isLeft || isRight) {
        rect.pivot = {isRight ? 1.0f : 0.0f, 0.5f};
        pixel.x += isRight ? -gap : gap;
    } else {
        const bool isLow = pixel.y > screen.y / 2;
        rect.pivot = {0.5f, isLow ? 0.0f : 1.0f};
        pixel.y += isLow ? -gap : gap;
    }
    Layout::MoveToPixel(GetNode(), pixel);
    const Area area = HudObstacles::AreaOf(GetNode());
    const float above = std::max(kEdge - area.from.y, 0.0f);
    const float below = std::max(area.to.y + kEdge - Ui::Get().Size().y, 0.0f);
    GetNode().SetLocalPosition(GetNode().LocalPosition() + Vec3(0, below - above));
}
