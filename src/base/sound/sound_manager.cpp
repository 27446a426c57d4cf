#include "sound_manager.h"

#include "base/app_events.h"
#include "base/launch_options.h"

#include <SDL.h>
#include <SDL_mixer.h>

enum Channel { AMBIENCE, VOICE, FIRST_EFFECT };

struct SoundManager::Output {
    explicit Output(const std::string& folder) : bank(folder) {}
    ~Output() {
        Mix_HaltMusic();
        Mix_HaltChannel(-1);
        Mix_FreeMusic(music);
    }
    SoundBank bank;
    int nextChannel = 0;     // for effects
    std::vector<int> loops;  // for each effect channel the number of its loop, or 0

    Mix_Music* music = nullptr;
    SoundBank::File* musicFile = nullptr;
    std::string musicName;
    SoundBank::File* ambienceFile = nullptr;
    std::string ambienceName;
};

static std::string InFolder(const char* folder, std::string_view name) {
    return name.empty() || name.find('/') != name.npos ? std::string(name) : folder + std::string(name);
}
static int64_t Now() { return int64_t(SDL_GetTicks64()); }

void SoundManager::OnCreate() {
    s_instance = this;
    Ui::Get().soundRequested.Add<&SoundManager::OnUiSound>(this);
    AppEvents::pause.Add<&SoundManager::OnPause>(this);
    const char* videoDriver = SDL_GetCurrentVideoDriver();
    if (videoDriver && std::string_view(videoDriver) != "dummy" && !LaunchOptions::Get().fast)
        Start(OpeningAfterFirstFrame());
}

// Opening the sound card is slow, so the first frame is shown before.
Routine SoundManager::OpeningAfterFirstFrame() {
    co_await NextFrame();
    co_await NextFrame();
    OpenSoundCard();
}

void SoundManager::OpenSoundCard() {
    // SDL counts its initialisations in a byte, which would overflow.
    if ((!SDL_WasInit(SDL_INIT_AUDIO) && SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) || SDL_GetNumAudioDevices(0) < 1 ||
        Mix_OpenAudio(44100, MIX_DEFAULT_FORMAT, 2, 1024) != 0)
        return;
    Mix_Init(MIX_INIT_OGG);
    Mix_AllocateChannels(FIRST_EFFECT + effectChannels);
    m_output = std::make_shared<Output>(Ui::Get().painter.folder + "/sounds");
    m_output->loops.resize(size_t(effectChannels));
    m_output->bank.Load();
    UpdateVolumes();
}

void SoundManager::CloseSoundCard() {
    if (!m_output) return;
    m_output.reset();
    Mix_CloseAudio();
}

void SoundManager::OnDestroy() { CloseSoundCard(); }

void SoundManager::UpdateVolumes() {
    if (!m_output) return;
    const auto volume = [](bool isOn, float part) { return isOn ? int(part * MIX_MAX_VOLUME) : 0; };
    Mix_Volume(-1, volume(s_isSoundOn, effects));
    Mix_Volume(VOICE, volume(s_isSoundOn, voice));
    Mix_Volume(AMBIENCE, volume(s_isSoundOn, ambience));
    Mix_VolumeMusic(volume(s_isMusicOn, music * (m_output->musicFile ? m_output->musicFile->volume : 1)));
}

void SoundManager::OnUpdate() {
    if (!m_output) return;
    UpdateMusic();
    UpdateAmbience();
}

static constexpr int kFade = 400;  // milliseconds

// Changes the music after the old one has faded out.
void SoundManager::UpdateMusic() {
    Output& output = *m_output;
    if (output.musicName != m_music) {
        if (!Mix_PlayingMusic()) {
            Mix_FreeMusic(std::exchange(output.music, nullptr));
            output.musicName = m_music;
            output.musicFile = m_music.empty() ? nullptr : output.bank.PickVariant(m_music, Now());
            if (output.musicFile) output.music = Mix_LoadMUS(output.musicFile->path.c_str());
            UpdateVolumes();
            // A loop starts with the echo of its end, which would click after silence.
            const bool loops = output.musicFile && output.musicFile->loops;
            const int fade = loops || m_resumeAt > 0 ? kFade : 0;
            if (output.music) Mix_FadeInMusicPos(output.music, loops ? -1 : 1, fade, m_resumeAt);
        } else if (Mix_FadingMusic() != MIX_FADING_OUT) {
            Mix_FadeOutMusic(kFade);
            output.musicName.clear();  // if requested again, it restarts
            output.musicFile = nullptr;
        }
    } else if (output.musicFile && !output.musicFile->loops && !Mix_PlayingMusic())
        PlayMenuMusic();  // the victory or defeat music has ended
}

