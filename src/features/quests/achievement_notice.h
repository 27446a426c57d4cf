#pragma once
#include "ui/image.h"
#include "ui/text.h"

// Says in passing what the player has just reached, as soon as nothing covers the world map. Blocks no touches.
class AchievementNotice : public Component {
public:
    Ref<Image> picture;
    Ref<Text> title;
    FIELDS(Component, picture, title)
    // Several achievements share a notice, which names the first of them.
    static void Show(const std::string& achievement);

protected:
    void OnStart() override { Start(Passing()); }

private:
    Routine Passing();
    std::string m_first;
    int m_moreCount = 0;
};
