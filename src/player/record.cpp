#include "record.h"

#include "player/section.h"

#include <typeinfo>

void Record::InsertData(Record* stored) {
    if (stored && typeid(*stored) == typeid(*this)) SavedFields::Copy(*stored, *this);
}

void Record::SaveSoon() {
    if (m_dataSave) m_dataSave->SaveSoon();
    else LogError("[Data] Data save null");
}

void SavedFields::Copy(Record& from, Record& to) {
    SavedFields source(COLLECT), target(COPY);
    from.DescribeSaved(source);
    target.m_members = std::move(source.m_members);
    to.DescribeSaved(target);
}

void SavedFields::Link(Record& record, Section* section) {
    record.SetDataSave(section);
    SavedFields link(LINK);
    link.m_section = section;
    record.DescribeSaved(link);
}
