#include "health_bar_module.h"

#include "battle/effects/scene_text.h"
#include "picture/health_bar.h"

REGISTER_COMPONENT(HealthBarModule)

void HealthBarModule::OnCreate() {
    m_bar = Get<HealthBar>();
    if (!m_bar) m_bar = &GetNode().Add<HealthBar>();
}

void HealthBarModule::Hide() {
    m_bar->SetEnabled(false);
    if (m_number) m_number->SetEnabled(false);
}

void HealthBarModule::SetBar(float hp, float maxHp) {
    m_bar->value = maxHp > 0 ? hp / maxHp : 0;
    m_bar->SetEnabled(hp > 0 && maxHp > 0);
    if (m_number) m_number->SetEnabled(m_bar->IsEnabled());
}

void HealthBarModule::SetHp(float hp, float maxHp) {
    SetBar(hp, maxHp);
    if (hp >= maxHp) Hide();
}

void HealthBarModule::SetBossHp(float hp, float maxHp) {
    m_bar->showFull = true;
    m_bar->width = 1.2f;
    if (!m_number) m_number = &GetNode().Add<SceneText>();
    m_number->style = "number";
    m_number->height = 0.2f;
    m_number->text = std::to_string(int(hp));
    SetBar(hp, maxHp);
}
