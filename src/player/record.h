#pragma once
#include "base/saved_fields.h"

class Section;

// A record of the player's profile: a hero, a quest, a day's counters. It lists its members once, in DescribeSaved, and
// asks the section that holds it to be saved.
class Record {
public:
    virtual ~Record() = default;
    virtual void DescribeSaved(SavedFields&) {}

    // The state of a new player. A member that an older save lacks does not get it, but stays as constructed.
    virtual void InitData() {}
    // Takes over a stored record; none when nothing is stored. What the defaults decide is kept by overriding it.
    virtual void ApplyStored(Record* stored);
    virtual void RefreshData() {}  // after every load

    void SetSection(Section* section) { m_owner = section; }
    virtual void SaveSoon();  // the section is written soon

protected:
    Record() = default;
    Record(const Record&) = default;
    Record& operator=(const Record&) { return *this; }  // it stays in its section

private:
    Section* m_owner = nullptr;
};
