#pragma once
#include "button_select_hero_ui.h"
#include "button_select_mode_ui.h"
#include "hud/challenge_rule_scene.h"
#include "map_preview.h"
#include "player/progress.h"
#include "screens/screen.h"
#include "team_choice.h"

// Between the choice of a map and the battle: how hard it is to be, and who comes along.
class SelectHeroScene : public ScreenOf<TeamChoice> {
public:
    Ref<MapPreview> imgMap;
    Ref<Text> lbTitle, lbDetailsMap;
    std::vector<Ref<Image>> listStars;
    std::vector<std::string> listSpriteStar;  // by difficulty
    std::vector<Ref<ButtonSelectModeUI>> listMode;
    std::vector<Ref<ButtonSelectHeroUI>> listChoiceGo;
    std::vector<Ref<ChallengeRuleItemUI>> challengeCondition;
    Ref<Node> description, challengeDescriptions;
    Ref<Node> grid, heroCell;  // the list, and the template of its buttons
    Ref<Node> video;           // a power item for the way
    Ref<Image> videoGift;      // one after the other: nobody knows which it will be
    Ref<Text> videosLeft;
    Ref<Node> showCutSceneBtn;  // the last map's story once more
    FIELDS(Screen, imgMap, lbTitle, lbDetailsMap, listStars, listSpriteStar, listMode, listChoiceGo, challengeCondition,
           description, challengeDescriptions, grid, heroCell, video, videoGift, videosLeft, showCutSceneBtn)
    OPERATIONS(Screen, ClickBtnSelectMode, PlayGame, PlayWithItem, OpenComments, ShowStory)

    void OnSet(const TeamChoice& choice) override;
    void OnHide() override;
    void ClickBtnSelectMode(int mode);
    void ClickBtnHero(ButtonHeroUI& button);
    void PlayGame();
    void PlayWithItem();  // which he gets for a video
    void OpenComments();
    void ShowStory();
    std::vector<int> Chosen() const;
    TeamChoice Choice() const { return {m_battle, m_play, Chosen()}; }  // to open it again

protected:
    void OnDisable() override;

private:
    bool IsCup() const { return m_battle.mode == GameMode::TOURNAMENT; }  // one difficulty, and somebody rests
    void FillGrid();
    void FillSlots(const std::vector<int>& team);
    void OnTeamChanged() { m_teamMode = m_battle.mode, ShowDescription(); }
    void ShowVideo();
    void ShowNextGift();
    void ShowDescription();
    void ShowStars();
    int Stars() const;
    BattleSetup m_battle;                      // as it is chosen now
    GameMode m_teamMode = GameMode::CAMPAIGN;  // for which he put them together
    std::function<void(const BattleSetup&)> m_play;
    bool m_isChosen = false;
    size_t m_gift = 0;
};
