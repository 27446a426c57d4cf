#include "tower_ring.h"

#include "base/sound/sound_manager.h"
#include "battle/battle.h"
#include "battle/battle_events.h"
#include "battle/camera_controller.h"
#include "battle/rules/orders.h"
#include "battle/tower_slot.h"
#include "battle/towers/tower_spawner.h"
#include "battle/towers/two_rally_point_owner.h"
#include "hero_button.h"
#include "picture/camera.h"
#include "ui/tween_clips.h"

REGISTER_COMPONENT(TowerRing)

// Where the ring shows upgrades: in the middle if there is only one, otherwise by branch.
constexpr int kPlaceOfOnlyUpgrade = 4, kPlaceOfBranch[] = {0, 1, 6};

static int BranchOf(const TowerButton& upgrade) {
    const auto* found = std::ranges::find(kPlaceOfBranch, upgrade.id);
    return found != std::end(kPlaceOfBranch) ? int(found - kPlaceOfBranch) : 0;
}

void TowerRing::OnCreate() {
    Instance = this;
    TowerSlot::Pressed.Add<&TowerRing::OpenAt>(this);
    TowerButton::OnPressed.Add<&TowerRing::HandleOnPressed>(this);
    TowerButton::OnConfirmed.Add<&TowerRing::HandleOnConfirmed>(this);
    GetNode().SetActive(false);
}

BaseTower* TowerRing::Tower() const { return towerSlot ? towerSlot->myTower.Get() : nullptr; }

BaseTower* TowerRing::NextTower(const TowerButton& button) const {
    const BaseTower* tower = Tower();
    const size_t branch = size_t(BranchOf(button));
    return tower && branch < tower->nextLevelTowers.size() ? tower->nextLevelTowers[branch].Get() : nullptr;
}

Vec3 TowerRing::SlotPosition() const { return towerSlot ? towerSlot->GetNode().Position() : Vec3(); }

void TowerRing::OpenAt(TowerSlot* slot) {
    BattleHud& hud = *BattleHud::Instance;
    hud.ClosePanel(false);  // must happen while `towerSlot` is still the old slot
    towerSlot = slot;
    hud.OpenPanel(*this);
    SoundManager::PlayUISound(UiSound::CLICK);
}

void TowerRing::Open() {
    for (TowerButton* button : buttons) button->GetNode().SetActive(false);
    if (BaseTower* tower = Tower()) {
        ShowBuilt(*tower);
    } else {
        for (int id = 0; id < TowerSpawner::kBasicTowers; ++id)
            if (BaseTower* basic = TowerSpawner::BasicTower(id)) buttons[size_t(id)]->Init(basic, ACTION::BUILD);
    }
    GetNode().SetActive(true);
    m_lift = LiftAboveHeroes();
    Follow();
    if (TweenClips* clips = Get<TweenClips>()) clips->Play("show");
}

void TowerRing::ShowBuilt(BaseTower& tower) {
    BattleEvents::SelectUnit.Raise(&tower);
    const auto show = [&](int place, ACTION action, BaseTower* about) {
        if (about) buttons[size_t(place)]->Init(about, action);
    };
    const auto& next = tower.nextLevelTowers;
    if (!tower.isUnsellable) show(5, ACTION::SELL, &tower);
    if (next.size() == 1) {
        show(kPlaceOfOnlyUpgrade, ACTION::UPGRADE, next[0]);
    } else if (!next.empty()) {
        for (size_t i = 0; i < std::min(next.size(), std::size(kPlaceOfBranch)); ++i)
            show(kPlaceOfBranch[i], ACTION::UPGRADE, next[i]);
    } else {
        for (int i = 0; i < std::min(int(tower.mySkills.size()), 2); ++i) show(i, ACTION::SKILL, &tower);
    }
    if (tower.As<TwoRallyPointOwner>()) {
        show(2, ACTION::RALLY, &tower);
        show(3, ACTION::RALLY2, &tower);
    } else if (tower.As<RallyPointOwner>()) {
        show(3, ACTION::RALLY, &tower);
    }
}

void TowerRing::OnUpdate() { Follow(); }

// Returns how far the ring must move up so that its lowest option covers no hero button. The result is limited, so that
// the ring still surrounds the tower.
float TowerRing::LiftAboveHeroes() const {
    constexpr float kSideMargin = 50, kMaxLift = 64;
    const float below = Tower() ? 186 : 150;  // the button to sell a tower is the lowest
    const Ui& ui = Ui::Get();
    const Vec2 pixel = CameraController::Instance->myCamera->ToScreen(SlotPosition());
    std::vector<HeroButton*> heroes;
    Battle::RootNode()->GetAll(heroes);
    float lift = 0;
    for (const HeroButton* hero : heroes) {
        if (!hero->IsActive()) continue;
        const LayoutFrame frame = Layout::FrameOf(hero->GetNode());
        const Vec2 corner = frame.ToScreen({frame.low.x, frame.high.y}), end = frame.ToScreen(frame.high);
        if (pixel.x > corner.x - kSideMargin * ui.Scale() && pixel.x < end.x + kSideMargin * ui.Scale())
            lift = std::max(lift, pixel.y / ui.Scale() + below - corner.y / ui.Scale());
    }
    return std::min(lift, kMaxLift);
}

