#include "tower_button.h"

#include "base/sound/sound_manager.h"
#include "battle/battle.h"
#include "battle/towers/base_tower.h"
#include "ui/image.h"
#include "ui/text.h"
#include "unit_picture.h"

REGISTER_COMPONENT(TowerButton)

constexpr Tint kTooExpensiveTint{255, 138, 112, 255}, kAffordableTint{255, 214, 92, 255};

void TowerButton::OnCreate() {
    OnPressed.Add<&TowerButton::CancelConfirm>(this);
    BattleResources::GoldChanged.Add<&TowerButton::ShowAffordable>(this);
}

void TowerButton::Init(BaseTower* tower, ACTION action) {
    m_isLocked = m_awaitsConfirm = m_isTooExpensive = false;
    m_action = action;
    icon->grey = false;
    skillFrame->SetActive(false);
    price->SetActive(action != ACTION::RALLY && action != ACTION::RALLY2);
    cost->color = kAffordableTint;
    GetNode().SetActive(true);

    switch (action) {
        case ACTION::BUILD:
        case ACTION::UPGRADE:
            m_isLocked = !Battle::Current().CanBuild(tower->id, tower->level, tower->branch);
            m_normalImage = m_isLocked ? lockImage : PictureOf(*tower);
            if (m_isLocked) cost->SetText("---");
            else InitPurchase(tower->cost);
            break;
        case ACTION::SELL:
            m_normalImage = sellImage;
            m_price = tower->GetSellCost();
            cost->SetText("+" + std::to_string(m_price));
            break;
        case ACTION::RALLY:
        case ACTION::RALLY2:
            m_normalImage = action == ACTION::RALLY ? flagImage : flagImage2;
            break;
        case ACTION::SKILL: {
            const UnitSkill& skills = tower->mySkills[size_t(id)];
            m_normalImage = skills.skill->icon;
            skillFrame->SetActive(true);
            skillLevel->fillAmount = float(skills.level + 1) / kSkillLevels;
            m_isLocked = skills.level + 1 >= kSkillLevels;
            if (m_isLocked) cost->SetText("max");
            else InitPurchase(skills.skill->GetPrice(skills.level + 1));
        }
    }
    price->Find("Coin")->SetActive(!m_isLocked);
    icon->sprite = m_normalImage;
}

void TowerButton::InitPurchase(int gold) {
    m_price = gold;
    cost->SetText(std::to_string(gold));
    ShowAffordable();
}

// The player may also lose gold while the ring is open.
void TowerButton::ShowAffordable() {
    const bool isPurchase = m_action == ACTION::BUILD || m_action == ACTION::UPGRADE || m_action == ACTION::SKILL;
    if (!isPurchase || m_isLocked) return;
    m_isTooExpensive = Battle::Current().resources.Gold() < m_price;
    icon->grey = m_isTooExpensive;
    cost->color = m_isTooExpensive ? kTooExpensiveTint : kAffordableTint;
    if (m_isTooExpensive && m_awaitsConfirm) CancelConfirm(nullptr, m_action);
}

void TowerButton::PressButton() {
    if (m_isLocked && m_action == ACTION::BUILD) return;
    if (!m_isLocked && !m_isTooExpensive) {
        m_awaitsConfirm = !m_awaitsConfirm;
        if (!m_awaitsConfirm) return OnConfirmed.Raise(this, m_action);
        if (m_action != ACTION::RALLY && m_action != ACTION::RALLY2) icon->sprite = confirmImage;
    }
    OnPressed.Raise(this, m_action);
}

void TowerButton::CancelConfirm(TowerButton* pressed, ACTION) {
    if (pressed == this || !m_awaitsConfirm) return;
    m_awaitsConfirm = false;
    icon->sprite = m_normalImage;
}
