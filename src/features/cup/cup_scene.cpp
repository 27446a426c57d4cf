#include "cup_scene.h"

#include "base/game_clock.h"
#include "base/kest_analytics.h"
#include "base/local_storage.h"
#include "cup_data.h"
#include "cup_energy.h"
#include "cup_hero_boost_scene.h"
#include "cup_service.h"
#include "cup_tutorial.h"
#include "design/texts/phrases.h"
#include "features/comments/comment_item.h"
#include "features/gift_code/gift_code.h"
#include "features/menu/choose_file_save_scene.h"
#include "features/worldmap/hub_hooks.h"
#include "features/worldmap/open_battle.h"
#include "features/worldmap/team_choice.h"
#include "player/profile.h"
#include "player/saving/cloud_copy.h"
#include "player/saving/version_check.h"
#include "screens/picture_names.h"
#include "screens/popups.h"
#include "screens/screen_refresh.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(CupScene)

static const HubHooks::Button cupButton(20, HubHooks::LEFT, "WorldMap/Cup");
static bool HasSeasonEnded() {
    const int64_t end = Profile<CupData>().seasonEnd;
    return end > 0 && GameClock::Instance().NowInSeconds() > end;
}
static bool HasClaimableGifts() {
    return CupService::IsUnlocked() && (Profile<CupData>().hasGifts || HasSeasonEnded());
}
static bool CanTrain() { return CupService::IsUnlocked() && Profile<CupHeroBoost>().CanTrain(); }
static constexpr const char* kEnteredKey = "tournament_firstopen_data";
static bool IsNew() { return CupService::IsUnlocked() && LocalStorage::Get().GetInt(kEnteredKey) == 0; }
static const HubHooks::Badge gifts(BadgeType::TournamentSeason, &HasClaimableGifts);
static const HubHooks::Badge cupBadge(BadgeType::TournamentReward,
                                      [] { return HasClaimableGifts() + CanTrain() + IsNew(); });

void CupScene::OnCreate() { ScreenRefresh::timePassed.Add<&CupScene::OnTime>(this); }

// At midnight or after a sleep of the device, energy and scores may have changed. Without an answer the old
// leaderboards stay.
void CupScene::OnTime() {
    if (!IsSeasonOn()) return;
    CupService::Instance().FetchPlayer(WhileAlive(this, [this](int status) {
        if (status == HttpStatus::OK) ReloadLeaderboards();
    }));
}

void CupScene::ReloadLeaderboards() {
    for (CupLeaderboardView* board : leaderboards) board->Reload();
}

void CupScene::OnShow() {
    KestAnalytics::LogEvent("tournament_view");
    connection->WaitForServer(WhileAlive(this, [this](bool isSynced) {
        if (!isSynced) return CloseWithReason("social/connect_internet");
        m_accessCheck.Begin(Bind<&CupScene::ShowSeason>(this), Bind<&CupScene::CloseWithReason>(this));
    }));
}

// Gifts of the grand season also come to players who have skipped its last season, so remember when it ends.
static void SetHasGifts(bool hasGifts) {
    const CupService& cup = CupService::Instance();
    CupData& data = Profile<CupData>();
    data.hasGifts = hasGifts;
    if (data.seasonEnd == 0 || HasSeasonEnded())
        data.seasonEnd = cup.Player().grandScore > 0 ? cup.SeasonEnd(CupRules::kSeasonsPerGrandSeason) : 0;
    data.SaveSoon();
    HubHooks::UpdateBadges();
}

void CupScene::ShowSeason() {
    CupService& cup = CupService::Instance();
    m_season = cup.Season();
    if (IsNew()) KestAnalytics::LogEvent("tournament_open");
    LocalStorage::Get().SetInt(kEnteredKey, 1);
    const int numberInGrandSeason = (m_season - 1) % CupRules::kSeasonsPerGrandSeason + 1;
    season->ShowKey("social/season_current", {numberInGrandSeason});

    // Each season boosts other heroes.
    CupHeroBoost& boost = Profile<CupHeroBoost>();
    if (const int banned = cup.Rules().BannedHero(); boost.NeedsRoll(banned, cup.SeasonEnd())) {
        boost.RollHeroes(banned);
        boost.RollStat();
        boost.SetNextRollTime(cup.SeasonEnd());
    }
    ReloadLeaderboards();
    cup.FetchUnclaimedSeasons([](const std::optional<std::vector<int>>& seasons) {
        if (seasons) SetHasGifts(!seasons->empty());
    });
    Refresh();
    CupTutorial::HighlightPlayButton();
}

