#pragma once
#include "player/section.h"

// Writes what was marked, each section once, all of them in one transaction. It lives for the whole run on an object
// that no screen owns. It counts real time: rewards are also given while a popup holds the game.
class AutoSaver : public Component {
public:
    static constexpr float TIME_DELTA = 0.3f;  // seconds between two writes
    static AutoSaver* Instance() { return s_instance; }

    void AddStack(Section& section);
    void ClearStack() { m_marked.clear(); }  // forgets the marks
    void CheckAndSaveData();                 // writes them now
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
    float m_left = 0;
    static inline Ref<AutoSaver> s_instance;
};
