#pragma once
#include "dust_ui.h"
#include "rune_action_panel.h"
#include "ui/tween_clips.h"

// A rune becomes stronger, with luck. A try that fails costs as much, and makes the next one likelier, as does dust.
class RuneEnhance : public RuneActionPanel {
public:
    Ref<Text> chance, before, after, gems, crystals;
    Ref<Node> runeIcon;
    Ref<TweenClips> animation;
    Ref<Button> autoEnhance;
    std::vector<Ref<DustUI>> dusts;
    FIELDS(RuneActionPanel, chance, before, after, gems, crystals, runeIcon, animation, autoEnhance, dusts)
    OPERATIONS(RuneActionPanel, ToggleAuto)

    void Open(const std::shared_ptr<RuneItem>& rune) override;
    void Apply() override;
    void ToggleAuto();  // until it is as strong as can be, it begins to cost gems, the purse is empty, or a second tap

protected:
    void OnDisable() override { StopAuto(); }

private:
    float ChanceBonus() const;  // to the chance
    void ShowChance();
    bool TryEnhance();
    void RepeatEnhance();
    void StopAuto();
    bool m_isAuto = false;
};
