#pragma once
#include "cup_hero_boost.h"
#include "screens/screen.h"
#include "screens/watch_ad_button_ui.h"
#include "ui/badge.h"
#include "ui/image.h"

// Shows the boosted heroes and their boosted stat. The player can reroll the heroes or the stat, and train the stat.
class CupHeroBoostScene : public Screen {
public:
    std::vector<Ref<Image>> heroes;
    Ref<Image> icon;
    Ref<Text> buff, level, upgradePreview;
    Ref<Button> rollHeroes, rollStat, train;  // each has a "Price"
    Ref<Badge> canTrain;
    Ref<WatchAdButtonUI> video;
    FIELDS(Screen, heroes, icon, buff, level, upgradePreview, rollHeroes, rollStat, train, canTrain, video)
    OPERATIONS(Screen, RollHeroes, RollStat, Train, Explain)

    static void ShowPortraits(const std::vector<Ref<Image>>& portraits, const std::vector<int>& ids);
    void Refresh() override;
    void RollHeroes();
    void RollStat();
    void Train();
    void Explain();

private:
    bool RequireSeason();  // closes this screen if the season is over
    void RollForVideo();
    void AskAndPay(CupHeroBoost::Question question, const char* textKey, const BaseItem& price,
                   std::function<void()> roll);
};
