#pragma once
#include "rune_bench.h"
#include "ui/clips.h"

// Three runes of one kind and rank become a better one. It always succeeds.
class RuneMerge : public RuneBench {
public:
    std::vector<Ref<Node>> stones;
    Ref<Node> better;
    Ref<Clips> circle;
    FIELDS(RuneBench, stones, better, circle)

    void Open(const std::shared_ptr<RuneItem>& rune) override;
    void Act() override;

protected:
    void OnEnable() override { ShowNext(); }  // he may have bought the one that he lacked

private:
    void Merge();
    void ShowNext();
    BaseItem Price() const;
};
