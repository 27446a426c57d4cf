#include "rune_bench.h"

#include "screens/price_on_button.h"

void RuneBench::ShowPrice(const BaseItem& price) { PriceOnButton::Show(act->GetNode(), price); }
