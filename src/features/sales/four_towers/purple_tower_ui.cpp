#include "purple_tower_ui.h"

#include "design/texts/phrases.h"
#include "screens/picture_names.h"
#include "screens/popups.h"

REGISTER_COMPONENT(PurpleTowerUI)

static std::string TextOf(int line, const std::string& what) {
    return Phrases::GetText("tower/tower_" + what + "_" + std::to_string(line) + "_5");
}

void PurpleTowerUI::Show(int line) {
    m_line = line;
    GetNode().name = "Tower_" + std::to_string(line);
    title->Write(TextOf(line, "name"));
    image->sprite = PictureNames::GuideTowerIcon(line, 3, 2);
}

void PurpleTowerUI::Explain() { Popups::Explain(TextOf(m_line, "description"), TextOf(m_line, "name")); }
