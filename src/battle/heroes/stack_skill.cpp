#include "stack_skill.h"

#include "base_hero.h"

void StackSkill::OnSpawn() {
    if (level < 0) return;
    m_bar = myHero->GetNode().GetInChildren<StackBar>();
    myHero->onGetKilled.Remove<&StackSkill::HandleOnGetKilled>(this);
    myHero->onGetKilled.Add<&StackSkill::HandleOnGetKilled>(this);
    if (!m_bar) return;
    m_bar->GetNode().SetActive(true);
    m_bar->maxStacks = MaxStacks();
    m_bar->SetStacks(m_stacks);
}

void StackSkill::AddStack() {
    if (!myHero->isDead) SetStacks(m_stacks + 1);
}

void StackSkill::SetStacks(float stacks) {
    stacks = std::min(stacks, MaxStacks());
    if (stacks == m_stacks) return;
    m_stacks = stacks;
    ApplyBonus(stacks);
    if (m_bar) m_bar->AnimateTo(stacks);
}
