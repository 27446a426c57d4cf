#pragma once
#include "base/types/ads_type.h"
#include "design/goods/rune_summon_data.h"
#include "player/runes/rune_bag.h"

// The two chests of runes that the shop has. What comes out waits in the saved game until the player takes it, so that
// he has it even when the game ends before.
class RuneChests {
public:
    enum Chest { ONE, MANY };

    static std::shared_ptr<const RuneSummonItemData> RowOf(Chest chest);
    static bool IsFree(Chest chest);       // ONE is, every few hours
    static int CountFree();                // with those for a video
    static BaseItem PriceOf(Chest chest);  // keys if he has enough of them; none while it is free

    // Takes the price. False, with nothing taken, when the bag is too full or the purse too empty: the player is told.
    // Call it once the server has told the time.
    static bool Buy(Chest chest);

    // For videos. A bag takes these even when it is full: the video has been watched.
    static AdsPlacementType AdPlacement(Chest chest);
    static bool CanWatchVideo(Chest chest);
    static std::string VideosLeft(Chest chest);  // "1/1"
    static void OpenForVideo(Chest chest);
    static AdsPlacementType RerollAdPlacement(Chest chest);
    static void Reroll(Chest chest);  // other runes instead of those that wait

    static const std::vector<RuneItem>& UnclaimedRunes();
    static void Take();
};
