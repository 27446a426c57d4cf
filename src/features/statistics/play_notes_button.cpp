#include "play_notes_button.h"

#include "design/texts/phrases.h"
#include "play_notes.h"
#include "screens/popups.h"

REGISTER_COMPONENT(PlayNotesButton)

void PlayNotesButton::Ask() {
    const char* state = PlayNotes::IsAllowed() ? "popup/statistics_on" : "popup/statistics_off";
    Popups::Ask(Phrases::GetText("popup/ask_statistics", {PlayNotes::File()}) + "\n" + Phrases::GetText(state),
                PlayNotes::Allow);
}
