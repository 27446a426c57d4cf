#include "purchases.h"

#include "base/game_clock.h"
#include "base/kest_analytics.h"
#include "base/settings.h"
#include "base/sound/sound_manager.h"
#include "base/start_step.h"
#include "base/store.h"
#include "design/texts/phrases.h"
#include "payments.h"
#include "player/can_use.h"
#include "player/dialogue.h"
#include "player/grant_table.h"
#include "player/money.h"
#include "player/profile.h"
#include "player/rewards.h"
#include "player/saving/auto_saver.h"
#include "player/saving/cloud_copy.h"
#include "purchase_data.h"
#include "purchase_table.h"

Gifts Purchases::GiftsOf(const ShopItemData& row) {
    const PurchaseTable::Kind* kind = PurchaseTable::Find(row);
    Gifts gifts = kind && kind->gifts ? kind->gifts(row) : row.GetGifts();
    if (const auto points = row.GetVipPoint(); points && row.CanBuyIAP()) gifts.push_back(points);
    return gifts;
}

BaseItem Purchases::PriceOf(const ShopItemData& row) {
    const PurchaseTable::Kind* kind = PurchaseTable::Find(row);
    return kind && kind->price ? kind->price(row) : row.GetSpentItem();
}

bool Purchases::CanBuy(const ShopItemData& row) {
    const PurchaseTable::Kind* kind = PurchaseTable::Find(row);
    if (!kind || (row.CanBuyIAP() && !Store::current)) return false;
    return kind->canBuy ? kind->canBuy(row) : CanUseAll(row.GetGifts());
}

static bool IsOpenChoice(const BaseItem& gift) {
    return gift.ItemType() == ItemType::SpecialItem && SpecialItem::Get(SpecialItemType(gift.id)).isChosen;
}
static bool CanBeGiven(const Gifts& gifts) {
    return !gifts.empty() && std::ranges::all_of(gifts, [](const auto& gift) {
        return gift && GrantTable::Find(gift->ItemType()) && !IsOpenChoice(*gift);
    });
}

static void Give(const ShopItemData& row, const Gifts& gifts, int64_t ordered) {
    const PurchaseTable::Kind* kind = PurchaseTable::Find(row);  // none: an update no longer sells it
    Rewards::AddData(gifts, true, kind ? kind->source : "shop", std::to_string(row.id), row.CanBuyIAP());
    if (kind && kind->bought && !(kind->isPast && kind->isPast(row, ordered))) kind->bought(row);
}

Gifts Purchases::GiveForVideo(const ShopItemData& row) {
    const Gifts gifts = Draw(GiftsOf(row));
    Give(row, gifts, GameClock::Instance().NowInSeconds());
    return gifts;
}

// ---- For money

static std::map<std::string, Purchases::Told>& Waiting() {
    static std::map<std::string, Purchases::Told> waiting;  // by order, in this run
    return waiting;
}

// The same pack, or a hero in another one.
static bool IsOnItsWay(const ShopItemData& row, const Gifts& gifts) {
    const PurchaseData& data = Profile<PurchaseData>();
    const auto isSame = [&](const auto& entry) {  // packs of different tables may have the same number
        return data.asked.contains(entry.first) && entry.second.productId == row.productID;
    };
    return (row.CanBuyIAP() && std::ranges::any_of(data.pending, isSame)) ||
           std::ranges::any_of(gifts, [&data](const auto& gift) { return data.IsOnItsWay(*gift); });
}

static PendingPurchase Packed(const ShopItemData& row, const Gifts& gifts) {
    PendingPurchase purchase;
    purchase.rowId = row.id, purchase.type = row.Type(), purchase.productId = row.productID;
    purchase.ordered = GameClock::Instance().NowInSeconds();
    purchase.Put(gifts);
    return purchase;
}

static void Order(const ShopItemData& row, const Gifts& gifts, Purchases::Told told) {
    const bool wasRefused = Settings::Get().IsRefused();
    PurchaseData& data = Profile<PurchaseData>();
    const std::string order = data.NewOrder();
    data.pending[order] = Packed(row, gifts);
    data.SaveSoon();
    if (AutoSaver* saver = AutoSaver::Instance()) saver->CheckAndSaveData();
    if (Settings::Get().IsRefused()) {  // who pays now might never see his goods
        data.pending.erase(order);
        data.SaveSoon();
        if (wasRefused) Dialogue::Now().Tell(Phrases::GetText("popup/save_refused"));  // else he has just heard
        return told(false, {});
    }
    CloudCopy::SaveNow("[Shop] Back up the order of " + row.productID);  // he may be elsewhere when it is paid
    Waiting()[order] = std::move(told);
    Store::current->Buy(order, row.productID, row.GetLocalPrice());
}

static struct Cashier : Engine::Tracked {
    Cashier() { Store::answered.Add<&Cashier::Hear>(this); }
    void Hear(const std::string& order, bool isPaid) {
        PurchaseData& data = Profile<PurchaseData>();
        const auto told = Waiting().extract(order);
        const auto found = data.pending.find(order);
        if (found == data.pending.end()) {
            const bool hasArrived = isPaid && !PurchaseData::IsFromElsewhere(order);
            if (hasArrived && Store::current) Store::current->Finish(order);
            return;
        }
        const PendingPurchase purchase = found->second;
        data.pending.erase(found);
        data.SaveSoon();
        if (!isPaid) {
            if (told) told.mapped()(false, {});
            return;
        }

        ShopItemData row;
        row.SetData(purchase.rowId, 1, purchase.type);
        row.productID = purchase.productId;
        const Gifts gifts = purchase.All();
        Give(row, gifts, purchase.ordered);
        Purchases::Paid.RaiseGuarded(row);
        Profile<Payments>().Add(row.productID);
        if (AutoSaver* saver = AutoSaver::Instance()) saver->CheckAndSaveData();
        if (Store::current) Store::current->Finish(order);
        CloudCopy::AutoSave("[Shop] Back up after buying " + row.productID);
        if (told) SoundManager::PlayUISound(UiSound::PURCHASE), told.mapped()(true, gifts);
        else Purchases::Arrived.RaiseGuarded(gifts);
    }
} cashier;

static const StartStep deliver(910, "purchases", [] {
    if (Store::current) Store::current->TellPaid();
});

// ---- The sale itself

void Purchases::Buy(const std::shared_ptr<const ShopItemData>& row, Told told) {
    if (!row || !CanBuy(*row)) {  // bought, or its time has run out
        Dialogue::Now().Tell(Phrases::GetText("popup/unavailable_pack"));
        return told(false, {});
    }
    if (row->CanBuyIAP()) {
        const PurchaseTable::Kind& kind = *PurchaseTable::Find(*row);
        const char* button = kind.button ? kind.button : kind.source;
        KestAnalytics::LogViewItem(button, button, "button_iap");
    }
    Rewards::DrawOrPick(GiftsOf(*row), [row, told = std::move(told)](bool, const Gifts& gifts) {
        if (!CanBuy(*row) || !CanBeGiven(gifts)) return told(false, {});  // the second tap of two
        if (IsOnItsWay(*row, gifts)) {
            Dialogue::Now().Tell(Phrases::GetText("popup/pack_on_its_way"));
            return told(false, {});
        }
        if (row->CanBuyIAP()) return Order(*row, gifts, told);
        const BaseItem price = PriceOf(*row);
        if (price.quantity > 0 &&
            !Profile<Money>().Pay(price, PurchaseTable::Find(*row)->source, std::to_string(row->id)))
            return told(false, {});
        Give(*row, gifts, GameClock::Instance().NowInSeconds());
        told(true, gifts);
    });
}
