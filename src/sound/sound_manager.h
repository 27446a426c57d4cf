#pragma once
#include "engine/engine.h"

#include <memory>
#include <string>
#include <string_view>

// Every sound of the game, by its name below content/sounds: "battle/bow_shot" plays one of its variants, never the
// same twice in a row, "battle/bow_shot_2" that one. Music, place, voice and effects are channels with volumes of their
// own. Without a sound card, or without a manager as in tests, all is silent and nothing else changes.
class SoundManager : public Component {
public:
    enum UI_SOUND {
        BACK,
        BUY,
        CLICK,
        CONFIRM,
        DEFEAT,
        POPUP_CLOSE,
        POPUP_OPEN,
        SKILL_SELECT,
        STAR,
        VICTORY,
        GEM_COUNT,
        GEM_PICK,
        PURCHASE
    };
    static SoundManager* Instance() { return s_instance; }

    static void PlaySound(std::string_view name);
    static void PlayVoiceSound(std::string_view name);  // refused while somebody speaks
    static void PlayUISound(UI_SOUND sound);
    static int PlayLoop(std::string_view name);  // a number for StopLoop
    static void StopLoop(int loop);

    static void PlayMusicMenu();
    static void PlayMusicMap(std::string_view name);          // "music/battle_calm"; the old one fades out
    static void PlayEnvironmentSound(std::string_view name);  // "ambient/meadow", until the battle ends
    static void StopBGMMusic();                               // music and place, at the end of a battle

    static void SetCanPlayMusic(bool isCan);  // the player's switches
    static void SetCanPlaySound(bool isCan);
    static void SetStateMusicEnvironment(bool isMute);

    static void PlayArcherCast() { PlaySound("battle/bow_shot"); }
    static void PlayBarrackCast() { PlaySound("battle/sword_swing"); }
    static void PlayBarrackDie() { PlaySound("battle/soldier_die"); }
    static void PlayMageCast() { PlaySound("battle/mage_cast"); }
    static void PlayMageImpact() { PlaySound("battle/magic_impact"); }
    static void PlayGolemCast() { PlaySound("battle/golem_throw"); }
    static void PlayGolemImpact() { PlaySound("battle/rock_impact"); }
    static void PlayItemMeteor() { PlaySound("battle/meteor_fall"); }
    static void PlayItemFreeze() { PlaySound("battle/freeze"); }
    static void PlayItemHealing() { PlaySound("battle/heal"); }
    static void PlayTowerBuild() { PlaySound("battle/tower_build"); }
    static void PlayTowerSell() { PlaySound("battle/tower_sell"); }

private:
    static inline Ref<SoundManager> s_instance;
};
