#pragma once
#include "design/goods/base_item.h"
#include "ui/text.h"

// Words that rise over the screen and fade, above all what the player has just received. In real time, so that they
// also rise while a battle is held.
class RisingText : public Component {
public:
    float lineDelay = 0.1f;  // from one line of a group to the next
    float lineSpacing = 10;  // that the lines of a group end apart
    Ref<Node> lineTemplate;
    FIELDS(Component, lineDelay, lineSpacing, lineTemplate)
    static RisingText& Instance();

    // `position` in pixels; without one the middle of the screen.
    void ShowGiftText(const std::vector<std::string>& lines, Vec2 position = {}, float riseHeight = 150,
                      float time = 1);
    void ShowGiftText(const std::string& line, Vec2 position = {}, float riseHeight = 150, float time = 1);
    void ShowGiftText(const BaseItem& item);  // "Gems x50"
    void ShowGiftText(const std::vector<BaseItem>& items);
};

// One line on its way. It waits, hidden, to be used again.
class RisingTextLine : public Component {
public:
    Ref<Text> lbText;
    FIELDS(Component, lbText)
    void SetData(const std::string& text, Vec2 position, float riseHeight, float time, float delay);

private:
    void ReturnToPool() { GetNode().SetActive(false); }
};
