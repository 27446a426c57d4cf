#pragma once
#include "base/types/language_type.h"
#include "engine/type.h"
#include "singleton.h"

// The settings of this build, from content/settings.xml: limits of levels and counts, what a new player owns, switches
// for developers. All of them must be there. The first access throws std::runtime_error, with file and line, when one
// is missing or wrong. Some change while the game runs.
class BuildSettings : public Singleton<BuildSettings> {
public:
    static inline std::string file = "content/settings.xml";
    BuildSettings();

    bool isTest, showFps, showLog, runInBackground, logExceptionToServer, isShowAnalyticsPopup;
    bool ignoreHeroBannedTournament;  // the cup takes all heroes
    int mapTournamentLocalId;         // the server may name another map
    LanguageType defaultLanguage;     // of a player who has chosen none and whose device speaks none of ours
    bool openAchievements, openGiftCode;
    bool sellsForMoney;     // else nothing that costs money is shown
    bool isBuy;             // the premium edition
    std::string serverUrl;  // empty: the server inside the program
    std::string storeLink, privacyLink, feedbackLink, groupLink, fanPageLink, moreGamesLink;  // empty: there is none
    int initialGem, initialCrystal, initialRuneKey, initialInventory;
    int limitNumberMap, limitNumberHero, limitMaxLevelHero, limitMaxSkillHero;
    int limitMaxStarRune;  // counted from 0
    int limitMaxEnhanceRune, limitMaxInventory, limitNumberVip;
    int limitBackUp, limitRestore;  // a day
    int64_t timeOfDaySeconds;       // the length of a game day
    int numberIncreaseOne;          // what a taken daily quest counts on Midwinter's and Thank You's ladders

    void SetDefaultLanguageFromDevice();

    RECORD_FIELDS(isTest, showFps, showLog, runInBackground, logExceptionToServer, isShowAnalyticsPopup,
                  ignoreHeroBannedTournament, mapTournamentLocalId, defaultLanguage, openAchievements, openGiftCode,
                  sellsForMoney, isBuy, serverUrl, storeLink, privacyLink, feedbackLink, groupLink, fanPageLink,
                  moreGamesLink, initialGem, initialCrystal, initialRuneKey, initialInventory, limitNumberMap,
                  limitNumberHero, limitMaxLevelHero, limitMaxSkillHero, limitMaxStarRune, limitMaxEnhanceRune,
                  limitMaxInventory, limitNumberVip, limitBackUp, limitRestore, timeOfDaySeconds, numberIncreaseOne)
};
