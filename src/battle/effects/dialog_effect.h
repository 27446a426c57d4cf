#pragma once
#include "battle_effect.h"

// Where the bubble is, as seen from the speaker.
enum class DIALOG_POSITION { UP_LEFT, UP_RIGHT, BOTTOM_LEFT, BOTTOM_RIGHT };

// A speech bubble over the battle.
//
//     auto* bubble = EffectSpawner::GetEffect<DialogEffect>(EffectId::LADY_ASHGRIN_DIALOG);
//     bubble->Init(Ui::Get().texts.Get("..."), {}, {43, 26, 18, 255}, DIALOG_POSITION::UP_LEFT,
//                  boss->EffectHeadPoint(), 2);
class DialogEffect : public BattleEffect {
public:
    using BattleEffect::Init;
    void Init(const std::string& content, Tint bubbleColor, Tint textColor, DIALOG_POSITION corner, const Vec3& place,
              float time);  // time 0: until ReturnToPool
    void SetText(const std::string& content);
    void SetPosition(const Vec3& position) override;

private:
    Ref<class SpeechBubble> m_bubble;  // on the same object
};
