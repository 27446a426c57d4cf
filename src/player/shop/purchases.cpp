#include "purchases.h"

#include "base/game_clock.h"
#include "base/kest_analytics.h"
#include "base/local_storage.h"
#include "base/online/wire/untrusted_json.h"
#include "base/payment_service.h"
#include "base/sound/sound_manager.h"
#include "base/start_step.h"
#include "design/texts/phrases.h"
#include "payments.h"
#include "player/can_acquire.h"
#include "player/grant_handler.h"
#include "player/money.h"
#include "player/player_dialogs.h"
#include "player/profile.h"
#include "player/rewards.h"
#include "player/saving/auto_saver.h"
#include "player/saving/cloud_copy.h"
#include "purchase_data.h"
#include "purchase_handler.h"

#include <nlohmann/json.hpp>

Gifts Purchases::GiftsOf(const ShopItemData& row) {
    const PurchaseHandler::Rules* rules = PurchaseHandler::FindRules(row);
    Gifts gifts = rules && rules->gifts ? rules->gifts(row) : row.GetGifts();
    if (const auto points = row.GetVipPoint(); points && row.IsSoldForMoney()) gifts.push_back(points);
    return gifts;
}

BaseItem Purchases::PriceOf(const ShopItemData& row) {
    const PurchaseHandler::Rules* rules = PurchaseHandler::FindRules(row);
    return rules && rules->price ? rules->price(row) : row.GetCurrencyPrice();
}

bool Purchases::CanBuy(const ShopItemData& row) {
    const PurchaseHandler::Rules* rules = PurchaseHandler::FindRules(row);
    if (!rules || (row.IsSoldForMoney() && !PaymentService::current)) return false;
    return rules->canBuy ? rules->canBuy(row) : CanAcquireAll(row.GetGifts());
}

static bool IsUnmadeChoice(const BaseItem& gift) {
    return gift.ItemType() == ItemType::SpecialItem && SpecialItem::Get(SpecialItemType(gift.id)).isChosen;
}
static bool CanBeGiven(const Gifts& gifts) {
    return !gifts.empty() && std::ranges::all_of(gifts, [](const auto& gift) {
        return gift && GrantHandler::Find(gift->ItemType()) && !IsUnmadeChoice(*gift);
    });
}

static void Give(const ShopItemData& row, const Gifts& gifts, int64_t ordered) {
    const PurchaseHandler::Rules* rules = PurchaseHandler::FindRules(row);  // null if an update has removed the offer
    Rewards::Give(gifts, true, rules ? rules->source : "shop", std::to_string(row.id), row.IsSoldForMoney());
    if (rules && rules->onBought && !(rules->isExpired && rules->isExpired(row, ordered))) rules->onBought(row);
}

Gifts Purchases::GiveForVideo(const ShopItemData& row) {
    const Gifts gifts = Draw(GiftsOf(row));
    Give(row, gifts, GameClock::Instance().NowInSeconds());
    return gifts;
}

// ---- Real money

static std::map<std::string, Purchases::Callback>& PendingCallbacks() {
    static std::map<std::string, Purchases::Callback> callbacks;  // by order; only of this run
    return callbacks;
}

// Whether an unpaid order contains the same pack, or the same hero, skin or tower.
static bool IsAlreadyOrdered(const ShopItemData& row, const Gifts& gifts) {
    const PurchaseData& data = Profile<PurchaseData>();
    const auto isSame = [&](const auto& entry) {  // by product, since ids repeat between tables
        return data.ordersOfThisRun.contains(entry.first) && entry.second.productId == row.productID;
    };
    return (row.IsSoldForMoney() && std::ranges::any_of(data.pending, isSame)) ||
           std::ranges::any_of(gifts, [&data](const auto& gift) { return data.IsPending(*gift); });
}

static PendingPurchase MakePendingPurchase(const ShopItemData& row, const Gifts& gifts) {
    PendingPurchase purchase;
    purchase.rowId = row.id;
    purchase.type = row.Type();
    purchase.productId = row.productID;
    purchase.ordered = GameClock::Instance().NowInSeconds();
    purchase.Put(gifts);
    return purchase;
}

static void PlaceOrder(const ShopItemData& row, const Gifts& gifts, Purchases::Callback callback) {
    const PurchaseHandler::Rules& rules = *PurchaseHandler::FindRules(row);
    const char* button = rules.button ? rules.button : rules.source;
    KestAnalytics::LogViewItem(button, button, "button_iap");
    const bool hadFailedBefore = LocalStorage::Get().HasWriteFailed();
    PurchaseData& data = Profile<PurchaseData>();
    const std::string order = data.NewOrder();
    data.pending[order] = MakePendingPurchase(row, gifts);
    data.SaveSoon();
    if (AutoSaver* saver = AutoSaver::Instance()) saver->SaveMarked();
    if (LocalStorage::Get().HasWriteFailed()) {  // without a saved order the player could pay and get nothing
        data.pending.erase(order);
        data.SaveSoon();
        // The first failure already shows a message of its own.
        if (hadFailedBefore) PlayerDialogs::Get().ShowMessage(Phrases::GetText("popup/save_refused"));
        return callback(false, {});
    }
    // The player may use another device when the payment arrives.
    CloudCopy::AutoSave("[Shop] Back up the order of " + row.productID);
    PendingCallbacks()[order] = std::move(callback);
    PaymentService::current->Buy(order, row.productID, row.GetLocalPrice());
}

