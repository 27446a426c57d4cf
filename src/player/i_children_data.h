#pragma once
#include "base/saved_fields.h"

class IData;

// A record of the player's profile: a hero, a quest, a day's counters. It lists its members once, in DescribeSaved, and
// asks the section that holds it to be saved.
class IChildrenData {
public:
    virtual ~IChildrenData() = default;
    virtual void DescribeSaved(SavedFields&) {}

    virtual void InitData() {}  // the state of a new player
    // Takes over a stored record; none when nothing is stored. What the defaults decide is kept by overriding it.
    virtual void InsertData(IChildrenData* stored);
    virtual void RefreshData() {}  // after every load, and on a new day

    void SetDataSave(IData* section) { m_dataSave = section; }
    IData* GetDataSave() const { return m_dataSave; }
    virtual void AddStackSaveData();  // the section is written soon

protected:
    IChildrenData() = default;
    IChildrenData(const IChildrenData&) = default;
    IChildrenData& operator=(const IChildrenData&) { return *this; }  // it stays in its section

private:
    IData* m_dataSave = nullptr;
};
