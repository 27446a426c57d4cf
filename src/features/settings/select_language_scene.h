#pragma once
#include "screens/ss_controller.h"

// The languages of the game, each under its own name. The choice takes effect at once.
class SelectLanguageScene : public SSController {
public:
    Ref<Node> item;  // copied for each language, beside itself
    FIELDS(SSController, item)
    OPERATIONS(SSController, SelectLanguage)

    void OnSet(const std::any&) override;
    void SelectLanguage(int index);
};
