#include "select_hero_scene.h"

#include "base/chance.h"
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
#include "player/profile.h"
#include "player/rewards.h"
#include "player/setting.h"
#include "player/tutorial_data.h"
#include "screens/picture_names.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"
#include "screens/video_ads.h"

REGISTER_COMPONENT(SelectHeroScene)

static constexpr int kStarsBefore[] = {0, ConfigMap::MaxNumberStarNormal, ConfigMap::MaxNumberStarNightmare};

int SelectHeroScene::Stars() const {
    const MapItem* map = Profile<Progress>().GetMap(m_battle.map);
    return map ? map->star : 0;
}

// Whoever has no team for hell or the cup yet takes that of the campaign.
static std::vector<int> TeamFor(GameMode mode) {
    std::vector<int> team;
    for (const auto slot : {SlotType::SLOT0, SlotType::SLOT1, SlotType::SLOT2})
        if (const int hero = Profile<Setting>().GetSlotHeroId(mode, slot); hero >= 0) team.push_back(hero);
    return team.empty() && mode != GameMode::CAMPAIGN ? TeamFor(GameMode::CAMPAIGN) : team;
}

void SelectHeroScene::OnSet(const TeamChoice& choice) {
    m_battle = choice.battle, m_play = choice.play;
    for (ButtonSelectHeroUI* place : listChoiceGo) place->changed.Set<&SelectHeroScene::OnTeamChanged>(this);
    ShowVideo();
    showCutSceneBtn->SetActive(!IsCup() && Profile<TutorialData>().CanReShowDialogMap39(m_battle.map));
    const MapItem* map = Profile<Progress>().GetMap(m_battle.map);
    if (!IsCup() && map && !map->CheckUnlockDifficulty(m_battle.difficulty))
        m_battle.difficulty = map->CalculateNextDifficulty().difficultyType;
    imgMap->Show((IsCup() ? "EndlessMaps/tournament_map_" : "Maps/map_") + std::to_string(m_battle.map));
    FillGrid();
    FillSlots(choice.team.empty() ? TeamFor(m_battle.mode) : choice.team);
    for (const ButtonSelectModeUI* mode : listMode) mode->GetNode().SetActive(!IsCup());
    for (const Image* star : listStars) star->GetNode().SetActive(!IsCup());
    if (!IsCup()) ClickBtnSelectMode(int(m_battle.difficulty));
}

static const DesignTable itemsForVideo("ItemDropAdsDataLoader/itemDropAdsDataText", Each<ItemDropAdsData>());

void SelectHeroScene::ShowVideo() {
    video->SetActive(RemoteValues::Instance().GetBoolValue("ads_before_start") &&
                     VideoAds::CanShow(AdsPlacementType::CAMPAIGN));
    videosLeft->WritePlain(Profile<AdsData>().LeftToday(AdsPlacementType::CAMPAIGN));
    InvokeRepeating<&SelectHeroScene::ShowNextGift>(0, 1);
}

void SelectHeroScene::ShowNextGift() {
    if (const auto& rows = itemsForVideo.All(); !rows.empty())
        videoGift->sprite = PictureNames::GetIcon(ItemType::Power, rows[m_gift++ % rows.size()]->id);
}

// Those who came along last time are first, then the others whom the player has.
void SelectHeroScene::FillGrid() {
    std::vector<HeroItem*> heroes = Profile<Progress>().GetListHero();
    const int away = IsCup() ? CupService::Instance().Rules().RestingHero() : -1;
    std::erase_if(heroes, [away](const HeroItem* hero) { return hero->id == away; });
    std::ranges::stable_sort(heroes, std::greater(), [team = TeamFor(m_battle.mode)](const HeroItem* hero) {
        return int(hero->IsUnlock()) + int(std::ranges::count(team, hero->id));
    });
    for (const HeroItem* hero : heroes) {
        Node& cell = Instantiate(*heroCell, grid);
        cell.name = "Hero_" + std::to_string(hero->id);
        cell.Get<ButtonHeroUI>()->id = hero->id;
        cell.Get<ButtonHeroUI>()->Refresh();
    }
}

void SelectHeroScene::FillSlots(const std::vector<int>& team) {
    for (ButtonSelectHeroUI* place : listChoiceGo) place->Deselect();
    std::vector<ButtonHeroUI*> buttons;
    grid->GetAll(buttons);
    for (const int hero : team) {
        const auto found = std::ranges::find_if(buttons, [&](const ButtonHeroUI* one) { return one->id == hero; });
        if (found != buttons.end()) ClickBtnHero(**found);
    }
    // nobody should go alone because he has never chosen
    if (!listChoiceGo[0]->btnHero && !buttons.empty() && Profile<Progress>().CheckUnlockHero(buttons[0]->id))
        ClickBtnHero(*buttons[0]);
}

std::vector<int> SelectHeroScene::Chosen() const {
    std::vector<int> team;
    for (const ButtonSelectHeroUI* place : listChoiceGo)
        if (place->btnHero) team.push_back(place->btnHero->id);
    return team;
}

