#include "popups.h"

#include "screen_stack.h"

void Popups::Notify(const std::string& text) { ScreenStack::Instance().PopUp(Notice{text}); }

void Popups::NotifyError() { Notify(Ui::Get().texts.Get("social/error")); }

void Popups::ShowMessage(const std::string& text, const std::string& title) {
    ScreenStack::Instance().PopUp(Message{.text = text, .title = title, .scene = "NotifyRequireLargePopupScene"});
}

void Popups::Ask(const Question& question) { ScreenStack::Instance().PopUp(question); }

bool Popups::OpenPage(ExternalLink link) {
    const bool isOpen = ExternalLinks::Open(link);
    if (!isOpen)
        ScreenStack::Instance().PopUp(
            Message{.text = ExternalLinks::Url(link), .title = Ui::Get().texts.Get("setting/website")});
    return isOpen;
}

void Popups::ShowGifts(const Gifts& gifts, std::function<void()> onClosed) {
    ScreenStack::Instance().PopUp(ReceivedGifts{gifts}, std::move(onClosed));
}
