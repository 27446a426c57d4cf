#include "tower_button.h"

#include "base/sound/sound_manager.h"
#include "battle/battle.h"
#include "battle/towers/base_tower.h"
#include "ui/image.h"
#include "ui/text.h"
#include "unit_picture.h"

REGISTER_COMPONENT(TowerButton)

constexpr Tint kDear{255, 138, 112, 255}, kFair{255, 214, 92, 255};

void TowerButton::OnCreate() {
    OnPressed.Add<&TowerButton::DropConfirm>(this);
    OnPressedNotUnlock.Add<&TowerButton::DropConfirm>(this);
    Purse::GoldChanged.Add<&TowerButton::ShowAffordable>(this);
}

void TowerButton::Init(BaseTower* tower, ACTION action) {
    m_isLock = m_isConfirm = m_notEnough = false;
    m_action = action;
    icon->grey = false;
    skillFrame->SetActive(false);
    price->SetActive(action != ACTION::RALLY && action != ACTION::RALLY2);
    cost->color = kFair;
    GetNode().SetActive(true);

    switch (action) {
        case ACTION::BUILD:
        case ACTION::UPGRADE:
            m_isLock = !Battle::Now().MayBuild(tower->id, tower->level, tower->branch);
            m_originImage = m_isLock ? lockImage : PictureOf(*tower);
            if (m_isLock) cost->Write("---");
            else InitPurchase(tower->GetCost());
            break;
        case ACTION::SELL:
            m_originImage = sellImage;
            m_gold = tower->GetSellCost();
            cost->Write("+" + std::to_string(m_gold));
            break;
        case ACTION::RALLY:
        case ACTION::RALLY2:
            m_originImage = action == ACTION::RALLY ? flagImage : flagImage2;
            break;
        case ACTION::SKILL: {
            const LearntSkill& skills = tower->mySkills[size_t(id)];
            m_originImage = skills.skill->icon;
            skillFrame->SetActive(true);
            skillLevel->amount = float(skills.level + 1) / kSkillLevels;
            m_isLock = skills.level + 1 >= kSkillLevels;
            if (m_isLock) cost->Write("max");
            else InitPurchase(skills.skill->GetPrice(skills.level + 1));
        }
    }
    price->Find("Coin")->SetActive(!m_isLock);
    icon->sprite = m_originImage;
}

void TowerButton::InitPurchase(int gold) {
    m_gold = gold;
    cost->Write(std::to_string(gold));
    ShowAffordable();
}

// Gold may also fall while the ring is open.
void TowerButton::ShowAffordable() {
    const bool isPurchase = m_action == ACTION::BUILD || m_action == ACTION::UPGRADE || m_action == ACTION::SKILL;
    if (!isPurchase || m_isLock) return;
    m_notEnough = Battle::Now().purse.Gold() < m_gold;
    icon->grey = m_notEnough;
    cost->color = m_notEnough ? kDear : kFair;
    if (m_notEnough && m_isConfirm) DropConfirm(nullptr, m_action);
}

void TowerButton::PressButton() {
    if (m_isLock) {
        if (m_action == ACTION::UPGRADE) OnPressedNotUnlock.Raise(this, m_action);
        else if (m_action == ACTION::SKILL) OnPressed.Raise(this, m_action);
        return;
    }
    if (m_notEnough) return OnNotEnoughGold.Raise(this, m_action);
    if (std::exchange(m_isConfirm, !m_isConfirm)) return OnConfirmed.Raise(this, m_action);
    if (m_action != ACTION::RALLY && m_action != ACTION::RALLY2) icon->sprite = confirmImage;
    OnPressed.Raise(this, m_action);
}

void TowerButton::DropConfirm(TowerButton* pressed, ACTION) {
    if (pressed == this || !m_isConfirm) return;
    m_isConfirm = false;
    icon->sprite = m_originImage;
}
