#include "rune_bench.h"

#include "player/heroes/accessory.h"
#include "player/profile.h"
#include "screens/price_on_button.h"

void RuneBench::Save() { Profile<Accessory>().SaveSoon(); }

void RuneBench::ShowPrice(const BaseItem& price) { PriceOnButton::Show(act->GetNode(), price); }
