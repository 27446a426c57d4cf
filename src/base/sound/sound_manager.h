#pragma once
#include "ids/ui_sound.h"
#include "sound_bank.h"

struct _Mix_Music;

// Every sound of the game, by its name below content/sounds: "battle/bow_shot" plays one of its variants, never the
// same twice in a row, "battle/bow_shot_2" that one. Music, place, voice and effects are channels with volumes of their
// own. Without a sound card, or without a manager as in tests, all is silent and nothing else changes.
class SoundManager : public Component {
public:
    float music = 1, ambience = 1, voice = 1, effects = 1;  // volumes, 0 to 1
    int effectChannels = 16;                                // effects at the same time
    FIELDS(Component, music, ambience, voice, effects, effectChannels)

    static SoundManager* Instance() { return s_instance; }

    static void PlaySound(std::string_view name);
    static void PlayVoiceSound(std::string_view name);  // refused while somebody speaks
    static void PlayUISound(UiSound::Value sound);

    // Music and places may be named without their folder. The old music fades out first; what is already playing goes
    // on.
    static void PlayMenuMusic();  // ends the sounds of a battle's place
    static void PlayMusic(std::string_view name);
    static void PlayAmbience(std::string_view name);
    static void StopMusicAndAmbience();  // the battle's music and place
    static void PlayResultMusic(bool isVictory);

    static void SetMusicOn(bool isOn);  // the player's switches; what is off plays on unheard
    static void SetSoundOn(bool isOn);

    static void PlayArcherCast() { PlaySound("battle/bow_shot"); }
    static void PlayBarrackCast() { PlaySound("battle/sword_swing"); }
    static void PlayMageCast() { PlaySound("battle/mage_cast"); }
    static void PlayMageImpact() { PlaySound("battle/magic_impact"); }
    static void PlayGolemImpact() { PlaySound("battle/rock_impact"); }
    static void PlayMeteorFall() { PlaySound("battle/meteor_fall"); }  // for a second, until it lands
    static void PlayMeteorImpact() { PlaySound("battle/meteor_impact"); }
    static void PlayItemFreeze() { PlaySound("battle/freeze"); }

    void OpenSoundCard();  // the sound card; runs by itself in a game with a screen

protected:
    void OnCreate() override;
    void OnUpdate() override;
    void OnDestroy() override;

private:
    struct Output;  // open, with everything that needs it
    Routine OpeningAfterFirstFrame();
    int NextChannel();
    void UpdateVolumes();
    void OnUiSound(const std::string& name);
    void OnPause(bool isPaused);

    std::shared_ptr<Output> m_output;
    std::string m_music, m_ambience;  // wanted
    static inline bool s_isMusicOn = true, s_isSoundOn = true;
    static inline Ref<SoundManager> s_instance;
};
