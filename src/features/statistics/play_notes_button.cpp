#include "play_notes_button.h"

#include "design/texts/localize_utils.h"
#include "play_notes.h"
#include "screens/pop_up_utils.h"

REGISTER_COMPONENT(PlayNotesButton)

void PlayNotesButton::Ask() {
    PopUpUtils::ShowRequirePopupYesNo(LocalizeUtils::GetText("popup/ask_statistics", {PlayNotes::File()}),
                                      PlayNotes::Allow);
}
