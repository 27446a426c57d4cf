#pragma once
#include "player/section.h"

// Writes what was marked, each section once, all of them in one transaction. It lives for the whole run on an object
// that no screen owns. It counts real time: rewards are also given while a popup holds the game.
class AutoSaver : public Component {
public:
    static constexpr float SAVE_INTERVAL = 0.3f;  // seconds between two writes
    static AutoSaver* Instance() { return s_instance; }

    void MarkForSaving(Section& section);
    void DiscardMarked() { m_marked.clear(), m_afterSaving.clear(); }  // forgets the marks
    void SaveMarked();                                                 // writes them now
    // Once all that is marked in this frame is stored: for what others must not hear before the game remembers it.
    void RunAfterSaving(std::function<void()> work) { m_afterSaving.push_back(std::move(work)); }
    static void Write(const std::vector<Section*>& sections);
    void SaveBeforeLeaving();  // focus lost, paused or ended: nobody knows whether there is a next frame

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