// Also called before the server has answered: then the last known rank is shown.
void CupScene::Refresh() {
    const CupService& cup = CupService::Instance();
    const std::string number = std::to_string(std::clamp(Profile<CupData>().rank, 0, 7));
    rank->sprite = "UI/cup/rank_" + number;
    rankName->ShowKey("social/tournament_rank_" + number);
    energy->Find("Number")->Get<Text>()->SetPlainText(std::to_string(cup.Player().energy));
    if (m_season > 0) clock->StartCountdown(cup.SecondsLeft(), "event/time_left", "", TimeRemainFormatType::DDHHMMSS);
    seasonLeft->Set(m_season > 0 ? float(cup.SecondsLeft()) / float(cup.Rules().season.playSeconds) : 0);

    const CupHeroBoost& boost = Profile<CupHeroBoost>();
    CupHeroBoostScene::ShowPortraits(boostedHeroes, boost.Heroes());
    boostedStat->GetNode().SetActive(boost.Level() > 0);
    boostedStat->sprite = PictureNames::StatIcon(boost.Stat());
    canTrain->Show(boost.CanTrain() ? "!" : "");
    CupHeroBoostScene::ShowPortraits({bannedHero}, {cup.Rules().BannedHero()});
    bannedHero->GetNode().Parent()->SetActive(cup.Rules().BannedHero() >= 0);
}

bool CupScene::IsSeasonOn() const { return m_season > 0 && CupService::Instance().IsSeasonOn(); }

bool CupScene::RequireSeason() const {
    if (m_season == 0) Popups::Notify(Phrases::GetText("social/server_maintain"));
    return IsSeasonOn();
}

std::string CupScene::ExpiredMessage() const {
    return m_season == 0 || IsSeasonOn() ? "" : CupService::Instance().ClosedReason();
}

void CupScene::CloseWithReason(const std::string& reasonKey) {
    Close();
    if (!reasonKey.empty()) Popups::Notify(Phrases::GetText(reasonKey));
}

// ---- Starting a battle

void CupScene::Play() {
    if (!RequireSeason()) return;
    if (!VersionCheck::Instance().IsUpToDate()) return Popups::Notify(Phrases::GetText("social/must_update"));
    if (ChooseFileSaveScene::OpenIfNeeded()) return;  // before the player pays gems for energy
    CupEnergy::Require(WhileAlive(this, [this](bool hasEnergy) {
        if (hasEnergy) ChooseHeroes();
    }));
}

void CupScene::ChooseHeroes() {
    const BattleSetup battle{.mapId = CupService::Instance().Rules().battle.map,
                             .difficulty = DifficultyType::NIGHTMARE,
                             .mode = GameMode::TOURNAMENT};
    const auto begin = WhileAlive(this, [this](const BattleSetup& chosen) { StartBattle(chosen); });
    ScreenStack::Instance().PopUp(TeamChoice{battle, begin});
}

void CupScene::StartBattle(BattleSetup battle) {
    if (!IsSeasonOn()) return;
    battle.maxItemUses = CupService::Instance().Rules().battle.items;
    OpenBattle(battle);
}

// ---- Gifts and heroes

// The server's data may be wrong: leaves out items that no server may give, runes without a rank, and absurd amounts.
static Gifts ValidGifts(const CupGifts& gifts) {
    constexpr int kMaxQuantity = 100'000;
    Gifts valid;
    for (const CupGift& gift : gifts) {
        const ItemType type = ItemType(gift.type);
        if (gift.quantity > 0 && gift.quantity <= kMaxQuantity && GiftCode::CanBring(type) && type != ItemType::Rune)
            valid.push_back(std::make_shared<BaseItem>(gift.id, gift.quantity, gift.type));
    }
    return valid;
}

void CupScene::OpenGifts() {
    if (!RequireSeason()) return;
    if (!Profile<CupData>().hasGifts) return OpenPopUp("TournamentRewardsScene");
    CupService::Instance().FetchUnclaimedSeasons([](const std::optional<std::vector<int>>& seasons) {
        if (!seasons) return Popups::NotifyError();
        CupService::Instance().ClaimGifts(*seasons, [](const std::optional<CupGifts>& given) {
            if (!given) return Popups::NotifyError();  // the gifts can be claimed again later
            SetHasGifts(false);
            const Gifts gifts = Draw(ValidGifts(*given));
            if (gifts.empty()) return Popups::Notify(Phrases::GetText("social/not_reward"));
            GiftCode::Give(gifts, "tournament_reward");
            Popups::ShowGifts(gifts);
            CloudCopy::AutoSave("[Tournament] Claimed reward tournament ranking");
        });
    });
}

void CupScene::OpenComments() {
    ScreenStack::Instance().PopUp(MapComments{GameMode::TOURNAMENT, CupService::Instance().Rules().battle.map});
}

void CupScene::OpenHeroBoost() {
    if (RequireSeason()) OpenPopUp("TournamentHeroBuffScene");
}

void CupScene::ExplainBannedHero() {
    if (!RequireSeason()) return;
    const int banned = CupService::Instance().Rules().BannedHero();
    const std::string name = Phrases::GetText("hero/hero_name" + std::to_string(banned));
    ScreenStack::Instance().PopUp(
        Message{Phrases::GetText("social/notice_banned_hero", {name}), Phrases::GetText("social/hero_banned_name")});
}
