#include "i_children_data.h"

#include "player/i_data.h"

#include <typeinfo>

void IChildrenData::InsertData(IChildrenData* stored) {
    if (stored && typeid(*stored) == typeid(*this)) SavedFields::Copy(*stored, *this);
}

void IChildrenData::AddStackSaveData() {
    if (m_dataSave) m_dataSave->AddStackSaveData();
    else LogError("[Data] Data save null");
}

void SavedFields::Copy(IChildrenData& from, IChildrenData& to) {
    SavedFields source(COLLECT), target(COPY);
    from.DescribeSaved(source);
    target.m_members = std::move(source.m_members);
    to.DescribeSaved(target);
}

void SavedFields::Link(IChildrenData& record, IData* section) {
    record.SetDataSave(section);
    SavedFields link(LINK);
    link.m_section = section;
    record.DescribeSaved(link);
}
