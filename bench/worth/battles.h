#pragma once
#include "defence.h"

#include <map>

// Fights battles in parallel and keeps their results.
class Battles {
public:
    static constexpr int kSeeds = 4;            // fought together, since loading a battle takes as long as fighting it
    using Results = std::array<float, kSeeds>;  // the fractions of the enemies' health that the defence has stopped
    struct Key {
        Defence defence;
        int map = 0, firstSeed = 0;
        auto operator<=>(const Key&) const = default;
    };

    void Add(const Key& key);  // FightNew will fight it, unless that was done before
    void FightNew();           // ends the program if a battle crashes
    const Results& Get(const Key& key) const { return m_results.at(key); }

private:
    void FightInChildren(bool withDisplay, Results* results) const;
    std::map<Key, Results> m_results;
    std::vector<const Key*> m_new;
};