// Saves the goods of a paid order, and then finishes it. On a full disk the order stays open until there is room. If
// the game ends earlier, the store reports it again.
static void SaveAndFinish(const std::string& order) {
    AutoSaver* saver = AutoSaver::Instance();
    if (!saver) return;
    saver->RunAfterSaving([order] {
        LocalStorage::Get().Flush();  // not even a power failure may take the goods of a finished order
        if (PaymentService::current) PaymentService::current->FinishOrder(order);
    });
    saver->SaveMarked();
}

static struct PaymentListener : Engine::Tracked {
    PaymentListener() {
        PaymentService::orderAnswered.Add<&PaymentListener::OnOrderAnswered>(this);
        PlayerProfile::Restored.Add<&PaymentListener::GiveAgain>(this);
    }
    // The player has paid, and then kept a game without these goods.
    void GiveAgain() {
        const auto pending = Profile<PurchaseData>().pending;
        for (const auto& [order, purchase] : pending)
            if (purchase.wasGivenElsewhere) OnOrderAnswered(order, true);
    }
    void OnOrderAnswered(const std::string& order, bool isPaid) {
        PurchaseData& data = Profile<PurchaseData>();
        const auto callback = PendingCallbacks().extract(order);
        const auto found = data.pending.find(order);
        if (found == data.pending.end()) {
            if (isPaid && !PurchaseData::IsFromOtherDevice(order)) SaveAndFinish(order);
            return;
        }
        const PendingPurchase purchase = found->second;
        data.pending.erase(found);
        data.SaveSoon();
        if (!isPaid) {
            if (callback) callback.mapped()(false, {});
            return;
        }

        ShopItemData row;
        row.SetData(purchase.rowId, 1, purchase.type);
        row.productID = purchase.productId;
        const Gifts gifts = purchase.All();
        Give(row, gifts, purchase.ordered);
        data.AddGiven(order, purchase);
        // Only once, or the statistics would count the payment again.
        if (!purchase.wasGivenElsewhere) Purchases::Paid.RaiseGuarded(row);
        Profile<Payments>().Add(row.productID);
        SaveAndFinish(order);
        CloudCopy::AutoSave("[Shop] Back up after buying " + row.productID);
        if (callback) {
            SoundManager::PlayUISound(UiSound::PURCHASE);
            callback.mapped()(true, gifts);
        } else {
            Purchases::GoodsReceived.RaiseGuarded(gifts);
        }
    }
} paymentListener;

static const StartStep reportPaidOrders(910, "purchases", [] {
    paymentListener.GiveAgain();  // the game may have ended right after a restore
    if (PaymentService::current) PaymentService::current->ReportPaidOrders();
});

void Purchases::TakeOverPaidGoods(const std::string& copy) {
    PurchaseData there;
    const auto document = UntrustedJson::Parse(copy);
    const auto section = document.is_object() ? document.find(sectionType<PurchaseData>.cloud) : document.end();
    if (section == document.end()) return;
    if (!SavedFields::ReadWhatFits(*section, there)) Section::KeepUnreadable("copy", copy);  // this game replaces it
    Profile<PurchaseData>().MergeReplaced(there);
    Profile<PurchaseData>().SaveSoon();
    paymentListener.GiveAgain();
}

// ---- All purchases

void Purchases::Buy(const std::shared_ptr<const ShopItemData>& row, Callback callback) {
    if (!row || !CanBuy(*row)) {  // already bought, or no longer on sale
        PlayerDialogs::Get().ShowMessage(Phrases::GetText("popup/unavailable_pack"));
        return callback(false, {});
    }
    Rewards::DrawOrPick(GiftsOf(*row), [row, callback = std::move(callback)](bool, const Gifts& gifts) {
        if (!CanBuy(*row) || !CanBeGiven(gifts)) return callback(false, {});  // a double tap may have bought it already
        if (IsAlreadyOrdered(*row, gifts)) {
            PlayerDialogs::Get().ShowMessage(Phrases::GetText("popup/pack_on_its_way"));
            return callback(false, {});
        }
        if (row->IsSoldForMoney()) return PlaceOrder(*row, gifts, callback);
        const BaseItem price = PriceOf(*row);
        if (price.quantity > 0 &&
            !Profile<Money>().Pay(price, PurchaseHandler::FindRules(*row)->source, std::to_string(row->id)))
            return callback(false, {});
        Give(*row, gifts, GameClock::Instance().NowInSeconds());
        callback(true, gifts);
    });
}
