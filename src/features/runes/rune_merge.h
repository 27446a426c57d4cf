#pragma once
#include "rune_action_panel.h"
#include "ui/tween_clips.h"

// Three runes of one kind and rank become a better one. It always succeeds.
class RuneMerge : public RuneActionPanel {
public:
    std::vector<Ref<Node>> runeIcons;
    Ref<Node> resultIcon;
    Ref<TweenClips> animation;
    FIELDS(RuneActionPanel, runeIcons, resultIcon, animation)

    void Open(const std::shared_ptr<RuneItem>& rune) override;
    void Apply() override;

protected:
    void OnEnable() override { ShowNext(); }  // he may have bought the one that he lacked

private:
    void Merge();
    void ShowNext();
    BaseItem Price() const;
};
