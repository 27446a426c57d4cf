#pragma once
#include "cup_form.h"
#include "screens/screen.h"
#include "screens/watch_ad_button_ui.h"
#include "ui/badge.h"
#include "ui/image.h"

// The heroes in form, and what they do better: others can be drawn, and their strength trained.
class CupFormScene : public Screen {
public:
    std::vector<Ref<Image>> heroes;
    Ref<Image> icon;
    Ref<Text> strength, level, change;
    Ref<Button> newHeroes, newStrength, train;  // each has a "Price"
    Ref<Badge> canTrain;
    Ref<WatchAdButtonUI> video;
    FIELDS(Screen, heroes, icon, strength, level, change, newHeroes, newStrength, train, canTrain, video)
    OPERATIONS(Screen, DrawHeroes, DrawStrength, Train, Explain)

    static void ShowFaces(const std::vector<Ref<Image>>& faces, const std::vector<int>& ids);
    void Refresh() override;
    void DrawHeroes();
    void DrawStrength();
    void Train();
    void Explain();

private:
    bool RequireSeason();  // closes when it is over
    void DrawForVideo();
    void Ask(CupForm::Question question, const char* words, const BaseItem& price, std::function<void()> draw);
};
