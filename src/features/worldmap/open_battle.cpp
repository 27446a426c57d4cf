#include "open_battle.h"

#include "battle/battle_setup.h"
#include "features/menu/choose_file_save_scene.h"
#include "screens/loading_bar.h"
#include "screens/screen_stack.h"

bool OpenBattle(const BattleSetup& battle) {
    if (ChooseFileSaveScene::OpenIfNeeded()) return false;
    LoadingBar::Instance().ShowForBattle();
    ScreenStack::Instance().OpenMain(battle);
    return true;
}
