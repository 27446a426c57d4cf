#include "long_watch_pack_ui.h"

#include "long_watch_data.h"
#include "player/profile.h"

REGISTER_COMPONENT(LongWatchPackUI)

void LongWatchPackUI::ShowPack(const std::shared_ptr<const SaleBundleItemData>& row, const std::string& name,
                               const std::string& picture) {
    Show(ShopTab::PACKS, row);
    buy->GetNode().name = "Buy_" + std::to_string(row->id);
    title->ShowKey(name);
    image->sprite = picture;
    soldOut->SetActive(Profile<LongWatchData>().IsSoldOut(*row));
    const bool isLocked = !row->HasMetConditions();
    details->GetNode().SetActive(isLocked);
    GetNode().Find("Notes")->SetActive(!isLocked);
    if (isLocked) details->SetText(row->GetAllConditionDetails());
}
