#include "select_hero_scene.h"

#include "base/random.h"
#include "base/sound/sound_manager.h"
#include "design/design_table.h"
#include "design/goods/ads_data.h"
#include "design/maps/challenge_data.h"
#include "design/maps/map_tables.h"
#include "design/remote_values.h"
#include "design/texts/phrases.h"
#include "features/comments/comment_item.h"
#include "features/cup/cup_service.h"
#include "player/ads_data.h"
#include "player/player_settings.h"
#include "player/profile.h"
#include "player/rewards.h"
#include "player/saving/cloud_copy.h"
#include "player/tutorial_data.h"
#include "screens/picture_names.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"
#include "screens/video_ads.h"

REGISTER_COMPONENT(SelectHeroScene)

static constexpr int kRequiredStars[] = {0, ConfigMap::MaxNormalStars, ConfigMap::MaxNightmareStars};

int SelectHeroScene::Stars() const {
    const MapItem* map = Profile<Progress>().GetMap(m_battle.mapId);
    return map ? map->stars : 0;
}

// Hell and the cup use the campaign's team until they have their own.
static std::vector<int> SavedTeam(GameMode mode) {
    std::vector<int> team;
    for (const auto slot : {SlotType::SLOT0, SlotType::SLOT1, SlotType::SLOT2})
        if (const int hero = Profile<PlayerSettings>().GetSlotHeroId(mode, slot); hero >= 0) team.push_back(hero);
    return team.empty() && mode != GameMode::CAMPAIGN ? SavedTeam(GameMode::CAMPAIGN) : team;
}

void SelectHeroScene::OnOpenWith(const TeamChoice& choice) {
    m_battle = choice.battle;
    m_onPlay = choice.onPlay;
    CloudCopy::CheckForNewer();
    for (TeamSlotUI* slot : teamSlots) slot->onChanged.Set<&SelectHeroScene::OnTeamChanged>(this);
    InvokeRepeating<&SelectHeroScene::ShowNextGift>(0, 1);
    showCutSceneBtn->SetActive(!IsCup() && Profile<TutorialData>().CanRepeatLastMapStory(m_battle.mapId));
    const MapItem* map = Profile<Progress>().GetMap(m_battle.mapId);
    if (!IsCup() && map && !map->IsDifficultyUnlocked(m_battle.difficulty))
        m_battle.difficulty = map->CalculateNextDifficulty().difficultyType;
    imgMap->Show((IsCup() ? "EndlessMaps/tournament_map_" : "Maps/map_") + std::to_string(m_battle.mapId));
    FillGrid();
    FillSlots(choice.team.empty() ? SavedTeam(m_battle.mode) : choice.team);
    for (const DifficultyButtonUI* button : difficultyButtons) button->GetNode().SetActive(!IsCup());
    for (const Image* star : listStars) star->GetNode().SetActive(!IsCup());
    if (IsCup()) ShowVideo();
    else SelectDifficulty(int(m_battle.difficulty));
}

static const DesignTable itemsForVideo("ItemDropAdsDataLoader/itemDropAdsDataText", EachLine<ItemDropAdsData>());

std::shared_ptr<const ChallengeData> SelectHeroScene::Rules() const {
    const auto& all = Tables::challenges.All();
    const auto found = std::ranges::find(all, m_battle.mapId, [](const auto& candidate) { return candidate->mapId; });
    return m_battle.mode == GameMode::CHALLENGE && found != all.end() ? *found : nullptr;
}

static bool AreItemsForbidden(const ChallengeData& rules) {
    const BattleUsage item{.powerUp = 1, .heart = std::numeric_limits<int>::max()};
    return !std::ranges::all_of(rules.conditions, [&](const ChallengeCondition& rule) { return rule.IsMet(item); });
}

void SelectHeroScene::ShowVideo() {
    const auto rules = Rules();
    video->SetActive(RemoteValues::Instance().GetBoolValue("ads_before_start") &&
                     VideoAds::CanShow(AdsPlacementType::CAMPAIGN) && !(rules && AreItemsForbidden(*rules)));
    videosLeft->SetPlainText(Profile<AdsData>().RemainingTodayText(AdsPlacementType::CAMPAIGN));
}

void SelectHeroScene::ShowNextGift() {
    if (const auto& rows = itemsForVideo.All(); !rows.empty())
        videoGift->sprite = PictureNames::GetIcon(ItemType::Power, rows[m_giftIndex++ % rows.size()]->id);
}

// Sorts the last team first, then the other unlocked heroes, then the locked ones.
void SelectHeroScene::FillGrid() {
    std::vector<HeroItem*> heroes = Profile<Progress>().GetHeroes();
    const int bannedHero = IsCup() ? CupService::Instance().Rules().BannedHero() : -1;
    std::erase_if(heroes, [bannedHero](const HeroItem* hero) { return hero->id == bannedHero; });
    std::ranges::stable_sort(heroes, std::greater(), [team = SavedTeam(m_battle.mode)](const HeroItem* hero) {
        return int(hero->IsUnlocked()) + int(std::ranges::count(team, hero->id));
    });
    for (const HeroItem* hero : heroes) {
        Node& cell = Instantiate(*heroCell, heroGrid);
        cell.name = "Hero_" + std::to_string(hero->id);
        cell.Get<HeroButtonUI>()->id = hero->id;
        cell.Get<HeroButtonUI>()->Refresh();
    }
}

