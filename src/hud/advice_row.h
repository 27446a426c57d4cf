#pragma once
#include "defeat_advice.h"
#include "engine/engine.h"
#include "ui/image.h"
#include "ui/text.h"

// One thing that would have helped, with the way there.
class AdviceRow : public Component {
public:
    Ref<Image> icon;
    Ref<Text> words;
    Ref<Node> go;
    FIELDS(Component, icon, words, go)
    OPERATIONS(Component, Go)
    Event<const char*> wanted;  // a screen

    void Show(const DefeatAdvice::About& about, int count);
    void Go() { wanted.Raise(m_scene); }

private:
    const char* m_scene = nullptr;
};
