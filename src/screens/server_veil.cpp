#include "server_veil.h"

#include "base/online/server_words.h"
#include "popups.h"
#include "screen_stack.h"

ServerVeil::Lift ServerVeil::Draw(float alpha, float longest) {
    const auto isThere = std::make_shared<bool>(true);
    ScreenStack::Instance().ShowLoading(alpha, longest, true, [isThere] {
        *isThere = false;
        Popups::Tell(ServerWords::Text(ServerWords::TOO_SLOW));
    });
    return [isThere] {
        if (!std::exchange(*isThere, false)) return false;
        ScreenStack::Instance().HideLoading();
        return true;
    };
}
