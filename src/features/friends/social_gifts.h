#pragma once
#include "design/goods/base_item.h"
#include "engine/type.h"

// What players can do to bring friends to the game. The table of the gifts has a line for each.
enum class SocialAction { LIKE, INVITE, SHARE, JOIN };  // LIKE and JOIN: open the page and the group of the game
ENUM_NAMES(SocialAction, LIKE, INVITE, SHARE, JOIN)

// Gifts for bringing friends to the game, up to a limit for each action. Invitations and shared messages count anew
// each day. Nobody can check what the player does on the page and in the group, so opening them is enough.
class SocialGifts {
public:
    static bool IsOffered(SocialAction action);  // whether this edition has the page, or the platform can share
    static int Count(SocialAction action);
    static int Limit(SocialAction action);
    static BaseItem NextGift(SocialAction action);
    static void Begin(SocialAction action);  // opens the page or the share dialog
    // The gifts for the page and the group wait until the player is back in the game.
    static int CountWaiting();
    static void GiveWaiting();
};
