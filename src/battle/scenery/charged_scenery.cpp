#include "charged_scenery.h"

#include "battle/battle_news.h"
#include "picture/ground.h"
#include "picture/sprite.h"

void ChargedScenery::OnStart() {
    const Ground* ground = GetNode().GetInParents<Ground>();
    m_picture = ground ? ground->PictureAt(GetNode().Position()) : nullptr;
    if (m_picture) m_art = m_picture->picture;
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
    if (m_picture) m_picture->SetPicture(m_art + (isReady ? "" : "-spent"));
}

void ChargedScenery::HandleTap() {
    if (!m_isReady) return;
    SetReady(false);
    Release();
    Invoke<&ChargedScenery::Charge>(cooldown);
}
