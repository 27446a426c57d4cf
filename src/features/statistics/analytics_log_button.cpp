#include "analytics_log_button.h"

#include "analytics_log.h"
#include "design/texts/phrases.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(AnalyticsLogButton)

// Only the popup's button changes the setting. Closing the popup must not, since switching the log off deletes its
// files.
void AnalyticsLogButton::Ask() {
    const bool isOn = AnalyticsLog::IsAllowed();
    ScreenStack::Instance().PopUp(
        Message{.text = Phrases::GetText("popup/ask_statistics", {AnalyticsLog::FilePath()}) + "\n" +
                        Phrases::GetText(isOn ? "popup/statistics_on" : "popup/statistics_off"),
                .button = Phrases::GetText(isOn ? "button/btn_stop" : "button/btnyes"),
                .scene = "NotifyButtonLargePopupScene",
                .answer = [isOn](bool isTapped) {
                    if (isTapped) AnalyticsLog::SetAllowed(!isOn);
                }});
}