void SelectHeroScene::ClickBtnHero(ButtonHeroUI& button) {
    for (ButtonSelectHeroUI* place : listChoiceGo)
        if (!place->btnHero) return place->Select(button);
    Popups::Tell(Phrases::GetText("popup/notify_fullslothero"));
}

void SelectHeroScene::ClickBtnSelectMode(int mode) {
    const int stars = Stars();
    if (stars < kStarsBefore[mode])
        return Popups::Tell(Phrases::GetText(mode == int(DifficultyType::HELL) ? "popup/notify_challenge_star_require"
                                                                               : "popup/notify_require_star"));
    m_battle.difficulty = DifficultyType(mode);
    m_battle.mode = m_battle.difficulty == DifficultyType::HELL ? GameMode::CHALLENGE : GameMode::CAMPAIGN;
    // Hell has a team of its own, but what he has just put together stays.
    if (m_teamMode != m_battle.mode && Chosen() == TeamFor(m_teamMode)) FillSlots(TeamFor(m_battle.mode));
    for (int i = 0; i < int(listMode.size()); ++i) {
        listMode[size_t(i)]->Select(i == mode);
        listMode[size_t(i)]->Lock(stars < kStarsBefore[i]);
    }
    ShowDescription();
    ShowStars();
}

void SelectHeroScene::ShowDescription() {
    const bool isChallenge = m_battle.mode == GameMode::CHALLENGE;
    const std::string kind = IsCup() ? "map/map_tournament_" : "map/map_",
                      id = (IsCup() ? "_" : "") + std::to_string(m_battle.map);
    lbTitle->Show(kind + "name" + id);
    lbDetailsMap->Show(kind + "details" + id);
    description->SetActive(!isChallenge);
    challengeDescriptions->SetActive(isChallenge);
    if (!isChallenge) return;
    const auto& all = Tables::challenges.All();
    const auto found = std::ranges::find_if(all, [&](const auto& one) { return one->mapId == m_battle.map; });
    const auto rules = found != all.end() ? *found : nullptr;
    const MapDataUse team{.heroUse = int(Chosen().size()), .heart = std::numeric_limits<int>::max()};
    for (size_t i = 0; i < challengeCondition.size(); ++i) {
        const bool isThere = rules && i < rules->conditions.size();
        challengeCondition[i]->GetNode().SetActive(isThere);
        if (!isThere) continue;
        const ChallengeCondition& rule = rules->conditions[i];
        challengeCondition[i]->SetData({ChallengeRuleItem::WordsOf(rule), rule.IsPass(team)});
    }
}

void SelectHeroScene::ShowStars() {
    const int won = Stars() - kStarsBefore[int(m_battle.difficulty)];
    for (int i = 0; i < int(listStars.size()); ++i)
        listStars[size_t(i)]->sprite = i < won ? listSpriteStar[size_t(m_battle.difficulty)] : "UI/star_empty";
}

void SelectHeroScene::PlayGame() {
    m_isChosen = true;
    Close();
}

// The team is remembered for the mode in which he fights, and also of who leaves to look at his heroes.
void SelectHeroScene::OnHide() {
    const std::vector<int>& team = m_battle.heroes = Chosen();
    if (!m_isChosen && team == TeamFor(m_teamMode)) return;
    for (size_t slot = 0; slot < listChoiceGo.size(); ++slot)
        Profile<Setting>().SetSlotHeroId(m_isChosen ? m_battle.mode : m_teamMode, SlotType(slot),
                                         slot < team.size() ? team[slot] : -1);
    Profile<Setting>().SaveSoon();
}

void SelectHeroScene::OnDisable() {
    if (const auto play = std::exchange(m_play, {}); play && m_isChosen) play(m_battle);
}

void SelectHeroScene::PlayWithItem() {
    VideoAds::Show(AdsPlacementType::CAMPAIGN, [play = WhileAlive(this, [this] { PlayGame(); })](bool isWatched) {
        if (!isWatched) return;
        const auto& rows = itemsForVideo.All();
        const int drawn = Chance::RandomWeight(rows, [](const auto& row) { return row->percentDrop; });
        if (drawn < 0) return play();
        const ItemDropAdsData& row = *rows[size_t(drawn)];
        const BaseItem item(row.id, row.numberDrop, int(ItemType::Power));
        Rewards::AddData(item, true, "video_claim_campaign");
        ScreenStack::Instance().PopUp(GiftNews{.gifts = {item.Clone()}, .title = Phrases::GetText("button/btn_start")},
                                      play);
    });
}

void SelectHeroScene::OpenComments() { ScreenStack::Instance().PopUp(MapComments{m_battle.mode, m_battle.map}); }

void SelectHeroScene::ShowStory() {
    ScreenStack::Instance().PopUp("DialogEndGamePopupScene", SoundManager::PlayMusicMenu);
}
