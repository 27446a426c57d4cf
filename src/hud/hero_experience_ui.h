#pragma once
#include "battle/battle_result.h"
#include "ui/image.h"
#include "ui/progress_bar.h"
#include "ui/text.h"

// The experience that a hero has gained in a battle. The bar fills up, and a mark shows a new level.
class HeroExperienceUI : public Component {
public:
    Ref<Image> face;
    Ref<Text> level;
    Ref<ProgressBar> experience;
    Ref<Node> levelUpMark;
    FIELDS(Component, face, level, experience, levelUpMark)
    void SetData(const BattleResult::Hero& hero);
    void Play();

private:
    BattleResult::Hero m_hero;
};
