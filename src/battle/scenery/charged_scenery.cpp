#include "charged_scenery.h"

#include "battle/battle_news.h"

void ChargedScenery::OnStart() {
    SetReady(false);
    BattleNews::NewWaveStarted.Add<&ChargedScenery::HandleNewWaveStarted>(this);
}

void ChargedScenery::HandleNewWaveStarted(int) {
    BattleNews::NewWaveStarted.Remove<&ChargedScenery::HandleNewWaveStarted>(this);
    SetReady(true);
}

void ChargedScenery::SetReady(bool isReady) {
    m_isReady = isReady;
    if (glow) glow->SetActive(isReady);
}

void ChargedScenery::HandleTap() {
    if (!m_isReady) return;
    SetReady(false);
    Release();
    Invoke<&ChargedScenery::Charge>(cooldown);
}
