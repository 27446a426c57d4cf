#pragma once
#include "design/goods/base_item.h"
#include "ui/text.h"

// Texts that rise over the screen and fade, mainly for what the player has received. They use real time, so that they
// also move while the battle is paused.
class RisingText : public Component {
public:
    float lineDelay = 0.1f;  // seconds between the lines of a group
    float lineSpacing = 10;  // distance between the lines of a group
    Ref<Node> lineTemplate;
    FIELDS(Component, lineDelay, lineSpacing, lineTemplate)
    static RisingText& Instance();

    // `position` is in pixels; the default is the middle of the screen.
    void ShowGiftText(const std::vector<std::string>& lines, Vec2 position = {}, float riseHeight = 150,
                      float time = 1);
    void ShowGiftText(const std::string& line, Vec2 position = {}, float riseHeight = 150, float time = 1);
    void ShowGiftText(const BaseItem& item);  // "Gems x50"
    void ShowGiftText(const std::vector<BaseItem>& items);
};

// One rising line. It stays as a hidden object after its end, to be used again.
class RisingTextLine : public Component {
public:
    Ref<Text> lbText;
    FIELDS(Component, lbText)
    void SetData(const std::string& text, Vec2 position, float riseHeight, float time, float delay);

private:
    void ReturnToPool() { GetNode().SetActive(false); }
};
