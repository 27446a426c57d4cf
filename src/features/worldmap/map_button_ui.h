#pragma once
#include "player/progress.h"
#include "ui/image.h"
#include "ui/text.h"
#include "ui/tween_clips.h"

// One map on the world map: its number and the stars of the difficulty that the player has reached there. Maps that
// cannot be played yet are locked.
class MapButtonUI : public Component {
public:
    Ref<Text> lbIdMap;
    Ref<Node> newGo;            // drawn beside a map that waits for its first victory
    Ref<Node> lockGo;           // on a map that cannot be played yet
    Ref<Node> emptyGo;          // the places of all stars, once there is one
    Ref<TweenClips> starClips;  // "idle"; the button itself has "new", "finish" and "recall"
    std::vector<Ref<Image>> starImages;
    std::vector<std::string> starSprites;    // by StarType
    std::vector<std::string> buttonSprites;  // new, won, with the third stars, locked
    FIELDS(Component, lbIdMap, newGo, lockGo, emptyGo, starClips, starImages, starSprites, buttonSprites)
    OPERATIONS(Component, OnClick)

    int id = 0;
    void SetData(const MapItem* map, int completed);  // the last map that has been won, -1 for none
    bool AnimateNewStars(int starsBefore);            // what a victory has added is seen to come, if anything
    void AnimateUnlock();                             // the road to it has just opened
    void OnClick();
    bool IsLocked() const { return lockGo->IsActiveSelf(); }

protected:
    void OnEnable() override;

private:
    Routine Appearing(bool showsButton);
};
