#include "exchange_page_ui.h"

#include "base/sound/sound_manager.h"
#include "design/goods/hero_skin_items.h"
#include "design/texts/phrases.h"
#include "player/can_acquire.h"
#include "player/money.h"
#include "player/profile.h"
#include "player/rewards.h"
#include "screens/cells.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(ExchangeRowUI)
REGISTER_COMPONENT(ExchangePageUI)

bool ExchangeOffer::CanExchange() const {
    if (!IsAvailable() || !CanAcquireAll(goods)) return false;
    for (size_t i = 0; i < price.size(); ++i)
        if (owned.empty() ? !Profile<Money>().RequireBalance(*price[i], false) : owned.at(i) < price[i]->quantity)
            return false;
    return true;
}

static void ShowItems(Node& parent, const Node& cell, const Gifts& items, const std::vector<int>& owned = {}) {
    const auto cells = GetCells<RewardItemUI>(parent, cell, items.size());
    for (size_t i = 0; i < cells.size(); ++i) {
        cells[i]->SetData(*items[i]);
        if (i < owned.size())
            cells[i]->lbQuantity->SetPlainText(std::to_string(owned[i]) + "/" + std::to_string(items[i]->quantity));
    }
}

void ExchangeRowUI::Show(const ExchangeOffer& offer) {
    m_id = offer.id;
    ShowItems(*price, *cell, offer.price, offer.owned);
    ShowItems(*goods, *cell, offer.goods);
    const BaseItem& goods = *offer.goods.at(0);
    const bool isHeroSkin = IsHeroSkin(goods.ItemType());  // the description also names the hero
    if (description) description->SetText(isHeroSkin ? Phrases::GetDescription(goods) : Phrases::GetItemName(goods));
    limitText->GetNode().SetActive(offer.limit > 0);
    limitText->SetText(Phrases::GetTakenCount(offer.timesUsed, offer.limit));
    exchange->interactable = offer.CanExchange();
    Text& label = *exchange->GetNode().Find("Label")->Get<Text>();
    if (offer.IsAvailable() && CanAcquireAll(offer.goods)) label.ShowKey("button/btn_swap");
    else label.SetText(Phrases::GetTakenButtonText(offer.goods));
    exchange->GetNode().name = "Exchange_" + std::to_string(offer.id);
}

void ExchangePageUI::Show(std::vector<ExchangeOffer> offers) {
    m_offers = std::move(offers);
    const auto cells = GetCells<ExchangeRowUI>(*rows, *rowCell, m_offers.size());
    for (size_t i = 0; i < cells.size(); ++i) {
        cells[i]->Show(m_offers[i]);
        cells[i]->exchangeRequested.Set<&ExchangePageUI::ConfirmExchange>(this);
    }
}

const ExchangeOffer* ExchangePageUI::FindAvailable(int id) const {
    const auto offer = std::ranges::find(m_offers, id, &ExchangeOffer::id);
    return offer != m_offers.end() && offer->CanExchange() ? &*offer : nullptr;
}

void ExchangePageUI::ConfirmExchange(int id) {
    const ExchangeOffer* offer = FindAvailable(id);
    if (!offer) return;
    ScreenStack::Instance().PopUp(PurchaseQuestion{Phrases::GetText("popup/require_exchange_item"), offer->goods,
                                                   WhileAlive(this, [this, id](bool isYes) {
                                                       if (isYes) Exchange(id);
                                                   })});
}

void ExchangePageUI::Exchange(int id) {
    const ExchangeOffer* offer = FindAvailable(id);
    if (!offer) return;
    Rewards::DrawOrPick(offer->goods, WhileAlive(this, [this, id](bool, const Gifts& given) {
                            const ExchangeOffer* current = FindAvailable(id);
                            if (!current) return;  // no longer available after the player's choice
                            for (const auto& part : current->price)
                                Rewards::Deduct(*part, true, source, std::to_string(id));
                            SoundManager::PlayUISound(UiSound::BUY);
                            Rewards::Give(given, true, source, std::to_string(id));
                            Popups::ShowGifts(given);
                            exchanged.Raise(id);
                        }));
}
