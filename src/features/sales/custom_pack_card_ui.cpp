#include "custom_pack_card_ui.h"

#include "customized_pack.h"
#include "design/texts/phrases.h"
#include "player/can_acquire.h"
#include "player/item_choice.h"
#include "player/shop/purchases.h"
#include "screens/cells.h"
#include "screens/popups.h"
#include "screens/price_on_button.h"
#include "screens/rewards/select_item_ui.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(CustomPackCardUI)

// By sale and pack id: how often the player has bought the pack, and the picks for the next purchase.
static std::map<std::pair<ItemType, int>, std::pair<int, Gifts>> s_unfinishedPicks;

void CustomPackCardUI::ShowWithChoices(const Pack& pack, std::vector<Gifts> choices,
                                       VideoAds::IsAvailable isVideoAvailable) {
    Show(pack);
    m_choices = std::move(choices);
    m_isVideoAvailable = std::move(isVideoAvailable);
    auto& [count, picks] = s_unfinishedPicks[{pack.row->ItemType(), pack.row->id}];
    if (count != pack.boughtCount) picks.clear();
    count = pack.boughtCount;
    picks.resize(m_choices.size());
    for (auto& pick : picks)
        if (pick && !CanAcquire(*pick)) pick = nullptr;  // the player has got the hero or skin elsewhere
    m_picks = &picks;
    if (m_isVideoAvailable)
        PriceOnButton::Show(buy->GetNode(), VideoAds::PriceIcon(), Phrases::GetText(VideoAds::PriceKey()));
    ShowSlots();
}

void CustomPackCardUI::ShowSlots() {
    const auto cells = GetCells<SelectItemUI>(*slots, *slot, m_picks->size());
    for (size_t i = 0; i < cells.size(); ++i) {
        cells[i]->GetNode().name = "Place_" + std::to_string(i);
        cells[i]->GetNode().Get<Button>()->interactable = buy->interactable;
        cells[i]->SetData((*m_picks)[i], [this](const auto&, int index) { ChooseGift(index); }, int(i));
    }
}

void CustomPackCardUI::ChooseGift(int slotIndex) {
    ScreenStack::Instance().PopUp(SingleItemChoice{m_choices[size_t(slotIndex)], (*m_picks)[size_t(slotIndex)],
                                                   WhileAlive(this, [this, slotIndex](const auto& picked) {
                                                       (*m_picks)[size_t(slotIndex)] = picked;
                                                       ShowSlots();
                                                   })});
}

void CustomPackCardUI::Buy() {
    if (const auto empty = std::ranges::find(*m_picks, nullptr); empty != m_picks->end())
        return ChooseGift(int(empty - m_picks->begin()));
    if (!m_isVideoAvailable || !Purchases::CanBuy(*m_pack.row)) return Pay(MakePack());
    const auto watched = [pack = MakePack()](bool isWatched) {
        if (isWatched) Popups::ShowGifts(Purchases::GiveForVideo(*pack));
    };
    VideoAds::Show(AdsPlacementType::DAILY_GIFT, watched, m_isVideoAvailable);
}

std::shared_ptr<const SaleBundleItemData> CustomPackCardUI::MakePack() const {
    return std::make_shared<CustomizedPack>(std::dynamic_pointer_cast<const SaleBundleItemData>(m_pack.row), *m_picks);
}
