#include "purple_tower_ui.h"

#include "design/texts/localize_utils.h"
#include "screens/path_utils.h"
#include "screens/pop_up_utils.h"

REGISTER_COMPONENT(PurpleTowerUI)

static std::string TextOf(int line, const std::string& what) {
    return LocalizeUtils::GetText("tower/tower_" + what + "_" + std::to_string(line) + "_5");
}

void PurpleTowerUI::Show(int line) {
    m_line = line;
    GetNode().name = "Tower_" + std::to_string(line);
    title->Write(TextOf(line, "name"));
    image->sprite = PathUtils::GuideTowerIcon(line, 3, 2);
}

void PurpleTowerUI::Explain() {
    PopUpUtils::ShowNotifyRequireLargePopup(TextOf(m_line, "name"), TextOf(m_line, "description"));
}
