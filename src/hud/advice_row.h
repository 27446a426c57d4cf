#pragma once
#include "defeat_advice.h"
#include "engine/engine.h"
#include "ui/image.h"
#include "ui/text.h"

// A tip after a defeat, with a button that opens the tip's screen.
class AdviceRow : public Component {
public:
    Ref<Image> icon;
    Ref<Text> text;
    Ref<Node> goButton;
    FIELDS(Component, icon, text, goButton)
    OPERATIONS(Component, OnClickGo)
    Event<const char*> goPressed;  // the name of the screen to open

    void Show(const DefeatAdvice::Tip& tip, int count);
    void OnClickGo() { goPressed.Raise(m_scene); }

private:
    const char* m_scene = nullptr;
};
