#include "rune_bench.h"

#include "design/base_data.h"
#include "player/base_user.h"
#include "player/heroes/accessory.h"
#include "player/heroes/hero_strength.h"
#include "screens/price_on_button.h"

void RuneBench::Save() {
    Profile<Accessory>().SaveSoon();
    HeroStrength::Update(-1);
}

void RuneBench::ShowPrice(const BaseItem& price) { PriceOnButton::Show(act->GetNode(), price); }
