#include "base/sound/sound_manager.h"
#include "battle/battle_events.h"
#include "ids/effect_id.h"
#include "picture/effect.h"

// Marks the place that the player has tapped: a flag for a rally point, a mark for the destination of a hero or skill,
// and another mark for an invalid place.
class TapMarks : public Component {
public:
    EffectId::Value flagID{}, flagID2{}, validID{}, invalidID{};
    FIELDS(Component, flagID, flagID2, validID, invalidID)

protected:
    void OnCreate() override {
        BattleEvents::RallyPointChosen.Add<&TapMarks::HandleOnRallyDone>(this);
        BattleEvents::SecondRallyPointChosen.Add<&TapMarks::HandleOnRally2Done>(this);
        BattleEvents::TargetChosen.Add<&TapMarks::HandleOnTargetDone>(this);
    }

private:
    void HandleOnRallyDone(const Vec3& place, bool isSuccess) { ShowMark(place, isSuccess ? flagID : invalidID); }
    void HandleOnRally2Done(const Vec3& place, bool isSuccess) { ShowMark(place, isSuccess ? flagID2 : invalidID); }
    void HandleOnTargetDone(const Vec3& place, bool isSuccess) { ShowMark(place, isSuccess ? validID : invalidID); }
    // After a tap on an invalid place, the hero or troop may choose a valid place nearby. Then only the valid place
    // stays marked.
    void ShowMark(const Vec3& place, EffectId::Value effect) {
        SoundManager::PlayUISound(UiSound::CLICK);
        if (Effect* old = m_mark) old->EndNow();
        m_mark = &Effect::Show(effect, place);
    }
    PooledRef<Effect> m_mark;
};
REGISTER_COMPONENT(TapMarks)
