#include "sound_manager.h"

void SoundManager::PlaySound(std::string_view) {}
void SoundManager::PlayVoiceSound(std::string_view) {}
void SoundManager::PlayUISound(UI_SOUND) {}
int SoundManager::PlayLoop(std::string_view) { return -1; }
void SoundManager::StopLoop(int) {}
void SoundManager::PlayMusicMenu() {}
void SoundManager::PlayMusicMap(std::string_view) {}
void SoundManager::PlayEnvironmentSound(std::string_view) {}
void SoundManager::StopBGMMusic() {}
void SoundManager::SetCanPlayMusic(bool) {}
void SoundManager::SetCanPlaySound(bool) {}
void SoundManager::SetStateMusicEnvironment(bool) {}

REGISTER_COMPONENT(SoundManager)
