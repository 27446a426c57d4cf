#include "base_user.h"

#include "auto_save_data.h"
#include "base_item.h"
#include "settings/settings.h"

static std::vector<SectionType*>& Types() {
    static std::vector<SectionType*> types;
    return types;
}
using EventRecord = IChildrenData* (*)();
static std::map<EventType, EventRecord>& Events() {
    static std::map<EventType, EventRecord> events;
    return events;
}
static std::unique_ptr<BaseUser> user;

bool BaseUser::Register(SectionType& type) {
    type.index = int(Types().size());
    Types().push_back(&type);
    return true;
}

bool BaseUser::RegisterEvent(std::initializer_list<EventType> types, EventRecord record) {
    for (EventType type : types) Events()[type] = record;
    return true;
}

BaseUser& BaseUser::Instance() {
    if (!user) user = std::make_unique<BaseUser>();
    return *user;
}
void BaseUser::Forget() { user.reset(); }

static std::vector<SectionType*> SortedBy(int SectionType::*place) {
    auto types = Types();
    std::ranges::stable_sort(types, {}, place);
    return types;
}

IData& BaseUser::Section(const SectionType& type) {
    if (m_sections.size() < Types().size()) m_sections.resize(Types().size());
    auto& section = m_sections[size_t(type.index)];
    if (!section) {
        section = type.make();
        section->Load(type.make);
    }
    return *section;
}

void BaseUser::LoadData() {
    for (const SectionType* type : SortedBy(&SectionType::load)) Section(*type).Load(type->make);
}

void BaseUser::RefreshData() {
    for (const SectionType* type : SortedBy(&SectionType::refresh)) Section(*type).RefreshData();
}

IChildrenData* BaseUser::GetEventData(EventType type) {
    const auto found = Events().find(type);
    return found == Events().end() ? nullptr : found->second();
}
