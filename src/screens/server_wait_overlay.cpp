#include "server_wait_overlay.h"

#include "base/online/server_error_texts.h"
#include "popups.h"
#include "screen_stack.h"

ServerWaitOverlay::Hide ServerWaitOverlay::Show(float alpha, float timeout) {
    const auto isShown = std::make_shared<bool>(true);
    const Ref<ScreenStack> screens = &ScreenStack::Instance();  // null after the game has quit
    screens->ShowLoading(alpha, timeout, true, [isShown] {
        *isShown = false;
        Popups::Notify(ServerErrorTexts::Text(ServerErrorTexts::REQUEST_TIMEOUT));
    });
    return [isShown, screens] {
        if (!std::exchange(*isShown, false) || !screens) return false;
        screens->HideLoading();
        return true;
    };
}
