#pragma once
#include "difficulty_button_ui.h"
#include "hud/challenge_rule_scene.h"
#include "map_preview.h"
#include "player/progress.h"
#include "screens/screen.h"
#include "team_choice.h"
#include "team_slot_ui.h"

// Between the choice of a map and the battle: how hard it is to be, and who comes along.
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
    Ref<Node> heroGrid, heroCell;  // the list, and the template of its buttons
    Ref<Node> video;               // a power item for the way
    Ref<Image> videoGift;          // one after the other: nobody knows which it will be
    Ref<Text> videosLeft;
    Ref<Node> showCutSceneBtn;  // the last map's story once more
    FIELDS(Screen, imgMap, lbTitle, lbDetailsMap, listStars, starSprites, difficultyButtons, teamSlots, challengeRules,
           description, challengeDescriptions, heroGrid, heroCell, video, videoGift, videosLeft, showCutSceneBtn)
    OPERATIONS(Screen, SelectDifficulty, PlayGame, PlayWithItem, OpenComments, ShowStory)

    void OnOpenWith(const TeamChoice& choice) override;
    void OnHide() override;
    void SelectDifficulty(int difficulty);
    void AddHero(HeroButtonUI& button);
    void PlayGame();
    void PlayWithItem();  // which he gets for a video
    void OpenComments();
    void ShowStory();
    std::vector<int> SelectedHeroes() const;
    TeamChoice CurrentChoice() const { return {m_battle, m_onPlay, SelectedHeroes()}; }  // to open it again

protected:
    void OnDisable() override;

private:
    bool IsCup() const { return m_battle.mode == GameMode::TOURNAMENT; }  // one difficulty, and somebody rests
    void FillGrid();
    void FillSlots(const std::vector<int>& team);
    void OnTeamChanged() {
        m_teamMode = m_battle.mode;
        ShowDescription();
    }
    void ShowVideo();
    void ShowNextGift();
    void ShowDescription();
    void ShowStars();
    int Stars() const;
    BattleSetup m_battle;                      // as it is chosen now
    GameMode m_teamMode = GameMode::CAMPAIGN;  // for which he put them together
    std::function<void(const BattleSetup&)> m_onPlay;
    bool m_isConfirmed = false;
    size_t m_giftIndex = 0;
};
