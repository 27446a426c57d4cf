#include "server_veil.h"

#include "base/online/server_words.h"
#include "popups.h"
#include "screen_stack.h"

ServerVeil::Lift ServerVeil::Draw(float alpha, float longest) {
    const auto isThere = std::make_shared<bool>(true);
    const Ref<ScreenStack> screens = &ScreenStack::Instance();  // gone when he quits meanwhile
    screens->ShowLoading(alpha, longest, true, [isThere] {
        *isThere = false;
        Popups::Tell(ServerWords::Text(ServerWords::TOO_SLOW));
    });
    return [isThere, screens] {
        if (!std::exchange(*isThere, false) || !screens) return false;
        screens->HideLoading();
        return true;
    };
}
