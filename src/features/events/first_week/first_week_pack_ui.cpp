#include "first_week_pack_ui.h"

#include "design/texts/phrases.h"
#include "first_week_data.h"
#include "first_week_packs.h"
#include "player/profile.h"
#include "screens/popups.h"

REGISTER_COMPONENT(FirstWeekPackUI)

void FirstWeekPackUI::ShowPack(const std::shared_ptr<const SaleBundleItemData>& row, const std::string& picture) {
    m_pack = row;
    Show(ShopTab::PACKS, row);
    const int day = int(row->timeResetNextBuy);
    title->SetText(Phrases::GetDay(day + 1));
    if (row->GetHeroes().empty()) image->sprite = picture;
    buy->GetNode().name = "Buy_" + std::to_string(row->id);

    const int64_t wait = Profile<FirstWeekData>().SecondsUntil(day);
    untilOpen->GetNode().SetActive(wait > 0);
    oldPrice->GetNode().SetActive(false);  // regularPrice shows it in words
    regularPrice->GetNode().SetActive(wait <= 0);
    vipPoints->GetNode().Parent()->SetActive(wait <= 0);
    regularPrice->SetText(Phrases::GetText("event/halloween_reg_price", {row->GetPreviousLocalPrice()}));
    if (wait <= 0) return;
    soldOut->SetActive(false);
    untilOpen->StartCountdown(wait, "event/will_open_in", "", TimeRemainFormatType::DDHHMMSS);
}

void FirstWeekPackUI::Order() {
    FirstWeekPacks::Buy(m_pack, Purchases::IfBought(this, [](const Gifts& got) { Popups::ShowGifts(got); }));
}
