#include "rewards.h"

#include "can_acquire.h"
#include "design/design_table.h"
#include "design/game_tables.h"
#include "design/goods/hero_skin_items.h"
#include "design/goods/random_gift_data.h"
#include "design/goods/rune_item.h"
#include "design/goods/sale_bundle_item_data.h"
#include "design/texts/phrases.h"
#include "grant_handler.h"
#include "money.h"
#include "player/heroes/hero_equipment.h"
#include "player_dialogs.h"
#include "profile.h"
#include "progress.h"
#include "shop/purchase_data.h"

// ---- Giving and taking

void Rewards::Give(const BaseItem& data, bool shouldSave, const std::string& source, const std::string& sourceId,
                   bool isPurchase) {
    const auto handler = GrantHandler::Find(data.ItemType());
    if (!handler) return LogError("[Reward] type not implement: " + NameOf(data.ItemType()));
    handler({data, shouldSave, source, sourceId, isPurchase});
}

void Rewards::Give(const BaseItemData& data, bool shouldSave, const std::string& source, const std::string& sourceId,
                   bool isPurchase) {
    // A row has no star, so runes can only be given as a RuneItem.
    if (data.ItemType() == ItemType::Rune) return LogError("[Reward] type not implement: " + NameOf(ItemType::Rune));
    Give(BaseItem(data), shouldSave, source, sourceId, isPurchase);
}

void Rewards::Give(const Gifts& data, bool shouldSave, const std::string& source, const std::string& sourceId,
                   bool isPurchase) {
    for (const auto& item : data)
        if (item) Give(*item, shouldSave, source, sourceId, isPurchase);
        else LogError("Reward is null");
}

void Rewards::Give(const std::vector<RewardItemData>& data, bool shouldSave, const std::string& source,
                   const std::string& sourceId, bool isPurchase) {
    for (const RewardItemData& row : data) Give(row, shouldSave, source, sourceId, isPurchase);
}

void Rewards::Deduct(const BaseItem& item, bool shouldSave, const std::string& source, const std::string& sourceId,
                     bool isPurchase) {
    Give(BaseItem(item.id, -item.quantity, item.type), shouldSave, source, sourceId, isPurchase);
}

std::string Rewards::GetAnalyticsCategory(const BaseItem& item) {
    switch (item.ItemType()) {
        case ItemType::Gem:
        case ItemType::CrystalMineLevel:
        case ItemType::Crystal:
        case ItemType::TournamentElo:
        case ItemType::TournamentEnergy:
        case ItemType::RuneKeyOpen:
        case ItemType::Vip:
        case ItemType::VipPoint:
        case ItemType::SnowFlakes:
        case ItemType::ANCIENT_COIN:
        case ItemType::RoyalBadge:
        case ItemType::AutumnFestivalLantern:
        case ItemType::AutumnFestivalMooncake:
        case ItemType::VALENTINES_HEART:
        case ItemType::DAILY_FORTUNE_CO4LA:
        case ItemType::HALLOWEEN_CANDY:
        case ItemType::VUDEZED_STAR:
        case ItemType::VoveRozoraze:
            return "money";
        case ItemType::Power:
        case ItemType::StarHell:
        case ItemType::UnlockTowerPurple:
            return "items";
        case ItemType::Hero:
            return "character";
        case ItemType::Rune: {
            const auto* rune = dynamic_cast<const RuneItem*>(&item);
            return std::to_string(rune ? rune->star : 0);
        }
        default:
            return IsHeroSkin(item.ItemType()) ? "skin" : "other";
    }
}

static const DesignTable<SaleBundleItemData> wheelChoices("EventDataLoader/wheelGiftSelectedData");

// ---- Lists of gifts

namespace {

// The state of a running DrawOrPick call.
struct GiftResolution {
    Gifts result;
    std::vector<ItemChoice> choices;
    size_t next = 0;
    bool isComplete = true;
    Rewards::GiftsCallback callback;
};

void Append(Gifts& gifts, const Gifts& more) { gifts.insert(gifts.end(), more.begin(), more.end()); }

std::optional<ItemChoice> MakeChoice(const BaseItem& item) {
    if (item.ItemType() != ItemType::SpecialItem) return {};
    const auto type = SpecialItemType(item.id);
    const auto runes = [&](int level) {
        return ItemChoice{.count = item.quantity,
                          .items = Rewards::MakeRunes(SpecialItem::GetRuneStar(type), level),
                          .scene = "SelectedRuneScene"};
    };
    switch (type) {
        case SpecialItemType::SelectedRune5Star:
        case SpecialItemType::SelectedRune4Star:
            return runes(0);
        case SpecialItemType::SelectedRune5StarLevel5:
            return runes(5);
        case SpecialItemType::SelectedRune5StarLevel10:
            return runes(10);
        case SpecialItemType::SelectedRune5StarLevel15:
            return runes(15);
        case SpecialItemType::EventNewYearWheelSelected: {
            Gifts all;
            for (const auto& row : wheelChoices) Append(all, row->GetGifts());
            return ItemChoice{item.quantity, std::move(all)};
        }
        default:
            return {};
    }
}

// Asks the player for one choice after another, then calls the callback.
void AskNext(const std::shared_ptr<GiftResolution>& resolution) {
    if (resolution->next == resolution->choices.size()) {
        if (resolution->callback) resolution->callback(resolution->isComplete, resolution->result);
        return;
    }
    // Move the choice out: its callback owns `resolution`, so keeping it there would leak both.
    ItemChoice choice = std::move(resolution->choices[resolution->next++]);
    choice.onChosen = [resolution, wanted = choice.count](const Gifts& chosen) {
        Append(resolution->result, chosen);
        resolution->isComplete &= int(chosen.size()) == wanted;
        AskNext(resolution);
    };
    PlayerDialogs::Get().ChooseItems(choice);
}

}  // namespace

