#pragma once
#include "hero_item_ui.h"
#include "hero_scene_params.h"
#include "hero_skills_panel.h"
#include "hero_skins_panel.h"
#include "hero_stats_panel.h"
#include "screens/remembered_index.h"
#include "screens/screen.h"
#include "ui/progress_bar.h"
#include "unlock_button_ui.h"

// The hero screen: one hero's stats, skills and skins, and ways to improve them. Opened without parameters, it shows
// the hero that was selected last. If that hero has no free skill points but another one has, it shows the other one.
class HeroScene : public ScreenWithData<HeroSceneParams> {
public:
    Ref<Node> heroList, heroCell;  // heroCell: a template
    Ref<Text> lbNameHero, lbLevelHero, lbExpHero, floatingText;
    Ref<Image> imgHero;
    Ref<ProgressBar> imgExpHero;
    Ref<Node> expElement, maxLevelElement, levelUp, runesButton;
    Ref<Text> levelUpPriceLb;
    Ref<Image> levelUpIcon;
    Ref<UnlockButtonUI> unlockButton;
    Ref<HeroStatsPanel> contentInfoHero;
    Ref<HeroSkillsPanel> contentSkillHero;
    Ref<HeroSkinsPanel> contentSkinHero;
    FIELDS(Screen, heroList, heroCell, lbNameHero, lbLevelHero, lbExpHero, floatingText, imgHero, imgExpHero,
           expElement, maxLevelElement, levelUp, runesButton, levelUpPriceLb, levelUpIcon, unlockButton,
           contentInfoHero, contentSkillHero, contentSkinHero)
    OPERATIONS(Screen, OnClickBtnUpLevel, OnBtnUnlockHero, OnClickPurchaseUnlockHero, OpenRunes)

    void OnOpen() override;
    void OnOpenWith(const HeroSceneParams& params) override;
    void OnSelect(int hero);
    void Refresh() override;
    void OnClickBtnUpLevel();
    void OnBtnUnlockHero();
    void OnClickPurchaseUnlockHero();
    void OpenRunes();

private:
    void ShowExperience(const HeroItem& hero);
    void ShowUnlocked(int hero);
    void ShowFloatingText(const std::string& text);  // rises from the hero and fades
    static inline RememberedIndex s_selectedHero;
};
