#include "sound_manager.h"

#include "base/app_events.h"
#include "base/launch.h"

#include <SDL.h>
#include <SDL_mixer.h>

enum Channel { PLACE, VOICE, FIRST_EFFECT };

struct SoundManager::Card {
    explicit Card(const std::string& folder) : bank(folder) {}
    ~Card() {
        Mix_HaltMusic();
        Mix_HaltChannel(-1);
        Mix_FreeMusic(music);
    }
    SoundBank bank;
    int next = 0;  // effect channel

    Mix_Music* music = nullptr;
    SoundBank::File* musicFile = nullptr;
    std::string playing;  // the music's name
    SoundBank::File* place = nullptr;
    std::string placeName;
};

static std::string InFolder(const char* folder, std::string_view name) {
    return name.empty() || name.find('/') != name.npos ? std::string(name) : folder + std::string(name);
}
static int64_t Now() { return int64_t(SDL_GetTicks64()); }

void SoundManager::OnCreate() {
    s_instance = this;
    Ui::Get().sound.Add<&SoundManager::OnUiSound>(this);
    AppEvents::pause.Add<&SoundManager::OnPause>(this);
    const char* screen = SDL_GetCurrentVideoDriver();
    if (screen && std::string_view(screen) != "dummy" && !Launch::Get().fast) Start(OpeningSoon());
}

// Opening the card takes a moment: the first picture comes before it.
Routine SoundManager::OpeningSoon() {
    co_await NextFrame();
    co_await NextFrame();
    Open();
}

void SoundManager::Open() {
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0 || SDL_GetNumAudioDevices(0) < 1 ||
        Mix_OpenAudio(44100, MIX_DEFAULT_FORMAT, 2, 1024) != 0)
        return;
    Mix_Init(MIX_INIT_OGG);
    Mix_AllocateChannels(FIRST_EFFECT + effectChannels);
    m_card = std::make_shared<Card>(Ui::Get().painter.folder + "/sounds");
    m_card->bank.Load();
    UpdateVolumes();
}

void SoundManager::OnDestroy() {
    if (!m_card) return;
    m_card.reset();
    Mix_CloseAudio();
}

void SoundManager::UpdateVolumes() {
    if (!m_card) return;
    const auto volume = [](bool isOn, float part) { return isOn ? int(part * MIX_MAX_VOLUME) : 0; };
    Mix_Volume(-1, volume(s_isSoundOn, effects));
    Mix_Volume(VOICE, volume(s_isSoundOn, voice));
    Mix_Volume(PLACE, volume(s_isSoundOn, place));
    Mix_VolumeMusic(volume(s_isMusicOn, music * (m_card->musicFile ? m_card->musicFile->volume : 1)));
}

// Music and places change here: the old must have faded out, the new must have been read.
void SoundManager::OnUpdate() {
    if (!m_card) return;
    constexpr int kFade = 400;
    Card& card = *m_card;
    if (card.playing != m_music) {
        if (!Mix_PlayingMusic()) {
            Mix_FreeMusic(std::exchange(card.music, nullptr));
            card.playing = m_music;
            card.musicFile = m_music.empty() ? nullptr : card.bank.Choose(m_music, Now());
            if (card.musicFile) card.music = Mix_LoadMUS(card.musicFile->path.c_str());
            UpdateVolumes();
            if (card.music) Mix_PlayMusic(card.music, card.musicFile->loops ? -1 : 1);
        } else if (Mix_FadingMusic() != MIX_FADING_OUT) {
            Mix_FadeOutMusic(kFade);
            card.playing.clear(), card.musicFile = nullptr;  // wanted again, it has to begin anew
        }
    } else if (card.musicFile && !card.musicFile->loops && !Mix_PlayingMusic()) PlayMusicMenu();  // the fanfare is over

    if (card.placeName != m_place) {
        if (!Mix_Playing(PLACE)) {
            if (card.place) card.bank.Unload(*card.place);
            card.placeName = m_place;
            card.place = m_place.empty() ? nullptr : card.bank.Choose(m_place, Now());
            if (card.place) card.bank.Load(*card.place);
        } else if (Mix_Volume(PLACE, -1) == 0) Mix_HaltChannel(PLACE);  // silence cannot fade, and would never end
        else if (Mix_FadingChannel(PLACE) != MIX_FADING_OUT) Mix_FadeOutChannel(PLACE, kFade);
    } else if (card.place && card.place->chunk && !Mix_Playing(PLACE))
        Mix_FadeInChannel(PLACE, card.place->chunk, -1, kFade);
}

void SoundManager::PlayMusicMap(std::string_view name) {
    if (s_instance) s_instance->m_music = InFolder("music/", name);
}

void SoundManager::PlayMusicMenu() {
    PlayMusicMap("worldmap");
    PlayEnvironmentSound("");
}

void SoundManager::PlayEnvironmentSound(std::string_view name) {
    if (s_instance) s_instance->m_place = InFolder("ambient/", name);
}

void SoundManager::StopBGMMusic() {
    if (!s_instance) return;
    s_instance->m_place.clear();
    s_instance->m_music.clear();
}

void SoundManager::PlayMusicResult(bool isVictory) {
    StopBGMMusic();
    PlayMusicMap(isVictory ? "victory" : "defeat");
}

// Effects take the channels in turn, over what still plays there.
int SoundManager::NextChannel() {
    return FIRST_EFFECT + std::exchange(m_card->next, (m_card->next + 1) % effectChannels);
}

void SoundManager::PlaySound(std::string_view name) {
    SoundManager* manager = s_instance;
    if (!manager || !manager->m_card) return;
    const SoundBank::File* file = manager->m_card->bank.Choose(name, Now());
    if (file && file->chunk) Mix_PlayChannel(manager->NextChannel(), file->chunk, 0);
}

void SoundManager::PlayVoiceSound(std::string_view name) {
    SoundManager* manager = s_instance;
    if (!manager || !manager->m_card || Mix_Playing(VOICE)) return;
    const SoundBank::File* file = manager->m_card->bank.Choose(name, Now());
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

void SoundManager::SetCanPlayMusic(bool isCan) {
    if (!s_instance) return;
    s_isMusicOn = isCan;
    s_instance->UpdateVolumes();
}
void SoundManager::SetCanPlaySound(bool isCan) {
    if (!s_instance) return;
    s_isSoundOn = isCan;
    s_instance->UpdateVolumes();
}

void SoundManager::OnPause(bool isPaused) {
    if (!m_card) return;
    if (isPaused) Mix_Pause(-1), Mix_PauseMusic();
    else Mix_Resume(-1), Mix_ResumeMusic();
}

REGISTER_COMPONENT(SoundManager)
