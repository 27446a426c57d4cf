#pragma once
#include "player/section.h"

// Saves all marked sections together in one transaction, every 0.3 seconds. Exists for the whole run and counts real
// time, since rewards are also given while a popup pauses the game.
class AutoSaver : public Component {
public:
    static constexpr float SAVE_INTERVAL = 0.3f;  // seconds
    static AutoSaver* Instance() { return s_instance; }

    void MarkForSaving(Section& section);
    void DiscardMarked();
    void SaveMarked();
    // Runs `work` once everything that is marked now is stored, perhaps much later if the disk is full. Use it for
    // messages to the server or the store that must not arrive before the game has saved their cause.
    void RunAfterSaving(std::function<void()> work) { m_afterSaving.push_back(std::move(work)); }
    static void Write(const std::vector<Section*>& sections);
    void SaveBeforeLeaving();  // the system may end the game without another frame

protected:
    void OnCreate() override;
    void OnUpdate() override;
    void OnDestroy() override { SaveBeforeLeaving(); }

private:
    void OnFocus(bool isGained);
    void OnPause(bool isPaused);
    std::map<std::string, Section*> m_marked;
    std::vector<std::function<void()>> m_afterSaving;
    float m_remaining = 0;
    static inline Ref<AutoSaver> s_instance;
};
