#pragma once
#include "engine/engine.h"

// Shows testers the newest log lines over the game, in the Text of the same object.
class LogDisplay : public Component {
public:
    static void Show(bool isShown);
    static void Add(const std::string& line);  // from any thread

protected:
    void OnCreate() override;
    void OnUpdate() override;

private:
    static inline Ref<LogDisplay> s_instance;
};
