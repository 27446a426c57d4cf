#pragma once
#include "base/types/language_type.h"
#include "engine/type.h"
#include "singleton.h"

// The settings of this build, from content/settings.xml: limits of levels and counts, what a new player owns, switches
// for developers. The first access throws std::runtime_error, with file and line, if a setting is missing, unknown or
// invalid. Some settings change while the game runs.
class BuildSettings : public Singleton<BuildSettings> {
public:
    static inline std::string file = "content/settings.xml";
    BuildSettings();

    bool isTest, showFps, showLog, runInBackground, logExceptionToServer, isShowAnalyticsPopup;
    bool ignoreHeroBannedTournament;  // the cup allows all heroes
    int mapTournamentLocalId;         // above 0: test builds play the cup on this map
    LanguageType defaultLanguage;     // if the player chose none and the device's language is not supported
    bool openAchievements, openGiftCode;
    bool sellsForMoney;     // false hides everything that costs money
    bool isBuy;             // the premium edition
    std::string serverUrl;  // empty: the embedded server
    std::string storeLink, privacyLink, feedbackLink, groupLink, fanPageLink, moreGamesLink;  // empty: no such link
    int initialGem, initialCrystal, initialRuneKey, initialInventory;  // initialInventory: size of the rune bag
    int limitNumberMap, limitNumberHero, limitMaxLevelHero, limitMaxSkillHero;
    int limitMaxStarRune;  // counted from 0
    int limitMaxEnhanceRune, limitMaxInventory, limitNumberVip;
    int limitBackUp, limitRestore;  // times a day
    int64_t timeOfDaySeconds;       // the length of a game day
    int numberIncreaseOne;          // progress that a claimed daily quest adds in the Midwinter and Thank You events

    void SetDefaultLanguageFromDevice();

    RECORD_FIELDS(isTest, showFps, showLog, runInBackground, logExceptionToServer, isShowAnalyticsPopup,
                  ignoreHeroBannedTournament, mapTournamentLocalId, defaultLanguage, openAchievements, openGiftCode,
                  sellsForMoney, isBuy, serverUrl, storeLink, privacyLink, feedbackLink, groupLink, fanPageLink,
                  moreGamesLink, initialGem, initialCrystal, initialRuneKey, initialInventory, limitNumberMap,
                  limitNumberHero, limitMaxLevelHero, limitMaxSkillHero, limitMaxStarRune, limitMaxEnhanceRune,
                  limitMaxInventory, limitNumberVip, limitBackUp, limitRestore, timeOfDaySeconds, numberIncreaseOne)
};
