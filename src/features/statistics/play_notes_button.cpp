#include "play_notes_button.h"

#include "design/texts/phrases.h"
#include "play_notes.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(PlayNotesButton)

// Whoever only looks changes nothing: a no takes the notes away.
void PlayNotesButton::Ask() {
    const bool isOn = PlayNotes::IsAllowed();
    ScreenStack::Instance().PopUp(
        Message{.text = Phrases::GetText("popup/ask_statistics", {PlayNotes::File()}) + "\n" +
                        Phrases::GetText(isOn ? "popup/statistics_on" : "popup/statistics_off"),
                .button = Phrases::GetText(isOn ? "button/btn_stop" : "button/btnyes"),
                .scene = "NotifyButtonPopupScene",
                .answer = [isOn](bool isTapped) {
                    if (isTapped) PlayNotes::Allow(!isOn);
                }});
}
