#include "record.h"

#include "player/section.h"

#include <typeinfo>

void Record::ApplyStored(Record* stored) {
    if (stored && typeid(*stored) == typeid(*this)) SavedFields::Copy(*stored, *this);
}

void Record::SaveSoon() {
    if (m_section) m_section->SaveSoon();
    else LogError("[Data] Data save null");
}

void SavedFields::Copy(Record& from, Record& to) {
    SavedFields source(COLLECT), target(COPY);
    from.DescribeSaved(source);
    target.m_members = std::move(source.m_members);
    to.DescribeSaved(target);
}

void SavedFields::SetSection(Record& record, Section* section) {
    record.SetSection(section);
    SavedFields link(LINK);
    link.m_section = section;
    record.DescribeSaved(link);
}
