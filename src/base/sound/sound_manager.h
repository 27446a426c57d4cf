#pragma once
#include "ids/ui_sound.h"
#include "sound_bank.h"

struct _Mix_Music;

// Plays all sounds of the game, by their names in content/sounds: "battle/bow_shot" plays a random variant,
// "battle/bow_shot_2" plays that variant. Music, ambience, voices and effects have separate volumes. All calls are safe
// without a sound card or, in tests, without a SoundManager.
class SoundManager : public Component {
public:
    float music = 1, ambience = 1, voice = 1, effects = 1;  // volumes, 0 to 1
    int effectChannels = 16;                                // how many effects can play at once
    FIELDS(Component, music, ambience, voice, effects, effectChannels)

    static SoundManager* Instance() { return s_instance; }
    static inline Event<std::string_view> requested;  // the name of each sound and voice, also without a sound card

    static void PlaySound(std::string_view name);
    static void PlayVoiceSound(std::string_view name);  // ignored while another voice plays
    static void PlayUISound(UiSound::Value sound);
    // Repeats an effect until StopLoop gets the returned number, or until the game goes to the background.
    static int PlayLoop(std::string_view name);
    static void StopLoop(int loop);  // ignores 0 and loops that have ended

    // Names of music and ambience may omit the folder. The old sound fades out first. Music that is already playing
    // continues.
    static void PlayMenuMusic();  // also ends a battle's ambience
    static void PlayMusic(std::string_view name);
    static void PlayAmbience(std::string_view name);
    static void StopMusicAndAmbience();
    static void PlayResultMusic(bool isVictory);

    static void SetMusicOn(bool isOn);  // the player's settings; a muted sound keeps playing silently
    static void SetSoundOn(bool isOn);

    void OpenSoundCard();  // called automatically in a game with a window

protected:
    void OnCreate() override;
    void OnUpdate() override;
    void OnDestroy() override;

private:
    struct Output;  // the open sound card and its sounds
    Routine OpeningAfterFirstFrame();
    static int PlayEffect(std::string_view name, int repetitions);  // -1: without end. Returns the channel, or -1
    int NextChannel();
    void UpdateMusic();
    void UpdateAmbience();
    void UpdateVolumes();
    void OnUiSound(const std::string& name);
    void CloseSoundCard();
    void OnPause(bool isPaused);

    std::shared_ptr<Output> m_output;
    std::string m_music, m_ambience;  // names of what should be playing
    bool m_isSuspended = false;       // the sound card is closed while the game is in the background
    double m_resumeAt = 0;            // where the music continues then, in seconds
    static inline bool s_isMusicOn = true, s_isSoundOn = true;
    static inline Ref<SoundManager> s_instance;
};
