#pragma once
#include "section.h"

class BaseItem;

// Where a section is stored and when it is loaded. Each section registers its SectionType in its source file:
//     REGISTER_SECTION(Money, .cloud = "mo", .load = 80, .refresh = 10)
struct SectionType {
    // Sections with this `refresh` or a higher one refresh after Money::Changed has updated the screens.
    static constexpr int AFTER_SCREENS = 1000;
    const char* cloud = "";       // name in the cloud backup; without a name the section stays on this device
    const char* event = "";       // second name in the backup, under "eventDataDic", where older versions look for it
    int load = 1000;              // position in the order of loading
    int refresh = AFTER_SCREENS;  // position in the order of RefreshData calls
    std::unique_ptr<Section> (*make)() = nullptr;
    void (*reset)(Section& section) = nullptr;  // resets to the constructed state, at the same address
    const char* file = "";                      // source location of the registration
    int line = 0;
    int index = -1;
};
template<class T>
inline SectionType sectionType;

// The player's saved state: all sections, and their cloud backup. A section keeps its address for the whole run, even
// when a restore replaces its data.
class PlayerProfile {
public:
    static inline Engine::Event<> Restored;  // the profile was replaced by another one
    static PlayerProfile& Instance();
    static void Unload();  // for tests: the next access loads the stored data again

    template<class T>
    T& Get() {
        return static_cast<T&>(GetSection(sectionType<T>));
    }
    void LoadData();
    void RefreshData();
    void ClearData();  // and all other stored data, except the player's identity on the server

    std::string MakeCloudCopy();
    // Replaces the profile with a copy from the server. Returns false and changes nothing if the copy cannot be used.
    bool RestoreCloudCopy(const std::string& document);
    void StoreSaveTime();

    // Only kept in the cloud backup, for older versions. This version stores chosen goods in PendingPurchase.
    std::vector<std::shared_ptr<BaseItem>> listCustomizeRewards, listWeeklyBundleIV;

    void DescribeSaved(SavedFields& saved);

    static bool Register(SectionType& type);

private:
    Section& GetSection(const SectionType& type);
    void RollBackRestore();
    std::vector<std::unique_ptr<Section>> m_sections;  // by SectionType::index; created and loaded on first access
};

// Returns a section of the player's profile, as in Profile<Money>().Gems().
template<class T>
T& Profile() {
    return PlayerProfile::Instance().Get<T>();
}

#define REGISTER_SECTION(Class, ...) \
    [[maybe_unused]] static const bool ENGINE_JOIN(registered, __COUNTER__) = [] { \
        sectionType<Class> = {__VA_ARGS__}; \
        sectionType<Class>.make = [] { return std::unique_ptr<Section>(new Class); }; \
        sectionType<Class>.reset = [](Section& section) { static_cast<Class&>(section) = Class(); }; \
        sectionType<Class>.file = __FILE__, sectionType<Class>.line = __LINE__; \
        return PlayerProfile::Register(sectionType<Class>); \
    }();
