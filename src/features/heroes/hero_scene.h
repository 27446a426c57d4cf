#pragma once
#include "content_info_hero.h"
#include "content_skill_hero.h"
#include "content_skin_hero.h"
#include "hero_item_ui.h"
#include "hero_visit.h"
#include "screens/remembered.h"
#include "screens/screen.h"
#include "ui/progress_bar.h"
#include "unlock_button_ui.h"

// The hero room: one hero at a time, what he can do, and what makes him better. By its name alone it shows one
// who has skill points, first the hero of the last visit.
class HeroScene : public ScreenOf<HeroVisit> {
public:
    Ref<Node> heroList, heroCell;  // heroCell: the template of the list's buttons
    Ref<Text> lbNameHero, lbLevelHero, lbExpHero, lbGift;
    Ref<Image> imgHero;
    Ref<ProgressBar> imgExpHero;
    Ref<Node> expElement, maxLevelElement, levelUp;
    Ref<Text> levelUpPriceLb;
    Ref<Image> levelUpIcon;
    Ref<UnlockButtonUI> unlock;
    Ref<ContentInfoHero> contentInfoHero;
    Ref<ContentSkillHero> contentSkillHero;
    Ref<ContentSkinHero> contentSkinHero;
    FIELDS(Screen, heroList, heroCell, lbNameHero, lbLevelHero, lbExpHero, lbGift, imgHero, imgExpHero, expElement,
           maxLevelElement, levelUp, levelUpPriceLb, levelUpIcon, unlock, contentInfoHero, contentSkillHero,
           contentSkinHero)
    OPERATIONS(Screen, OnClickBtnUpLevel, OnBtnUnlockHero, OnClickPurchaseUnlockHero)

    void OnOpen() override;
    void OnSet(const HeroVisit& visit) override;
    void OnSelect(int hero);
    void Refresh() override;
    void OnClickBtnUpLevel();
    void OnBtnUnlockHero();
    void OnClickPurchaseUnlockHero();

private:
    void ShowExperience(const HeroItem& hero);
    void ShowJoined(int hero);
    void ShowGiftText(const std::string& text);  // rises from the hero and fades
    static inline Remembered s_hero;
};
