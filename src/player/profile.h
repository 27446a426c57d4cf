#pragma once
#include "section.h"

class BaseItem;

// How a section takes part in the profile. Registered in its own source file:
//     REGISTER_SECTION(Money, .cloud = "mo", .load = 80, .refresh = 10)
struct SectionType {
    static constexpr int AFTER_SCREENS = 1000;  // refreshed when screens have been told that the profile has changed
    const char* cloud = "";  // its name in the copy on the server; without one it stays on this device
    const char* event = "";  // under which that copy lists it once more among its events, where it has always done so
    int load = 1000;         // sections load in the order of these numbers
    int refresh = AFTER_SCREENS;  // and are refreshed in the order of these
    std::unique_ptr<Section> (*make)() = nullptr;
    void (*reset)(Section& section) = nullptr;  // back to the state of its constructor, at the same address
    const char* file = "";                      // where it is registered
    int line = 0;
    int index = -1;
};
template<class T>
inline SectionType sectionType;

// The player's saved state: all sections, their loading, and the copy of them that goes to the server. Sections stay
// where they are for the whole run, also when a restore fills them anew.
class PlayerProfile {
public:
    static inline Engine::Event<> Restored;  // the player goes on with another profile
    static PlayerProfile& Instance();
    static void Unload();  // the next access begins with what is stored: for tests

    template<class T>
    T& Get() {
        return static_cast<T&>(GetSection(sectionType<T>));
    }
    void LoadData();
    void RefreshData();
    void ClearData();  // with all else that is stored; to the server he stays the same player

    std::string MakeCloudCopy();
    // Takes over a copy from the server: all of it, or nothing and false.
    bool RestoreCloudCopy(const std::string& document);
    void StoreSaveTime();

    // Only members of the copy on the server: what is picked for a bundle stands in its order.
    std::vector<std::shared_ptr<BaseItem>> listCustomizeRewards, listWeeklyBundleIV;

    void DescribeSaved(SavedFields& saved);

    static bool Register(SectionType& type);

private:
    Section& GetSection(const SectionType& type);
    void RollBackRestore();
    std::vector<std::unique_ptr<Section>> m_sections;  // by SectionType::index, made and loaded on first access
};

// The one way to the profile: Profile<Money>().SetGem(5).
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
