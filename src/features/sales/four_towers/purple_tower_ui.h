#pragma once
#include "ui/image.h"
#include "ui/text.h"

// One of the pack's purple towers. A tap opens its description.
class PurpleTowerUI : public Component {
public:
    Ref<Text> title;
    Ref<Image> image;
    FIELDS(Component, title, image)
    OPERATIONS(Component, Explain)

    void Show(int line);
    void Explain();

private:
    int m_line = 0;
};
