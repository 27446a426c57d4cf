#pragma once
#include "advice_row.h"
#include "battle/battle_result.h"
#include "design/goods/gifts.h"
#include "hero_experience_ui.h"
#include "popup_answer.h"
#include "screens/rewards/list_item_view_ui.h"
#include "screens/screen.h"
#include "screens/watch_ad_button_ui.h"
#include "ui/image.h"
#include "ui/text.h"

// The result of every battle except in the cup: stars, the heroes' experience, gems, and buttons for what comes next.
// After a defeat, it shows tips, and what helps against the enemy that cost the most lives.
class RewardPopupScene : public ScreenWithData<BattleResult> {
public:
    Ref<Text> title, mapName, defeatText, lbGem, boosterGem, starCount;
    Ref<Image> ribbon, worstEnemy;
    Ref<Node> gemGo, booster, stars, rays, defeat, replayButton, continueButton;
    std::vector<Ref<AdviceRow>> adviceRows;  // after a defeat, the most useful first
    std::vector<Ref<HeroExperienceUI>> heroes;
    Ref<ListItemViewUI> foundItems;
    Ref<WatchAdButtonUI> videoButton;  // offers more gems
    std::vector<Ref<Image>> starImages;
    std::vector<std::string> starSprites;  // by difficulty
    std::vector<Ref<Node>> sparkles;       // shown around the stars of nightmare and hell
    FIELDS(Screen, title, mapName, defeatText, lbGem, boosterGem, starCount, ribbon, worstEnemy, gemGo, booster, stars,
           rays, defeat, replayButton, continueButton, adviceRows, heroes, foundItems, videoButton, starImages,
           starSprites, sparkles)
    OPERATIONS(Screen, OnClickBtn)
    static inline Engine::Event<Gifts&> VideoWatched;  // features may add gifts

    void OnOpenWith(const BattleResult& battle) override;
    void OnShow() override;
    void OnClickBtn(int answer);  // a PopupAnswer
    void OnBackKeyPressed() override { OnClickBtn(int(PopupAnswer::Continue)); }

protected:
    void OnEnable() override { canProcessBackKey = true; }

private:
    int StarsWon() const;
    void ShowDefeat();
    void ShowAdvice();
    void GoToScreen(const char* screen);
    void OfferVideo();
    Routine CountingUp();
    BattleResult m_data;
    bool m_isAnswered = false;
};
