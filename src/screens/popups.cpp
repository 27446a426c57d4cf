#include "popups.h"

#include "screen_stack.h"

void Popups::Notify(const std::string& text) { ScreenStack::Instance().PopUp(Notice{text}); }

void Popups::NotifyError() { Notify(Ui::Get().texts.Get("social/error")); }

void Popups::ShowMessage(const std::string& text, const std::string& title) {
    ScreenStack::Instance().PopUp(Message{.text = text, .title = title, .scene = "NotifyRequireLargePopupScene"});
}

void Popups::Ask(const Question& question) { ScreenStack::Instance().PopUp(question); }

void Popups::ShowGifts(const Gifts& gifts, std::function<void()> onClosed) {
    ScreenStack::Instance().PopUp(ReceivedGifts{gifts}, std::move(onClosed));
}
