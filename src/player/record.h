#pragma once
#include "base/saved_fields.h"

class Section;

// A part of the player's profile, such as a hero, a quest or daily counters. It lists its saved members in
// DescribeSaved, and is saved together with the section that contains it.
class Record {
public:
    virtual ~Record() = default;
    virtual void DescribeSaved(SavedFields&) {}

    // Sets the state of a new player. Not called for a record that is missing in an older save: that record keeps its
    // constructed values.
    virtual void InitData() {}
    // Copies the stored record over the default values; null if nothing is stored. Override it to keep some defaults.
    virtual void ApplyStored(Record* stored);
    virtual void RefreshData() {}  // called after every load

    void SetSection(Section* section) { m_section = section; }
    virtual void SaveSoon();  // saves the section that contains this record

protected:
    Record() = default;
    Record(const Record&) = default;
    Record& operator=(const Record&) { return *this; }  // keeps the section that contains this record

private:
    Section* m_section = nullptr;
};
