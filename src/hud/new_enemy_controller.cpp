#include "new_enemy_controller.h"

#include "battle/battle.h"
#include "battle/battle_news.h"
#include "battle/camera_controller.h"
#include "battle/enemies/enemy_kind.h"
#include "battle/map_controller.h"
#include "battle/scenery/environment.h"
#include "battle/tower_point_controller.h"
#include "challenge_rule_scene.h"
#include "new_enemy_item_ui.h"
#include "new_enemy_scene.h"
#include "picture/camera.h"
#include "player/guide.h"
#include "player/profile.h"
#include "screens/screen_stack.h"
#include "wave_buttons.h"

REGISTER_COMPONENT(NewEnemyController)

void NewEnemyController::OnCreate() {
    BattleNews::NewEnemySpawned.Add<&NewEnemyController::HandleNewEnemySpawned>(this);
    BattleNews::StartGame.Add<&NewEnemyController::HandleStartGame>(this);
    HandleStartGame();
}

void NewEnemyController::HandleStartGame() {
    m_enemies.clear(), m_waiting.clear();
    for (NewEnemyItemUI* place : listEnemyUI) place->GetNode().SetActive(false);
    for (const UnitItem& enemy : Profile<Guide>().enemies)
        if (const BaseEnemy* kind = EnemyKind::Of(enemy.id); !enemy.unlock && kind && kind->isInGuide)
            m_enemies.insert(enemy.id);
}

void NewEnemyController::HandleNewEnemySpawned(BaseEnemy* enemy) {
    if (!enemy || !m_enemies.erase(enemy->id)) return;
    m_waiting.push_back(enemy->id);
    ShowNext();
}

void NewEnemyController::ShowNext() {
    for (NewEnemyItemUI* place : listEnemyUI) {
        if (m_waiting.empty()) return;
        if (place->GetNode().IsActiveSelf()) continue;
        const std::optional<Vec2> pixel = FreePlace();
        if (!pixel) return;
        place->SetData(m_waiting.front(), Bind<&NewEnemyController::HandleOnHide>(this));
        // It stays beside its edge when the window changes.
        place->Get<Rect>()->anchor = {pixel->x < Ui::Get().Pixels().x / 2 ? 0.0f : 1.0f, 1};
        Layout::PlaceAt(place->GetNode(), *pixel);
        m_waiting.pop_front();
    }
}

std::optional<Vec2> NewEnemyController::FreePlace() const {
    const Ui& ui = Ui::Get();
    const float scale = ui.Scale();
    const Vec2 size = ui.Size();
    std::vector<Area> taken;
    // what must stay in sight: places for towers, whoever lives on the map, the waves' buttons, the other notices
    const MapController* map = Battle::Now().map;
    const CameraController* camera = CameraController::Instance;
    if (map && camera) {
        const float unit = camera->myCamera->Zoom() * camera->myCamera->pixelsPerUnit / scale;
        const auto takeAround = [&](const Vec3& foot) {
            const Vec2 middle = camera->myCamera->ToScreen(foot + Vec3(0, 0.5f)) * (1 / scale);
            taken.push_back({middle - Vec2{0.8f, 1} * unit, middle + Vec2{0.8f, 1} * unit});
        };
        for (const auto& slot : map->Slots()) takeAround(slot->GetNode().Position());
        if (const auto* environment = map->Get<Environment>()) std::ranges::for_each(environment->Places(), takeAround);
        std::ranges::copy(WaveButtons::Instance->Areas(), std::back_inserter(taken));
    }
    for (const NewEnemyItemUI* notice : listEnemyUI)
        if (notice->GetNode().IsActiveSelf()) taken.push_back(InSight::AreaOf(notice->GetNode()));
    if (ChallengeButton::IsShown()) taken.push_back(InSight::AreaOf(ChallengeButton::Instance->GetNode()));

    // the first gap down the left side, then down the right one, then farther from the edges
    constexpr Vec2 kHalf{44, 46};
    constexpr float kEdge = 64, kTop = 150, kBottom = 210, kStep = 10;  // clear of counters, heroes and the bag
    for (float edge = kEdge; edge < size.x / 2; edge += kStep)
        for (const float x : {ui.Safe().left + edge, size.x - ui.Safe().right - edge})
            for (float y = kTop; y <= size.y - kBottom; y += kStep)
                if (const Area own{Vec2{x, y} - kHalf, Vec2{x, y} + kHalf};
                    std::ranges::none_of(taken, [&](const Area& area) { return area.Touches(own); }))
                    return Vec2{x, y} * scale;
    return std::nullopt;
}

void NewEnemyController::HandleOnHide(bool isShowPopup, int enemyId) {
    if (isShowPopup) ScreenStack::Instance().PopUp(NewEnemy{enemyId});
    ShowNext();
}
