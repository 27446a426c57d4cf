#pragma once
#include "difficulty_button_ui.h"
#include "hud/challenge_rule_scene.h"
#include "map_preview.h"
#include "player/progress.h"
#include "screens/screen.h"
#include "team_choice.h"
#include "team_slot_ui.h"

// The screen before a battle, where the player chooses a difficulty and a team of heroes.
class SelectHeroScene : public ScreenWithData<TeamChoice> {
public:
    Ref<MapPreview> imgMap;
    Ref<Text> lbTitle, lbDetailsMap;
    std::vector<Ref<Image>> listStars;
    std::vector<std::string> starSprites;  // by difficulty
    std::vector<Ref<DifficultyButtonUI>> difficultyButtons;
    std::vector<Ref<TeamSlotUI>> teamSlots;
    std::vector<Ref<ChallengeRuleItemUI>> challengeRules;
    Ref<Node> description, challengeDescriptions;
    Ref<Node> heroGrid, heroCell;  // the list of heroes, and the template of its buttons
    Ref<Node> video;               // offers a power item for a video
    Ref<Image> videoGift;          // shows the possible items in turn, since the item is random
    Ref<Text> videosLeft;
    Ref<Node> showCutSceneBtn;  // replays the story that follows the last map
    FIELDS(Screen, imgMap, lbTitle, lbDetailsMap, listStars, starSprites, difficultyButtons, teamSlots, challengeRules,
           description, challengeDescriptions, heroGrid, heroCell, video, videoGift, videosLeft, showCutSceneBtn)
    OPERATIONS(Screen, SelectDifficulty, PlayGame, PlayWithItem, OpenComments, ShowStory)

    void OnOpenWith(const TeamChoice& choice) override;
    void OnHide() override;
    void SelectDifficulty(int difficulty);
    void AddHero(HeroButtonUI& button);
    void PlayGame();
    void PlayWithItem();  // shows a video, gives a power item, and starts the battle
    void OpenComments();
    void ShowStory();
    std::vector<int> SelectedHeroes() const;
    // The parameters that open this screen again in the same state.
    TeamChoice CurrentChoice() const { return {m_battle, m_onPlay, SelectedHeroes()}; }

private:
    // The cup has one difficulty and bans one hero.
    bool IsCup() const { return m_battle.mode == GameMode::TOURNAMENT; }
    void FillGrid();
    void FillSlots(const std::vector<int>& team);
    void OnTeamChanged() {
        m_teamMode = m_battle.mode;
        ShowDescription();
    }
    std::shared_ptr<const ChallengeData> Rules() const;  // of the map on Hell, or null
    void ShowVideo();                                    // unless the rules forbid power items
    void ShowNextGift();
    void ShowDescription();
    void ShowStars();
    int Stars() const;
    BattleSetup m_battle;                      // with the current choices
    GameMode m_teamMode = GameMode::CAMPAIGN;  // for which the team was chosen
    std::function<void(const BattleSetup&)> m_onPlay;
    bool m_isConfirmed = false;
    size_t m_giftIndex = 0;
};
