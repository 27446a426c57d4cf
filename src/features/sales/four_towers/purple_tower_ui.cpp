#include "purple_tower_ui.h"

#include "features/shop/purple_tower_scene.h"
#include "screens/picture_names.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(PurpleTowerUI)

void PurpleTowerUI::Show(int line) {
    m_line = line;
    GetNode().name = "Tower_" + std::to_string(line);
    title->ShowKey("tower/tower_name_" + std::to_string(line) + "_5");
    image->sprite = PictureNames::GetIcon(ItemType::UnlockTowerPurple, line);
}

void PurpleTowerUI::Explain() { ScreenStack::Instance().PopUp(PurpleTowerParams{TowerType(m_line)}); }
