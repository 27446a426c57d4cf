#pragma once
#include "advice_row.h"
#include "battle/battle_result.h"
#include "design/goods/gifts.h"
#include "hero_lesson.h"
#include "popup_callback_type.h"
#include "screens/rewards/list_item_view_ui.h"
#include "screens/screen.h"
#include "screens/watch_ad_button_ui.h"
#include "ui/image.h"
#include "ui/text.h"

// Ends every battle but the cup's: won or lost, the stars one after the other, what the heroes have learnt, the gems
// counted up, and what the player wants next. After a defeat it says what he could do at once, and what helps against
// those who got through.
class RewardPopupScene : public ScreenOf<BattleResult> {
public:
    Ref<Text> title, place, defeatText, lbGem, boosterGem, spokenStars;
    Ref<Image> ribbon, worstEnemy;
    Ref<Node> gemGo, booster, stars, rays, defeat, replay, goOn;
    std::vector<Ref<AdviceRow>> advice;   // after a defeat, the most useful first
    std::vector<Ref<HeroLesson>> heroes;  // who fought
    Ref<ListItemViewUI> found;
    Ref<WatchAdButtonUI> video;  // more gems
    std::vector<Ref<Image>> listStar;
    std::vector<std::string> listSpriteStar;  // by difficulty
    std::vector<Ref<Node>> listSparkle;       // around the stars of the difficulties above the first
    FIELDS(Screen, title, place, defeatText, lbGem, boosterGem, spokenStars, ribbon, worstEnemy, gemGo, booster, stars,
           rays, defeat, replay, goOn, advice, heroes, found, video, listStar, listSpriteStar, listSparkle)
    OPERATIONS(Screen, OnClickBtn)
    static inline Engine::Event<Gifts&> VideoWatched;  // features add what they give, too

    void OnSet(const BattleResult& battle) override;
    void OnShow() override;
    void OnClickBtn(int answer);  // a PopupCallbackType
    void OnBackKeyPressed() override { OnClickBtn(int(PopupCallbackType::Continue)); }

protected:
    void OnEnable() override { canProcessBackKey = true; }

private:
    int StarsWon() const;
    void ShowDefeat();
    void ShowAdvice();
    void GoTo(const char* room);
    void OfferVideo();
    Routine CountingUp();
    BattleResult m_data;
    bool m_isAnswered = false;
};
