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

    bool IsTest, ShowFPS, ShowLog, RunInBackground, LogExceptionToServer, IsShowAnalyticsPopup;
    bool ignoreHeroBannedTournament;  // the cup takes all heroes
    int MapTournamentLocalId;         // the server may name another map
    LanguageType DefaultLanguage;     // of a player who has chosen none and whose device speaks none of ours
    bool OpenAchievements, OpenGiftCode;
    bool SellsForMoney;     // else nothing that costs money is shown
    bool IsBuy;             // the premium edition
    std::string ServerUrl;  // empty: the server inside the program
    std::string StoreLink, PrivacyLink, FeedbackLink, GroupLink, FanPageLink, MoreGamesLink;  // empty: there is none
    int InitialGem, InitialCrystal, InitialRuneKey, InitialInventory;
    int LimitNumberMap, LimitNumberHero, LimitMaxLevelHero, LimitMaxSkillHero;
    int LimitMaxStarRune;  // counted from 0
    int LimitMaxEnhanceRune, LimitMaxInventory, LimitNumberVip;
    int LimitBackUp, LimitRestore;  // a day
    int64_t timeOfDaySeconds;       // the length of a game day
    int NumberIncreaseOne;          // the step of counting quests when something is refunded

    float RatioTimePerDay() const { return float(timeOfDaySeconds) / 86400; }
    void SetDefaultLanguageFromDevice();

    RECORD_FIELDS(IsTest, ShowFPS, ShowLog, RunInBackground, LogExceptionToServer, IsShowAnalyticsPopup,
                  ignoreHeroBannedTournament, MapTournamentLocalId, DefaultLanguage, OpenAchievements, OpenGiftCode,
                  SellsForMoney, IsBuy, ServerUrl, StoreLink, PrivacyLink, FeedbackLink, GroupLink, FanPageLink,
                  MoreGamesLink, InitialGem, InitialCrystal, InitialRuneKey, InitialInventory, LimitNumberMap,
                  LimitNumberHero, LimitMaxLevelHero, LimitMaxSkillHero, LimitMaxStarRune, LimitMaxEnhanceRune,
                  LimitMaxInventory, LimitNumberVip, LimitBackUp, LimitRestore, timeOfDaySeconds, NumberIncreaseOne)
};
