#include "charged_scenery.h"

#include "battle/battle_events.h"
#include "picture/ground.h"
#include "picture/sprite.h"

void ChargedScenery::OnStart() {
    const Ground* ground = GetNode().GetInParents<Ground>();
    m_picture = ground ? ground->FindSpriteAt(GetNode().Position()) : nullptr;
    if (m_picture) m_pictureName = m_picture->picture;
    SetReady(false);
    BattleEvents::NewWaveStarted.Add<&ChargedScenery::HandleNewWaveStarted>(this);
}

void ChargedScenery::HandleNewWaveStarted(int) {
    BattleEvents::NewWaveStarted.Remove<&ChargedScenery::HandleNewWaveStarted>(this);
    SetReady(true);
}

void ChargedScenery::SetReady(bool isReady) {
    m_isReady = isReady;
    if (glow) glow->SetActive(isReady);
    if (m_picture) m_picture->SetPicture(m_pictureName + (isReady ? "" : "-spent"));
}

void ChargedScenery::HandleTap() {
    if (!m_isReady) return;
    SetReady(false);
    Activate();
    Invoke<&ChargedScenery::EndCooldown>(cooldown);
}
