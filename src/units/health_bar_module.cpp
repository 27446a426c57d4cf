#include "health_bar_module.h"

#include "picture/health_bar.h"

REGISTER_COMPONENT(HealthBarModule)

void HealthBarModule::OnCreate() {
    m_bar = Get<HealthBar>();
    if (!m_bar) m_bar = &GetNode().Add<HealthBar>();
}

void HealthBarModule::Show() { m_bar->SetEnabled(true); }
void HealthBarModule::Hide() { m_bar->SetEnabled(false); }

void HealthBarModule::Set(float hp, float maxHp) {
    m_bar->value = maxHp > 0 ? hp / maxHp : 0;
    m_bar->SetEnabled(hp > 0 && maxHp > 0);
}

void HealthBarModule::SetMinionHp(float hp, float maxHp) {
    Set(hp, maxHp);
    if (hp >= maxHp) Hide();
}

void HealthBarModule::SetBossHp(float hp, float maxHp) {
    m_bar->showFull = true;
    m_bar->width = 1.2f;
    Set(hp, maxHp);
}
