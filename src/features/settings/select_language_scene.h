#pragma once
#include "screens/screen.h"

// The languages of the game, each under its own name. The choice takes effect at once.
class SelectLanguageScene : public Screen {
public:
    Ref<Node> item;  // template of a row, copied for each language
    FIELDS(Screen, item)
    OPERATIONS(Screen, SelectLanguage)

    void OnOpen() override;
    void SelectLanguage(int index);
};
