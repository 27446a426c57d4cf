#pragma once
#include <string>

// Ways out of the game: its page in the store, other games, the players' meeting places. Which there are stands in the
// settings of this edition; the server may know a newer page in the store.
class OutsideLinks {
public:
    static std::string Store();  // empty: this edition is sold nowhere
    static void SetStore(const std::string& address) { s_store = address; }
    static bool OpenStoreLink() { return Open(Store()); }
    static bool OpenMoreGamesLink();
    static bool OpenFacebookFanpage();
    static bool OpenFacebookGroup();

private:
    static bool Open(const std::string& address);  // false: there is none, or nothing here can show it
    static inline std::string s_store;
};
