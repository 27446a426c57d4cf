#pragma once
#include "rune_action_panel.h"
#include "ui/tween_clips.h"

// Merges three runes of the same kind and star into one with the next star. Always succeeds.
class RuneMerge : public RuneActionPanel {
public:
    std::vector<Ref<Node>> runeIcons;
    Ref<Node> resultIcon;
    Ref<Text> name;
    Ref<TweenClips> animation;
    FIELDS(RuneActionPanel, runeIcons, resultIcon, name, animation)

    void Open(const std::shared_ptr<RuneItem>& rune) override;
    void Apply() override;

protected:
    void OnEnable() override { ShowNext(); }  // there may be new runes to merge

private:
    void Merge();
    void ShowNext();
    BaseItem Price() const;
};
