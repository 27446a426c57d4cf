#include "new_enemy_controller.h"

#include "battle/battle.h"
#include "battle/battle_events.h"
#include "battle/camera_controller.h"
#include "battle/enemies/enemy_kind.h"
#include "battle/map_controller.h"
#include "battle/scenery/map_scenery.h"
#include "challenge_rule_scene.h"
#include "new_enemy_item_ui.h"
#include "new_enemy_scene.h"
#include "player/codex_progress.h"
#include "player/profile.h"
#include "screens/screen_stack.h"
#include "wave_buttons.h"

REGISTER_COMPONENT(NewEnemyController)

void NewEnemyController::OnCreate() {
    BattleEvents::NewEnemySpawned.Add<&NewEnemyController::HandleNewEnemySpawned>(this);
    BattleEvents::StartGame.Add<&NewEnemyController::HandleStartGame>(this);
    HandleStartGame();
}

void NewEnemyController::HandleStartGame() {
    m_unannounced.clear();
    m_queue.clear();
    for (NewEnemyItemUI* notice : listEnemyUI) notice->GetNode().SetActive(false);
    for (const CodexEntry& enemy : Profile<CodexProgress>().enemies)
        if (const BaseEnemy* kind = EnemyKind::Find(enemy.id); !enemy.unlocked && kind && kind->isInCodex)
            m_unannounced.insert(enemy.id);
}

void NewEnemyController::HandleNewEnemySpawned(BaseEnemy* enemy) {
    if (!enemy || !m_unannounced.erase(enemy->id)) return;
    m_queue.push_back(enemy->id);
    ShowNext();
}

void NewEnemyController::ShowNext() {
    for (NewEnemyItemUI* notice : listEnemyUI) {
        if (m_queue.empty()) return;
        if (notice->GetNode().IsActiveSelf()) continue;
        const std::optional<Vec2> pixel = FindFreePosition();
        if (!pixel) return;
        notice->SetData(m_queue.front(), Bind<&NewEnemyController::HandleOnHide>(this));
        // Anchored to the nearer edge of the screen, so that it stays there when the window changes.
        notice->Get<Rect>()->anchor = {pixel->x < Ui::Get().Pixels().x / 2 ? 0.0f : 1.0f, 1};
        Layout::MoveToPixel(notice->GetNode(), *pixel);
        m_queue.pop_front();
    }
}

std::optional<Vec2> NewEnemyController::FindFreePosition() const {
    const Ui& ui = Ui::Get();
    const Vec2 size = ui.Size();
    std::vector<Area> taken;
    // areas to keep free: tower slots, animals and people on the map, wave buttons, other notices
    const MapController* map = Battle::Current().map;
    if (map && CameraController::Instance) {
        const BattleView view = BattleView::Current();
        taken = HudObstacles::OnMap(view);
        if (const auto* scenery = map->Get<MapScenery>())
            for (const Vec3& foot : scenery->SceneryPositions()) {
                const Vec2 middle = view.ToCanvas(foot + Vec3(0, 0.5f)), half = Vec2{0.8f, 1} * view.scale;
                taken.push_back({middle - half, middle + half});
            }
        std::ranges::copy(WaveButtons::Instance->Areas(), std::back_inserter(taken));
    }
    for (const NewEnemyItemUI* notice : listEnemyUI)
        if (notice->GetNode().IsActiveSelf()) taken.push_back(HudObstacles::AreaOf(notice->GetNode()));
    if (ChallengeButton::IsShown()) taken.push_back(HudObstacles::AreaOf(ChallengeButton::Instance->GetNode()));

    // the first gap down the left side, then down the right one, then farther from the edges
    constexpr Vec2 kHalf{44, 46};
    constexpr float kEdge = 64, kTop = 150, kBottom = 210, kStep = 10;  // keeps the HUD's counters and buttons free
    for (float edge = kEdge; edge < size.x / 2; edge += kStep)
        for (const float x : {ui.SafeMargins().left + edge, size.x - ui.SafeMargins().right - edge})
            for (float y = kTop; y <= size.y - kBottom; y += kStep)
                if (const Area candidate{Vec2{x, y} - kHalf, Vec2{x, y} + kHalf};
                    std::ranges::none_of(taken, [&](const Area& area) { return area.Touches(candidate); }))
                    return Vec2{x, y} * ui.Scale();
    return std::nullopt;
}

void NewEnemyController::HandleOnHide(bool opensDetails, int enemyId) {
    if (opensDetails) ScreenStack::Instance().PopUp(NewEnemy{enemyId});
    ShowNext();
}
