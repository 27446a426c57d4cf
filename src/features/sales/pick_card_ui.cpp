#include "pick_card_ui.h"

#include "design/texts/phrases.h"
#include "filled_pack.h"
#include "player/item_choice.h"
#include "player/shop/purchases.h"
#include "screens/cells.h"
#include "screens/popups.h"
#include "screens/price_on_button.h"
#include "screens/rewards/select_item_ui.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(PickCardUI)

// By sale and pack: how often he had bought it, and what he has put into the next one.
static std::map<std::pair<ItemType, int>, std::pair<int, Gifts>> s_begun;

void PickCardUI::ShowToFill(const Pack& pack, std::vector<Gifts> choices, VideoAds::IsThere isThereForVideo) {
    Show(pack);
    m_choices = std::move(choices), m_isThereForVideo = std::move(isThereForVideo);
    auto& [count, picks] = s_begun[{pack.row->ItemType(), pack.row->id}];
    if (std::exchange(count, pack.count) != pack.count) picks.clear();
    picks.resize(m_choices.size());
    m_picks = &picks;
    if (m_isThereForVideo)
        PriceOnButton::Show(buy->GetNode(), "Icons/video", Phrases::GetText("button/reward_video_claim"));
    ShowPlaces();
}

void PickCardUI::ShowPlaces() {
    const auto cells = Cells<SelectItemUI>(*places, *place, m_picks->size());
    for (size_t i = 0; i < cells.size(); ++i) {
        cells[i]->GetNode().name = "Place_" + std::to_string(i);
        cells[i]->GetNode().Get<Button>()->interactable = buy->interactable;
        cells[i]->SetData((*m_picks)[i], [this](const auto&, int index) { Ask(index); }, int(i));
    }
}

void PickCardUI::Ask(int place) {
    ScreenStack::Instance().PopUp(ItemPick{m_choices[size_t(place)], (*m_picks)[size_t(place)],
                                           WhileAlive(this, [this, place](const auto& picked) {
                                               (*m_picks)[size_t(place)] = picked;
                                               ShowPlaces();
                                           })});
}

void PickCardUI::Buy() {
    if (const auto empty = std::ranges::find(*m_picks, nullptr); empty != m_picks->end())
        return Ask(int(empty - m_picks->begin()));
    if (!m_isThereForVideo || !Purchases::CanBuy(*m_pack.row)) return Pay(Filled());
    const auto watched = [pack = Filled()](bool isWatched) {
        if (isWatched) Popups::ShowGifts(Purchases::GiveForVideo(*pack));
    };
    VideoAds::Show(AdsPlacementType::DAILY_GIFT, watched, m_isThereForVideo);
}

std::shared_ptr<const SaleBundleItemData> PickCardUI::Filled() const {
    return std::make_shared<FilledPack>(std::dynamic_pointer_cast<const SaleBundleItemData>(m_pack.row), *m_picks);
}
