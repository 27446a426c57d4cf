#pragma once
#include "base/types/ads_type.h"
#include "design/goods/rune_summon_data.h"
#include "player/runes/rune_bag.h"

// The shop's two rune chests. The runes of an opened chest wait in the save file until the player takes them, so that
// none are lost if the game ends before.
class RuneChests {
public:
    enum Chest { ONE, MANY };

    static std::shared_ptr<const RuneSummonItemData> RowOf(Chest chest);
    static std::string NameOf(Chest chest);
    static bool IsFree(Chest chest);       // only ONE, every few hours
    static int CountFree();                // including chests for a video
    static BaseItem PriceOf(Chest chest);  // in keys if the player has enough; empty while the chest is free

    // Pays for the chest and opens it. If the bag has no room or money is missing, tells the player and returns false.
    // Needs the server's time, so call it from RunWithServerTime.
    static bool Buy(Chest chest);

    // Chests for a watched video. Their runes go into the bag even if it is full.
    static AdsPlacementType AdPlacement(Chest chest);
    static bool CanWatchVideo(Chest chest);
    static std::string VideosLeft(Chest chest);  // "1/1"
    static void OpenForVideo(Chest chest);
    static AdsPlacementType RerollAdPlacement(Chest chest);
    static void Reroll(Chest chest);  // replaces the unclaimed runes

    static const std::vector<RuneItem>& UnclaimedRunes();
    static void TakeRunes();  // moves the unclaimed runes into the bag
};
