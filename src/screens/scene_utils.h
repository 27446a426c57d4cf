#pragma once
#include "screen_stack.h"

struct ShopVisit {
    int tab;  // a ShopTab
    static constexpr const char* scene = "ShopScene";
};

class SceneUtils {
public:
    static bool HasShop() { return World::Get().templates.Has(ShopVisit::scene); }
    static void GoToShop(int index) {  // at this tab
        if (HasShop()) ScreenStack::Instance().AddScreen(ShopVisit{std::max(index, 0)});
    }
};
