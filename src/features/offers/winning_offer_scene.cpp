#include "winning_offer_scene.h"

#include "auto_offer_limiter.h"
#include "base/payment_service.h"
#include "battle/battle.h"
#include "battle/rules/battle_rewards.h"
#include "design/design_table.h"
#include "design/goods/offer_data.h"
#include "design/row_count_check.h"
#include "design/texts/phrases.h"
#include "hud/after_battle.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/rewards.h"
#include "player/shop/purchases.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(WinningOfferScene)

static MutableRows<WinningOfferConditionItemData> ReadWinningConditions(const Table& table) {
    MutableRows<WinningOfferConditionItemData> list;
    for (const Row row : table) {
        const int id = row.ReadRequired<int>("item_id");
        auto found = std::ranges::find_if(list, [&](const auto& one) { return one->id == id; });
        if (found == list.end()) {
            list.push_back(std::make_shared<WinningOfferConditionItemData>());
            found = list.end() - 1;
            (*found)->id = id;
        }
        (*found)->difficultyType = row.ReadRequired<DifficultyType>("difficulty_type");
        (*found)->unlockMaps.insert(row.ReadRequired<int>("unlock_map_id"));
    }
    return list;
}

static const DesignTable victoriesWithOffer("FlashSaleCampaignDataLoader/winningOfferCondition",
                                            ReadWithSteps<WinningOfferConditionItemData>(ReadWinningConditions));
static const DesignTable<SaleBundleItemData> victoryPacks("FlashSaleCampaignDataLoader/winningOfferBundle");
static const RowCountCheck packsOfVictories(victoriesWithOffer, {victoryPacks});

static std::optional<int> offeredPack;  // the row of the pack that the last battle earned

static struct VictoryListener : Engine::Tracked {
    VictoryListener() { BattleRewards::BeforeGrant.Add<&VictoryListener::OnRewarding>(this); }
    void OnRewarding(BattleResult& battle) {
        offeredPack.reset();
        const DifficultyType difficulty = Battle::Current().setup.difficulty;
        if (!battle.isVictory || !Profile<Progress>().IsFirstVictory(battle.mapId, difficulty)) return;
        for (const auto& row : victoriesWithOffer)
            if (!offeredPack && row->difficultyType == difficulty && row->ContainsMap(battle.mapId + 1))
                offeredPack = row->id;
    }
} listener;

static const AfterBattle::Interlude offer(10, [](const BattleResult&, const std::function<void()>& then) {
    if (!offeredPack || (!PaymentService::current && !VideoAds::CanShow(AdsPlacementType::TRIGGER_SALE_BUNDLE)) ||
        !AutoOfferLimiter::TryTakeTurn())
        return false;
    ScreenStack::Instance().PopUp(WinningOfferParams{*offeredPack}, then);
    return true;
});

void WinningOfferScene::OnOpenWith(const WinningOfferParams& won) {
    canProcessBackKey = true;
    m_isTaken = std::make_shared<bool>(false);
    m_pack = victoryPacks[won.row];
    if (!m_pack) return Close();
    gifts->SetData(m_pack->GetGifts());
    price->SetPlainText(m_pack->GetLocalPrice());
    vipPoints->SetPlainText(std::to_string(int(m_pack->vipPoint)));
    const auto watched = [pack = m_pack, isTaken = m_isTaken](bool isWatched) {
        if (!isWatched) return;
        Rewards::DrawOrPick(pack->GetGifts(), [isTaken](bool, const Gifts& given) {
            if (std::exchange(*isTaken, true)) return;
            Rewards::Give(given, true, "trigger_sale_bundle");
            Popups::ShowGifts(given);
        });
    };
    video->Offer(AdsPlacementType::TRIGGER_SALE_BUNDLE, watched, [isTaken = m_isTaken] { return !*isTaken; });
}

void WinningOfferScene::Refresh() {
    if (m_isTaken && *m_isTaken) buy->interactable = false;
}

void WinningOfferScene::Buy() {
    Purchases::Buy(m_pack, Purchases::IfBought(this, [this](const Gifts& got) {
                       *m_isTaken = true;
                       Popups::ShowGifts(got);
                   }));
}

void WinningOfferScene::Leave() {
    if (!m_isTaken || *m_isTaken) return Close();
    const auto text = [](const char* key) { return Phrases::GetText(key); };
    Popups::Ask({.text = text("popup/lose_offer_description"),
                 .title = text("popup/are_you_sure"),
                 .yes = text("popup/lose_offer"),
                 .no = text("popup/go_back"),
                 .answer = WhileAlive(this, [this](bool isSure) {
                     if (isSure) Close();
                 })});
}
