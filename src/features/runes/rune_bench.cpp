#include "rune_bench.h"

#include "design/base_data.h"
#include "player/accessory.h"
#include "player/base_user.h"
#include "screens/path_utils.h"
#include "ui/image.h"

void RuneBench::Save() {
    Profile<Accessory>().AddStackSaveData();
    BaseData::Instance().UpdateCacheHero(-1);
}

void RuneBench::ShowPrice(const BaseItem& price) {
    Node& cost = *act->GetNode().Find("Cost");
    cost.SetActive(price.Quantity > 0);
    act->GetNode().Find("Label")->SetActive(price.Quantity < 1);
    if (price.Quantity < 1) return;
    cost.Find("Price")->Get<Text>()->WritePlain(std::to_string(price.Quantity));
    cost.Find("PriceIcon")->Get<Image>()->sprite = PathUtils::GetIcon(price.ItemType());
}
