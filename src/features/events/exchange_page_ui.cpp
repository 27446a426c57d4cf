#include "exchange_page_ui.h"

#include "base/sound/sound_manager.h"
#include "design/goods/hero_skin_items.h"
#include "design/texts/phrases.h"
#include "player/can_use.h"
#include "player/money.h"
#include "player/profile.h"
#include "player/rewards.h"
#include "screens/cells.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(ExchangeRowUI)
REGISTER_COMPONENT(ExchangePageUI)

bool ExchangeOffer::IsPossible() const {
    if (!IsLeft() || !CanUseAll(goods)) return false;
    for (size_t i = 0; i < price.size(); ++i)
        if (owned.empty() ? !Profile<Money>().CheckCanBuyItem(*price[i], false) : owned.at(i) < price[i]->quantity)
            return false;
    return true;
}

static void ShowAll(Node& parent, const Node& cell, const Gifts& things, const std::vector<int>& owned = {}) {
    const auto cells = Cells<RewardItemUI>(parent, cell, things.size());
    for (size_t i = 0; i < cells.size(); ++i) {
        cells[i]->SetData(*things[i]);
        if (i < owned.size())
            cells[i]->lbQuantity->WritePlain(std::to_string(owned[i]) + "/" + std::to_string(things[i]->quantity));
    }
}

void ExchangeRowUI::Show(const ExchangeOffer& offer) {
    m_id = offer.id;
    ShowAll(*needs, *cell, offer.price, offer.owned);
    ShowAll(*gives, *cell, offer.goods);
    const BaseItem& goods = *offer.goods.at(0);
    const bool isOfHero = IsHeroSkin(goods.ItemType());  // he wants to know of whom before he saves for them
    if (words) words->Write(isOfHero ? Phrases::GetDescription(goods) : Phrases::GetItemName(goods));
    times->GetNode().SetActive(offer.limit > 0);
    times->Write(Phrases::GetText("worldmap/limit_format_name",
                                  {std::to_string(offer.used) + "/" + std::to_string(offer.limit)}));
    swap->interactable = offer.IsPossible();
    Text& label = *swap->GetNode().Find("Label")->Get<Text>();
    if (offer.IsLeft() && CanUseAll(offer.goods)) label.Show("button/btn_swap");
    else label.Write(Phrases::GetButtonNameReceived(offer.goods));
    swap->GetNode().name = "Exchange_" + std::to_string(offer.id);
}

void ExchangePageUI::Show(std::vector<ExchangeOffer> offers) {
    m_offers = std::move(offers);
    const auto cells = Cells<ExchangeRowUI>(*rows, *rowCell, m_offers.size());
    for (size_t i = 0; i < cells.size(); ++i) {
        cells[i]->Show(m_offers[i]);
        cells[i]->wanted.Set<&ExchangePageUI::Ask>(this);
    }
}

const ExchangeOffer* ExchangePageUI::Find(int id) const {
    const auto offer = std::ranges::find(m_offers, id, &ExchangeOffer::id);
    return offer != m_offers.end() && offer->IsPossible() ? &*offer : nullptr;
}

void ExchangePageUI::Ask(int id) {
    const ExchangeOffer* offer = Find(id);
    if (!offer) return;
    ScreenStack::Instance().PopUp(DealQuestion{Phrases::GetText("popup/require_exchange_item"), offer->goods,
                                               WhileAlive(this, [this, id](bool isYes) {
                                                   if (isYes) Swap(id);
                                               })});
}

void ExchangePageUI::Swap(int id) {
    const ExchangeOffer* offer = Find(id);
    if (!offer) return;
    Rewards::DrawOrPick(offer->goods, WhileAlive(this, [this, id](bool, const Gifts& given) {
                            const ExchangeOffer* wanted = Find(id);
                            if (!wanted) return;  // the second answer of two
                            for (const auto& part : wanted->price)
                                Rewards::AddSpentData(*part, true, source, std::to_string(id));
                            SoundManager::PlayUISound(UiSound::BUY);
                            Rewards::AddData(given, true, source, std::to_string(id));
                            Popups::ShowGifts(given);
                            swapped.Raise(id);
                        }));
}
