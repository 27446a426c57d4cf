#pragma once
#include "player/progress.h"
#include "ui/image.h"
#include "ui/text.h"
#include "ui/tween_clips.h"

// The button of a map on the world map, with its number and its stars on the highest difficulty reached. Maps that
// cannot be played yet are locked.
class MapButtonUI : public Component {
public:
    Ref<Text> lbIdMap;
    Ref<Node> newGo;            // the mark of an unlocked map that has not been won yet
    Ref<Node> lockGo;           // the mark of a map that cannot be played yet
    Ref<Node> emptyGo;          // outlines of all stars, shown after a victory
    Ref<TweenClips> starClips;  // has the clip "idle"; the button itself has "new", "finish" and "recall"
    std::vector<Ref<Image>> starImages;
    std::vector<std::string> starSprites;    // by StarType
    std::vector<std::string> buttonSprites;  // new, won, won in a challenge, locked
    FIELDS(Component, lbIdMap, newGo, lockGo, emptyGo, starClips, starImages, starSprites, buttonSprites)
    OPERATIONS(Component, OnClick)

    int id = 0;
    void SetData(const MapItem* map, int lastWonMap);  // lastWonMap: -1 if none
    bool AnimateNewStars(int starsBefore);             // false if there are no new stars
    void AnimateUnlock();                              // for a map that has just been unlocked
    void OnClick();
    bool IsLocked() const { return lockGo->IsActiveSelf(); }

protected:
    void OnEnable() override;

private:
    Routine Appearing(bool showsButton);
};