void SelectHeroScene::FillSlots(const std::vector<int>& team) {
    for (TeamSlotUI* slot : teamSlots) slot->Deselect();
    std::vector<HeroButtonUI*> buttons;
    heroGrid->GetAll(buttons);
    for (const int hero : team) {
        const auto found =
            std::ranges::find_if(buttons, [&](const HeroButtonUI* candidate) { return candidate->id == hero; });
        if (found != buttons.end()) AddHero(**found);
    }
    // without a saved team, choose the first hero
    if (!teamSlots[0]->heroButton && !buttons.empty() && Profile<Progress>().IsHeroUnlocked(buttons[0]->id))
        AddHero(*buttons[0]);
}

std::vector<int> SelectHeroScene::SelectedHeroes() const {
    std::vector<int> team;
    for (const TeamSlotUI* slot : teamSlots)
        if (slot->heroButton) team.push_back(slot->heroButton->id);
    return team;
}

void SelectHeroScene::AddHero(HeroButtonUI& button) {
    for (TeamSlotUI* slot : teamSlots)
        if (!slot->heroButton) return slot->Select(button);
    Popups::Notify(Phrases::GetText("popup/notify_fullslothero"));
}

void SelectHeroScene::SelectDifficulty(int difficulty) {
    const int stars = Stars();
    if (stars < kRequiredStars[difficulty])
        return Popups::Notify(Phrases::GetText(difficulty == int(DifficultyType::HELL)
                                                   ? "popup/notify_challenge_star_require"
                                                   : "popup/notify_require_star"));
    m_battle.difficulty = DifficultyType(difficulty);
    m_battle.mode = m_battle.difficulty == DifficultyType::HELL ? GameMode::CHALLENGE : GameMode::CAMPAIGN;
    // Each mode has its own saved team, which must not replace a team that the player has just changed.
    if (m_teamMode != m_battle.mode && SelectedHeroes() == SavedTeam(m_teamMode)) FillSlots(SavedTeam(m_battle.mode));
    for (int i = 0; i < int(difficultyButtons.size()); ++i) {
        difficultyButtons[size_t(i)]->SetSelected(i == difficulty);
        difficultyButtons[size_t(i)]->SetLocked(stars < kRequiredStars[i]);
    }
    ShowDescription();
    ShowStars();
    ShowVideo();
}

void SelectHeroScene::ShowDescription() {
    const bool isChallenge = m_battle.mode == GameMode::CHALLENGE;
    const std::string kind = IsCup() ? "map/map_tournament_" : "map/map_",
                      id = (IsCup() ? "_" : "") + std::to_string(m_battle.mapId);
    lbTitle->ShowKey(kind + "name" + id);
    lbDetailsMap->ShowKey(kind + "details" + id);
    description->SetActive(!isChallenge);
    challengeDescriptions->SetActive(isChallenge);
    if (!isChallenge) return;
    const auto rules = Rules();
    const BattleUsage team{.heroUse = int(SelectedHeroes().size()), .heart = std::numeric_limits<int>::max()};
    for (size_t i = 0; i < challengeRules.size(); ++i) {
        const bool exists = rules && i < rules->conditions.size();
        challengeRules[i]->GetNode().SetActive(exists);
        if (!exists) continue;
        const ChallengeCondition& rule = rules->conditions[i];
        challengeRules[i]->SetData({ChallengeRuleItem::TextOf(rule), rule.IsMet(team)});
    }
}

void SelectHeroScene::ShowStars() {
    const int won = Stars() - kRequiredStars[int(m_battle.difficulty)];
    for (int i = 0; i < int(listStars.size()); ++i)
        listStars[size_t(i)]->sprite = i < won ? starSprites[size_t(m_battle.difficulty)] : "UI/star_empty";
}

// Asks for the battle before this popup has closed, so that the battle replaces it. Otherwise the world map would be
// seen until the loading picture covers it.
void SelectHeroScene::PlayGame() {
    m_isConfirmed = true;
    Close();
    m_battle.heroes = SelectedHeroes();
    if (const auto play = std::exchange(m_onPlay, {})) play(m_battle);
}

// Saves the team for the mode that is played. A changed team is also saved if no battle starts, since the player may
// look at the heroes and come back.
void SelectHeroScene::OnHide() {
    const std::vector<int> team = SelectedHeroes();
    if (!m_isConfirmed && team == SavedTeam(m_teamMode)) return;
    for (size_t slot = 0; slot < teamSlots.size(); ++slot)
        Profile<PlayerSettings>().SetSlotHeroId(m_isConfirmed ? m_battle.mode : m_teamMode, SlotType(slot),
                                                slot < team.size() ? team[slot] : -1);
    Profile<PlayerSettings>().SaveSoon();
}

void SelectHeroScene::PlayWithItem() {
    VideoAds::Show(AdsPlacementType::CAMPAIGN, [play = WhileAlive(this, [this] { PlayGame(); })](bool isWatched) {
        if (!isWatched) return;
        const auto& rows = itemsForVideo.All();
        const int drawn = Random::PickWeightedBy(rows, [](const auto& row) { return row->chance; });
        if (drawn < 0) return play();
        const ItemDropAdsData& row = *rows[size_t(drawn)];
        const BaseItem item(row.id, row.quantity, int(ItemType::Power));
        Rewards::Give(item, true, "video_claim_campaign");
        ScreenStack::Instance().PopUp(
            ReceivedGifts{.gifts = {item.Clone()}, .button = Phrases::GetText("button/btn_start")}, play);
    });
}

void SelectHeroScene::OpenComments() { ScreenStack::Instance().PopUp(MapComments{m_battle.mode, m_battle.mapId}); }

void SelectHeroScene::ShowStory() {
    ScreenStack::Instance().PopUp("DialogEndGamePopupScene", SoundManager::PlayMenuMusic);
}
