#include "fortune_rewards_ui.h"

#include "design/design_table.h"
#include "features/worldmap/hub_hooks.h"
#include "player/days/daily_state.h"
#include "player/profile.h"
#include "player/rewards.h"
#include "screens/cells.h"
#include "screens/popups.h"
#include "screens/rewards/reward_texts.h"

REGISTER_COMPONENT(FortuneRewardUI)
REGISTER_COMPONENT(FortuneRewardsUI)

static constexpr const char* kSource = "daily_fortune";

static FortuneWheelState& Data() { return Profile<DailyState>().fortune; }

void FortuneRewardUI::Show(const std::shared_ptr<const SaleBundleItemData>& row, int64_t cost, bool isReady,
                           bool isTaken) {
    m_row = row;
    const Gifts all = row->GetGifts();
    if (!all.empty()) item->SetData(all[0]);
    price->SetPlainText(std::to_string(cost));
    readyMark->SetActive(isReady);
    takenMark->SetActive(isTaken);
}

static const DesignTable<SaleBundleItemData> spinGifts("DailyFortuneDataLoader/dailyFortuneBonus");
static const DesignTable<SaleBundleItemData> cloverWares("DailyFortuneDataLoader/dailyFortuneShop");

static bool IsReady(const SaleBundleItemData& row) {
    const FortuneWheelState& fortune = Data();
    const bool isEarned = fortune.spins >= row.currencyPrice + fortune.SpinsBeforeRound();
    return isEarned && !std::ranges::count(fortune.giftsTaken, row.id);
}
static const HubHooks::Badge badge(BadgeType::DailyFortune, [] {
    return int(std::ranges::count_if(spinGifts.All(), [](const auto& row) { return IsReady(*row); }));
});

void FortuneRewardsUI::Show() {
    const auto &giftRows = spinGifts.All(), &wareRows = cloverWares.All();
    FortuneWheelState& fortune = Data();
    fortune.StartNextRounds(giftRows.size(), wareRows.size());
    spins->SetPlainText(std::to_string(fortune.spins));
    clovers->SetPlainText(std::to_string(fortune.clovers));

    const auto giftCells = GetCells<FortuneRewardUI>(*gifts, *giftCell, giftRows.size());
    for (size_t i = 0; i < giftCells.size(); ++i) {
        const int64_t needed = giftRows[i]->currencyPrice + fortune.SpinsBeforeRound();
        const bool isTaken = std::ranges::count(fortune.giftsTaken, giftRows[i]->id) > 0;
        giftCells[i]->GetNode().name = "Gift_" + std::to_string(i);
        giftCells[i]->Show(giftRows[i], needed, IsReady(*giftRows[i]), isTaken);
        giftCells[i]->tapped.Set<&FortuneRewardsUI::TakeGift>(this);
    }
    const auto wareCells = GetCells<FortuneRewardUI>(*wares, *wareCell, wareRows.size());
    for (size_t i = 0; i < wareCells.size(); ++i) {
        const bool isTaken = std::ranges::count(fortune.goodsBought, wareRows[i]->id) > 0;
        const int cost = wareRows[i]->currencyPrice;
        wareCells[i]->GetNode().name = "Ware_" + std::to_string(i);
        wareCells[i]->Show(wareRows[i], cost, !isTaken && fortune.clovers >= cost, isTaken);
        wareCells[i]->price->GetNode().Parent()->SetActive(!isTaken);
        wareCells[i]->tapped.Set<&FortuneRewardsUI::Buy>(this);
    }
}

void FortuneRewardsUI::TakeGift(const SaleBundleItemData& row) {
    if (!IsReady(row)) return RewardTexts::ShowDetails(*row.GetGifts().at(0));
    const Gifts given = Draw(row.GetGifts());
    Data().giftsTaken.push_back(row.id);
    Profile<DailyState>().SaveSoon();
    Rewards::Give(given, true, kSource);
    Popups::ShowGifts(given);
}

void FortuneRewardsUI::Buy(const SaleBundleItemData& row) {
    const Gifts given = Draw(row.GetGifts());
    if (!Rewards::Buy(row.GetCurrencyPrice(), given, kSource, NameOf(row.currency))) return;
    Data().goodsBought.push_back(row.id);
    Profile<DailyState>().SaveSoon();
    Popups::ShowGifts(given);
}
