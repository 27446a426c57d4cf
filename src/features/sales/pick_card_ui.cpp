#include "pick_card_ui.h"

#include "design/texts/phrases.h"
#include "filled_pack.h"
#include "player/item_choice.h"
#include "player/rewards.h"
#include "player/shop/purchases.h"
#include "screens/cells.h"
#include "screens/popups.h"
#include "screens/price_on_button.h"
#include "screens/rewards/select_item_ui.h"
#include "screens/screen_stack.h"
#include "screens/video_ads.h"

REGISTER_COMPONENT(PickCardUI)

void PickCardUI::ShowToFill(const Pack& pack, std::vector<Gifts> choices, bool isForVideo) {
    const bool isBegun = m_pack.row && m_pack.row->id == pack.row->id && m_pack.count == pack.count;
    Show(pack);
    m_choices = std::move(choices), m_isForVideo = isForVideo;
    if (!isBegun) m_picks.clear();
    m_picks.resize(m_choices.size());
    if (m_isForVideo) PriceOnButton::Show(buy->GetNode(), "Icons/video", Phrases::GetText("button/reward_video_claim"));
    ShowPlaces();
}

void PickCardUI::ShowPlaces() {
    const auto cells = Cells<SelectItemUI>(*places, *place, m_picks.size());
    for (size_t i = 0; i < cells.size(); ++i) {
        cells[i]->GetNode().name = "Place_" + std::to_string(i);
        cells[i]->GetNode().Get<Button>()->interactable = buy->interactable;
        cells[i]->SetData(
            m_picks[i], [this](const auto&, int index) { Ask(index); }, int(i));
    }
}

void PickCardUI::Ask(int place) {
    ScreenStack::Instance().PopUp(
        ItemPick{m_choices[size_t(place)], m_picks[size_t(place)], WhileAlive(this, [this, place](const auto& picked) {
                     m_picks[size_t(place)] = picked;
                     ShowPlaces();
                 })});
}

void PickCardUI::Buy() {
    if (const auto empty = std::ranges::find(m_picks, nullptr); empty != m_picks.end())
        return Ask(int(empty - m_picks.begin()));
    if (!m_isForVideo || !Purchases::CanBuy(*m_pack.row)) return Pay(Filled());
    VideoAds::Show(AdsPlacementType::DAILY_GIFT, [pack = Filled(), card = Ref<PickCardUI>(this)](bool isWatched) {
        if (!isWatched) return;
        if (card && Purchases::CanBuy(*pack)) return card->Pay(pack);
        // The sale ended during the video, and its screen may have gone.
        const Gifts gifts = Draw(pack->GetGifts());
        Rewards::AddData(gifts, true, "customize_package", std::to_string(pack->id));
        Popups::ShowGifts(gifts);
    });
}

std::shared_ptr<const SaleBundleItemData> PickCardUI::Filled() const {
    return std::make_shared<FilledPack>(std::dynamic_pointer_cast<const SaleBundleItemData>(m_pack.row), m_picks);
}
