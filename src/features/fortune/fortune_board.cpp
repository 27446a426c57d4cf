#include "fortune_board.h"

#include "design/design_table.h"
#include "features/worldmap/hub_hooks.h"
#include "player/days/daily.h"
#include "player/profile.h"
#include "player/rewards.h"
#include "screens/cells.h"
#include "screens/popups.h"
#include "screens/rewards/reward_words.h"

REGISTER_COMPONENT(FortuneRowUI)
REGISTER_COMPONENT(FortuneBoard)

static constexpr const char* kSource = "daily_fortune";

static Fortune& Data() { return Profile<Daily>().fortune; }

void FortuneRowUI::Show(const std::shared_ptr<const SaleBundleItemData>& row, int64_t cost, bool isReady,
                        bool isTaken) {
    m_row = row;
    const Gifts all = row->GetGifts();
    if (!all.empty()) item->SetData(all[0]);
    price->WritePlain(std::to_string(cost));
    ready->SetActive(isReady);
    taken->SetActive(isTaken);
}

static const DesignTable<SaleBundleItemData> spinGifts("DailyFortuneDataLoader/dailyFortuneBonus");
static const DesignTable<SaleBundleItemData> cloverWares("DailyFortuneDataLoader/dailyFortuneShop");

static bool IsReady(const SaleBundleItemData& row) {
    const Fortune& fortune = Data();
    const bool isEarned = fortune.spins >= row.itemBuyQuantity + fortune.SpinsBeforeRound();
    return isEarned && !std::ranges::count(fortune.giftsTaken, row.id);
}
static const HubHooks::Badge news(BadgeType::DailyFortune, [] {
    return int(std::ranges::count_if(spinGifts.All(), [](const auto& row) { return IsReady(*row); }));
});

void FortuneBoard::Show() {
    const auto &giftRows = spinGifts.All(), &wareRows = cloverWares.All();
    Fortune& fortune = Data();
    fortune.BeginRounds(giftRows.size(), wareRows.size());
    spins->WritePlain(std::to_string(fortune.spins));
    clovers->WritePlain(std::to_string(fortune.clovers));

    const auto giftCells = Cells<FortuneRowUI>(*gifts, *giftCell, giftRows.size());
    for (size_t i = 0; i < giftCells.size(); ++i) {
        const int64_t needed = giftRows[i]->itemBuyQuantity + fortune.SpinsBeforeRound();
        const bool isTaken = std::ranges::count(fortune.giftsTaken, giftRows[i]->id) > 0;
        giftCells[i]->GetNode().name = "Gift_" + std::to_string(i);
        giftCells[i]->Show(giftRows[i], needed, IsReady(*giftRows[i]), isTaken);
        giftCells[i]->wanted.Set<&FortuneBoard::TakeGift>(this);
    }
    const auto wareCells = Cells<FortuneRowUI>(*wares, *wareCell, wareRows.size());
    for (size_t i = 0; i < wareCells.size(); ++i) {
        const bool isTaken = std::ranges::count(fortune.waresBought, wareRows[i]->id) > 0;
        const int cost = wareRows[i]->itemBuyQuantity;
        wareCells[i]->GetNode().name = "Ware_" + std::to_string(i);
        wareCells[i]->Show(wareRows[i], cost, !isTaken && fortune.clovers >= cost, isTaken);
        wareCells[i]->price->GetNode().Parent()->SetActive(!isTaken);
        wareCells[i]->wanted.Set<&FortuneBoard::Buy>(this);
    }
}

void FortuneBoard::TakeGift(const SaleBundleItemData& row) {
    if (!IsReady(row)) return RewardWords::Explain(*row.GetGifts().at(0));
    const Gifts given = Draw(row.GetGifts());
    Data().giftsTaken.push_back(row.id);
    Profile<Daily>().SaveSoon();
    Rewards::AddData(given, true, kSource);
    Popups::ShowGifts(given);
}

void FortuneBoard::Buy(const SaleBundleItemData& row) {
    const Gifts given = Draw(row.GetGifts());
    if (!Rewards::Buy(row.GetSpentItem(), given, kSource, NameOf(row.itemBuyType))) return;
    Data().waresBought.push_back(row.id);
    Profile<Daily>().SaveSoon();
    Popups::ShowGifts(given);
}
