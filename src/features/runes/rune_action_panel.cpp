#include "rune_action_panel.h"

#include "screens/price_on_button.h"

void RuneActionPanel::ShowPrice(const BaseItem& price) { PriceOnButton::Show(apply->GetNode(), price); }
