#pragma once
#include "screen_stack.h"

class SceneUtils {
public:
    static bool HasShop() { return World::Get().templates.Has("ShopScene"); }
    static void GoToShop(int index) {  // at this tab
        if (HasShop()) ScreenStack::Instance().AddScreen("ShopScene", std::max(index, 0));
    }
};