void Rewards::DrawOrPick(const Gifts& gifts, GiftsCallback callback) {
    const auto resolution = std::make_shared<GiftResolution>();
    resolution->callback = std::move(callback);
    for (const auto& gift : gifts) {
        if (!gift) continue;
        if (auto choice = MakeChoice(*gift)) resolution->choices.push_back(std::move(*choice));
        else Append(resolution->result, Draw({gift}));
    }
    AskNext(resolution);
}

static void DrawOrPickFrom(size_t next, std::vector<SourcedGifts> lists, Rewards::SourcesCallback callback) {
    if (next == lists.size()) return callback(lists);
    const Gifts unresolved = lists[next].gifts;
    Rewards::DrawOrPick(unresolved, [=](bool isComplete, const Gifts& gifts) mutable {
        lists[next].gifts = gifts;
        if (isComplete) DrawOrPickFrom(next + 1, std::move(lists), std::move(callback));
    });
}
void Rewards::DrawOrPickEach(std::vector<SourcedGifts> lists, SourcesCallback callback) {
    DrawOrPickFrom(0, std::move(lists), std::move(callback));
}

Gifts Rewards::GiveEach(const std::vector<SourcedGifts>& lists) {
    Gifts all;
    for (const auto& [source, gifts] : lists) {
        Give(gifts, true, source.name, source.id);
        Append(all, gifts);
    }
    return MergeEqual(all);
}

Gifts Rewards::MergeEqual(const Gifts& gifts) {
    Gifts merged;
    std::map<std::string, BaseItem*> byKey;
    for (const auto& gift : gifts) {
        const bool isRuneOfAKind =  // its quantity is the kind
            gift->ItemType() == ItemType::SpecialItem && gift->id == int(SpecialItemType::Rune5Star);
        BaseItem*& same = byKey[gift->SameItemKey()];
        if (same && !isRuneOfAKind) same->quantity += gift->quantity;
        else same = merged.emplace_back(gift->Clone()).get();
    }
    return merged;
}

Gifts Rewards::WithoutOwned(const Gifts& gifts) {
    Gifts lacking;
    for (const auto& gift : gifts) {
        const BaseItemData row(gift->id, gift->quantity, gift->type);
        const ItemType type = gift->ItemType();
        if (type == ItemType::AllHeroNotUnlocked || type == ItemType::AllSkinNotUnlock) GiftKind::Add(lacking, row);
        else if (!UniqueItem::IsAlreadyOwned(row)) AddGift(lacking, row);
    }
    return lacking;
}

Gifts Rewards::WithoutVipPoints(const Gifts& gifts) {
    Gifts others;
    std::ranges::copy_if(gifts, std::back_inserter(others),
                         [](const auto& gift) { return gift->ItemType() != ItemType::VipPoint; });
    return others;
}

Gifts Rewards::MakeRunes(int star, int level) {
    Gifts runes;
    for (int type = 0; type < GameTables::Instance().configData.runeCount; ++type)
        runes.push_back(std::make_shared<RuneItem>(RuneType(type), star, level));
    return runes;
}

Gifts Rewards::GetGifts(const BaseItemData* row) {
    if (const auto* bundle = dynamic_cast<const SaleBundleItemData*>(row)) return bundle->GetGifts();
    if (const auto* randomGift = dynamic_cast<const RandomGiftData*>(row)) return randomGift->GetReward();
    return {};
}

// ---- Purchases

// Whether an item can be given right after the payment. Not if its type is unknown or the player must still choose.
static bool IsReadyToGive(const BaseItem& item) {
    if (item.ItemType() == ItemType::Rune) return dynamic_cast<const RuneItem*>(&item);
    return GrantHandler::Find(item.ItemType()) && !MakeChoice(item);
}

bool Rewards::Buy(const BaseItem& cost, const Gifts& goods, const std::string& source, const std::string& sourceId) {
    for (const auto& item : goods) {
        if (!CanAcquire(*item)) return false;
        if (Profile<PurchaseData>().IsPending(*item)) {
            PlayerDialogs::Get().ShowMessage(Phrases::GetText("popup/pack_on_its_way"));
            return false;
        }
        if (!IsReadyToGive(*item)) {
            LogError("[Reward] This cannot be sold: " + NameOf(item->ItemType()));
            return false;
        }
    }
    if (!Profile<Money>().Pay(cost, source, sourceId)) return false;
    Give(goods, true, source, sourceId);
    return true;
}
