#pragma once
#include "battle_hud.h"
#include "skill_button.h"
#include "ui/image.h"
#include "ui/progress_bar.h"
#include "ui/text.h"
#include "unit_info.h"

class BaseHero;

// A hero's portrait, with health and level. A tap on the portrait or on the hero selects the hero, and the next tap on
// the ground sends the hero there. Holding the portrait shows the hero's card.
class HeroButton : public Component, public HudPanel {
public:
    Ref<Image> heroIcon, frame, mask;
    Ref<ProgressBar> healthBar, expBar;
    Ref<Text> level;
    Ref<Node> lockGo;
    Ref<SkillButton> skillButton;
    Ref<UnitInfo> card;                     // shown when the portrait is held
    std::vector<std::string> frameSprites;  // normal and selected
    FIELDS(Component, heroIcon, frame, mask, healthBar, expBar, level, lockGo, skillButton, card, frameSprites)
    OPERATIONS(Component, OnPressed, ShowCard)

    void SetMyHero(BaseHero& hero);
    BaseHero* MyHero() const { return m_hero; }
    float RemainingReviveTime() const;

    void OnPressed();
    void ShowCard();
    void TryDeselect();
    bool IsSelected() const { return m_isSelected; }
    void Open() override;
    void Close() override;
    UI_STATE GetUIState() const override { return UI_STATE::TARGET; }

protected:
    void OnUpdate() override;

private:
    bool CanBeSelected() const;
    void HandleHeroSelected();
    void ShowLevel();
    void HandleDeathOrRevival(bool isDead);
    void HandleOnTargetDone(const Vec3& point, bool isSuccess);
    Ref<BaseHero> m_hero;
    bool m_isSelected = false;
    bool m_wasDead = false;  // in the previous frame
};
