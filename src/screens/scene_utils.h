#pragma once
#include "ss_scene_manager.h"

class SceneUtils {
public:
    static bool HasShop() { return World::Get().templates.Has("ShopScene"); }
    static void GoToShop(int index) {  // at this tab
        if (HasShop()) SSSceneManager::Instance().AddScreen("ShopScene", std::max(index, 0));
    }
};
