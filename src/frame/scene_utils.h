#pragma once
#include "ss_scene_manager.h"

class SceneUtils {
public:
    static void GoToShop(int index) {  // at this tab
        SSSceneManager::Instance().AddScreen("ShopScene", std::max(index, 0));
    }
};
