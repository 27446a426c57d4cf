#pragma once
#include "defeat_advice.h"
#include "engine/engine.h"
#include "ui/image.h"
#include "ui/text.h"

// One thing that would have helped, with the way there.
class AdviceRow : public Component {
public:
    Ref<Image> icon;
    Ref<Text> text;
    Ref<Node> goButton;
    FIELDS(Component, icon, text, goButton)
    OPERATIONS(Component, OnClickGo)
    Event<const char*> goPressed;  // a screen

    void Show(const DefeatAdvice::Tip& tip, int count);
    void OnClickGo() { goPressed.Raise(m_scene); }

private:
    const char* m_scene = nullptr;
};