// Changes the ambience after the old one has faded out and the new one is loaded.
void SoundManager::UpdateAmbience() {
    Output& output = *m_output;
    if (output.ambienceName != m_ambience) {
        if (!Mix_Playing(AMBIENCE)) {
            if (output.ambienceFile) output.bank.Unload(*output.ambienceFile);
            output.ambienceName = m_ambience;
            output.ambienceFile = m_ambience.empty() ? nullptr : output.bank.PickVariant(m_ambience, Now());
            if (output.ambienceFile) output.bank.Load(*output.ambienceFile);
        } else if (Mix_Volume(AMBIENCE, -1) == 0) Mix_HaltChannel(AMBIENCE);  // a muted channel never finishes fading
        else if (Mix_FadingChannel(AMBIENCE) != MIX_FADING_OUT) Mix_FadeOutChannel(AMBIENCE, kFade);
    } else if (output.ambienceFile && output.ambienceFile->chunk && !Mix_Playing(AMBIENCE))
        Mix_FadeInChannel(AMBIENCE, output.ambienceFile->chunk, -1, kFade);
}

void SoundManager::PlayMusic(std::string_view name) {
    if (s_instance) s_instance->m_music = InFolder("music/", name);
}

void SoundManager::PlayMenuMusic() {
    PlayMusic("worldmap");
    PlayAmbience("");
}

void SoundManager::PlayAmbience(std::string_view name) {
    if (s_instance) s_instance->m_ambience = InFolder("ambient/", name);
}

void SoundManager::StopMusicAndAmbience() {
    if (!s_instance) return;
    s_instance->m_ambience.clear();
    s_instance->m_music.clear();
}

void SoundManager::PlayResultMusic(bool isVictory) {
    StopMusicAndAmbience();
    PlayMusic(isVictory ? "victory" : "defeat");
}

// Effects use the channels in turn and replace older effects, but no loops if another channel is left.
int SoundManager::NextChannel() {
    int& next = m_output->nextChannel;
    for (int i = 0; i < effectChannels && m_output->loops[size_t(next)]; ++i) next = (next + 1) % effectChannels;
    m_output->loops[size_t(next)] = 0;
    return FIRST_EFFECT + std::exchange(next, (next + 1) % effectChannels);
}

int SoundManager::PlayEffect(std::string_view name, int repetitions) {
    requested.Raise(name);
    SoundManager* manager = s_instance;
    if (!manager || !manager->m_output) return -1;
    const SoundBank::File* file = manager->m_output->bank.PickVariant(name, Now());
    return file && file->chunk ? Mix_PlayChannel(manager->NextChannel(), file->chunk, repetitions) : -1;
}

void SoundManager::PlaySound(std::string_view name) { PlayEffect(name, 0); }

int SoundManager::PlayLoop(std::string_view name) {
    static int lastLoop = 0;
    const int channel = PlayEffect(name, -1);
    return channel < 0 ? 0 : s_instance->m_output->loops[size_t(channel - FIRST_EFFECT)] = ++lastLoop;
}

void SoundManager::StopLoop(int loop) {
    SoundManager* manager = s_instance;
    if (!manager || !manager->m_output || loop == 0) return;
    std::vector<int>& loops = manager->m_output->loops;
    const auto found = std::ranges::find(loops, loop);
    if (found == loops.end()) return;
    Mix_HaltChannel(FIRST_EFFECT + int(found - loops.begin()));
    *found = 0;
}

void SoundManager::PlayVoiceSound(std::string_view name) {
    requested.Raise(name);
    SoundManager* manager = s_instance;
    if (!manager || !manager->m_output || Mix_Playing(VOICE)) return;
    const SoundBank::File* file = manager->m_output->bank.PickVariant(name, Now());
    if (file && file->chunk) Mix_PlayChannel(VOICE, file->chunk, 0);
}

void SoundManager::OnUiSound(const std::string& name) {
    std::string file = name;
    for (char& letter : file) letter = char(std::tolower(letter));
    PlaySound(InFolder("ui/", file));
}
void SoundManager::PlayUISound(UiSound::Value sound) {
    if (SoundManager* manager = s_instance) manager->OnUiSound(Engine::WriteText(sound));
}

void SoundManager::SetMusicOn(bool isOn) {
    if (!s_instance) return;
    s_isMusicOn = isOn;
    s_instance->UpdateVolumes();
}
void SoundManager::SetSoundOn(bool isOn) {
    if (!s_instance) return;
    s_isSoundOn = isOn;
    s_instance->UpdateVolumes();
}

// SDL sends silence to a paused sound card, which could not sleep then. So the card is closed.
void SoundManager::OnPause(bool isPaused) {
    if (isPaused && m_output) {
        m_resumeAt = m_output->musicName == m_music ? Mix_GetMusicPosition(m_output->music) : 0;
        constexpr int kShortFade = 100;  // milliseconds; without it, the end would click
        Mix_FadeOutMusic(kShortFade);
        Mix_FadeOutChannel(-1, kShortFade);
        SDL_Delay(kShortFade);
        CloseSoundCard();
        m_isSuspended = true;
    } else if (!isPaused && m_isSuspended) {
        OpenSoundCard();
        m_isSuspended = !m_output;  // if another program uses the card, the next return to the game tries again
        OnUpdate();
        m_resumeAt = 0;
    }
}

REGISTER_COMPONENT(SoundManager)