// Keeps the ring around its slot, but always on the screen.
void TowerRing::Follow() {
    CameraController* camera = CameraController::Instance;
    if (!towerSlot || !camera || !camera->myCamera) return;
    const Ui& ui = Ui::Get();
    constexpr float kSideMargin = 132;  // a wider margin could push the ring over to the next tower
    constexpr float kVerticalMargin = 190;
    const float scale = ui.Scale();
    const Borders& safe = ui.SafeMargins();
    const Vec2 pixel = camera->myCamera->ToScreen(SlotPosition()), screen = ui.Pixels();
    const auto clampInside = [](float at, float from, float to) { return from < to ? std::clamp(at, from, to) : at; };
    Layout::MoveToPixel(
        GetNode(),
        {clampInside(pixel.x, (kSideMargin + safe.left) * scale, screen.x - (kSideMargin + safe.right) * scale),
         clampInside(pixel.y - m_lift * scale, kVerticalMargin * scale, screen.y - kVerticalMargin * scale)});
}

void TowerRing::HandleOnPressed(TowerButton* button, ACTION action) {
    if (action == ACTION::BUILD) {
        TowerSpawner::RemovePreview(*towerSlot);
        if (BaseTower* preview = TowerSpawner::GetTower(button->id, 0, 0)) {
            preview->GetNode().SetPosition(SlotPosition());
            towerSlot->myTower = preview;
            BattleEvents::SelectUnit.Raise(preview);
        }
    } else if (action == ACTION::RALLY || action == ACTION::RALLY2) {
        BattleHud::Instance->SetUIState(action == ACTION::RALLY ? UI_STATE::RALLY : UI_STATE::RALLY2);
        // Subscribe after SetUIState, which would end the choice at once.
        m_rallyTower = Tower();
        BattleEvents::RallyPointChosen.Add<&TowerRing::SendTroop>(this);
        BattleEvents::SecondRallyPointChosen.Add<&TowerRing::SendSecondTroop>(this);
        BattleEvents::UIStateChanged.Add<&TowerRing::EndRally>(this);
        BattleHud::Instance->ClosePanel(false);
    }
}

// If the place is invalid, the tower may choose a valid one nearby.
void TowerRing::SendTroop(const Vec3& point, bool isSuccess) {
    RallyPointOwner* owner = m_rallyTower ? m_rallyTower->As<RallyPointOwner>() : nullptr;
    if (owner && isSuccess) Orders::SetRallyPoint(*towerSlot, point);
    else if (owner) owner->HandleOnRallyPointChosen(point, false);
}

void TowerRing::SendSecondTroop(const Vec3& point, bool isSuccess) {
    TwoRallyPointOwner* owner = m_rallyTower ? m_rallyTower->As<TwoRallyPointOwner>() : nullptr;
    if (owner && isSuccess) Orders::SetRallyPoint(*towerSlot, point, true);
    else if (owner) owner->HandleOnSecondRallyPointChosen(point, false);
}

void TowerRing::EndRally() {
    BattleEvents::RallyPointChosen.Remove<&TowerRing::SendTroop>(this);
    BattleEvents::SecondRallyPointChosen.Remove<&TowerRing::SendSecondTroop>(this);
    BattleEvents::UIStateChanged.Remove<&TowerRing::EndRally>(this);
    m_rallyTower = nullptr;
}

void TowerRing::HandleOnConfirmed(TowerButton* button, ACTION action) {
    if (action == ACTION::BUILD) Orders::Build(*towerSlot, button->id);
    else if (action == ACTION::UPGRADE) Orders::Upgrade(*towerSlot, BranchOf(*button));
    else if (action == ACTION::SELL) Orders::Sell(*towerSlot);
    else if (action == ACTION::SKILL) Orders::UpgradeSkill(*towerSlot, button->id);
    BattleHud::Instance->ClosePanel(true);
}

void TowerRing::Close() {
    if (BaseTower* tower = Tower()) {
        BattleEvents::DeselectUnit.Raise(tower);
        TowerSpawner::RemovePreview(*towerSlot);
    }
    hideEvent.Raise();
    GetNode().SetActive(false);
}
