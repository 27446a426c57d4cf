#include "rune_bag.h"

#include "base/build_settings.h"
#include "design/goods/rune_item_data.h"
#include "design/goods/rune_tables.h"

#include <set>

void RuneHeroItem::DescribeSaved(SavedFields& saved) {
    BaseItem::DescribeSaved(saved);
    saved("0", listRuneOld), saved("1", listRunes);
}

Runes RuneHeroItem::RunesItem() const {
    Runes list;
    for (const RuneHeroItemData& worn : listRunes)
        if (worn.rune) list.push_back(worn.rune);
    return list;
}

int RuneHeroItem::GetNumberRuneEquip(int star) const {  // better ones count, too
    return int(std::ranges::count_if(
        listRunes, [&](const RuneHeroItemData& worn) { return worn.rune && worn.rune->star >= star; }));
}

void RuneBag::DescribeSaved(SavedFields& saved) {
    saved("0", m_heroRunesOld), saved("1", m_runesOld), saved("2", limitNumber), saved("3", m_sets[0]);
    saved("4", m_runes), saved("5", m_nextUId), saved("6", m_wornSet), saved("7", m_sets[1]), saved("8", m_sets[2]);
    saved("9", m_sets[3]), saved("10", m_sets[4]), saved("11", m_unlockedSets);
}

void RuneBag::InitData() {
    limitNumber = BuildSettings::Instance().initialInventory;
    m_unlockedSets = {0, 1};
}

void RuneBag::InsertData(Record* stored) {
    Record::InsertData(stored);
    if (limitNumber < 1) limitNumber = BuildSettings::Instance().initialInventory;
    if (m_wornSet < 0 || m_wornSet >= kSets) m_wornSet = 0;
    m_setInUse = m_wornSet;
    std::erase(m_runes, nullptr);
    FindWornRunes();
}

void RuneBag::FindWornRunes() {
    std::map<int64_t, std::shared_ptr<RuneItem>> byUId;
    for (const auto& rune : m_runes) byUId[rune->uid] = rune;
    if (!byUId.empty()) m_nextUId = std::max(m_nextUId, byUId.rbegin()->first + 1);
    for (RuneSet& set : m_sets)
        for (auto& [heroId, hero] : set)
            for (RuneHeroItemData& worn : hero.listRunes)
                if (const auto found = byUId.find(worn.uid); found != byUId.end()) worn.rune = found->second;
    Update();
}

void RuneBag::RefreshData() {
    CheckConvertData();
    for (const auto& rune : m_runes) rune->CheckHack();
    limitNumber = std::min(limitNumber, BuildSettings::Instance().limitMaxInventory);
    for (const int free : {0, 1})
        if (!IsSetUnlocked(free)) m_unlockedSets.push_back(free);
}

void RuneBag::CheckConvertData() {
    for (const RuneItem& rune : std::exchange(m_runesOld, {})) AddRune(rune);
    for (const auto& [heroId, hero] : std::exchange(m_heroRunesOld, {})) {
        int slot = 0;
        for (const RuneItem& old : hero.listRuneOld) {
            const auto rune = AddRune(old);
            Current()[heroId].listRunes.push_back({rune->uid, slot++, rune});
        }
    }
    std::ranges::stable_sort(m_runes, std::greater(), [](const auto& rune) {
        return std::array{rune->star, rune->level, rune->id};
    });
    Update();
}

std::shared_ptr<RuneItem> RuneBag::AddRune(const RuneItem& rune) {
    const auto& added = m_runes.emplace_back(std::make_shared<RuneItem>(rune));
    added->uid = m_nextUId++;
    added->hasEquip = false;
    added->SetShowNewRune(true);
    added->Reset();
    return m_free.emplace_back(added);
}

void RuneBag::RemoveRune(Runes list) {
    const auto isGone = [&](const std::shared_ptr<RuneItem>& rune) {
        return rune && std::ranges::find(list, rune) != list.end();
    };
    std::erase_if(m_runes, isGone);
    for (RuneSet& set : m_sets)
        for (auto& [heroId, hero] : set)
            std::erase_if(hero.listRunes, [&](const RuneHeroItemData& worn) { return isGone(worn.rune); });
    Update();
}

void RuneBag::ClearAllRune() {
    m_runes.clear();
    m_sets = {};
    Update();
}

static bool HasRunes(const RuneSet& set) {
    return std::ranges::any_of(set, [](const auto& hero) { return !hero.second.listRunes.empty(); });
}

void RuneBag::Update() {
    std::set<int64_t> inUse, anywhere;
    for (const RuneSet& set : m_sets)
        for (const auto& [heroId, hero] : set)
            for (const RuneHeroItemData& worn : hero.listRunes) {
                anywhere.insert(worn.uid);
                if (&set == &Current()) inUse.insert(worn.uid);
            }
    if (!inUse.empty()) m_wornSet = m_setInUse;
    else if (const auto other = std::ranges::find_if(m_sets, HasRunes);
             other != m_sets.end() && !HasRunes(m_sets[size_t(m_wornSet)]))
        m_wornSet = int(other - m_sets.begin());
    m_free.clear();
    for (const auto& rune : m_runes) {
        rune->hasEquip = anywhere.contains(rune->uid);
        if (!inUse.contains(rune->uid)) m_free.push_back(rune);
    }
}

Runes RuneBag::GetBagRunes() const {
    Runes list;
    std::ranges::copy_if(m_runes, std::back_inserter(list), [](const auto& rune) { return !rune->hasEquip; });
    return list;
}

bool RuneBag::CheckMaxNumber() const { return NumberBagCurrent() >= BuildSettings::Instance().limitMaxInventory; }
bool RuneBag::CheckMaxLimit() const { return limitNumber >= BuildSettings::Instance().limitMaxInventory; }

void RuneBag::EquipRune(const std::shared_ptr<RuneItem>& rune, int heroId, int slotIndex) {
    if (!rune || slotIndex < 0 || slotIndex >= kSlots) return;
    UnEquipRune(slotIndex, heroId);
    Current()[heroId].listRunes.push_back({rune->uid, slotIndex, rune});
    Update();
}

void RuneBag::UnEquipRune(const RuneItem& rune, int heroId) {
    if (const auto hero = Current().find(heroId); hero != Current().end())
        std::erase_if(hero->second.listRunes, [&](const auto& worn) { return worn.uid == rune.uid; });
    Update();
}

void RuneBag::UnEquipRune(int slotIndex, int heroId) {
    if (const auto hero = Current().find(heroId); hero != Current().end())
        std::erase_if(hero->second.listRunes, [&](const auto& worn) { return worn.slotIndex == slotIndex; });
    Update();
}

void RuneBag::UnEquipRuneAllSet(const RuneItem& rune) {
    for (RuneSet& set : m_sets)
        for (auto& [heroId, hero] : set)
            std::erase_if(hero.listRunes, [&](const auto& worn) { return worn.uid == rune.uid; });
    Update();
}

const RuneHeroItem& RuneBag::HeroOf(int heroId) const {
    static const RuneHeroItem bare;
    const auto hero = Current().find(heroId);
    return hero == Current().end() ? bare : hero->second;
}

Runes RuneBag::GetHeroRunes(int heroId) const { return HeroOf(heroId).RunesItem(); }

std::shared_ptr<RuneItem> RuneBag::GetHeroRune(int heroId, int slotIndex) const {
    const auto& worn = HeroOf(heroId).listRunes;
    const auto found = std::ranges::find(worn, slotIndex, &RuneHeroItemData::slotIndex);
    return found == worn.end() ? nullptr : found->rune;
}

bool RuneBag::CheckExistsRuneEquip(int heroId, int slotIndex) const {
    const auto& worn = HeroOf(heroId).listRunes;
    return std::ranges::find(worn, slotIndex, &RuneHeroItemData::slotIndex) != worn.end();
}

static bool Wears(const RuneHeroItem& hero, const RuneItem& rune) {
    return std::ranges::find(hero.listRunes, rune.uid, &RuneHeroItemData::uid) != hero.listRunes.end();
}
static bool IsWorn(const RuneSet& set, const RuneItem& rune) {
    return std::ranges::any_of(set, [&](const auto& hero) { return Wears(hero.second, rune); });
}

bool RuneBag::CheckExistsRuneEquip(int heroId, const RuneItem& rune) const { return Wears(HeroOf(heroId), rune); }

std::vector<int> RuneBag::SetsWith(const RuneItem& rune) const {
    std::vector<int> sets;
    for (int i = 0; i < kSets; ++i)
        if (IsWorn(m_sets[size_t(i)], rune)) sets.push_back(i);
    return sets;
}

int RuneBag::GetMaxNumberRunesAllSetAnyHero(int star) const {
    int most = 0;
    for (const RuneSet& set : m_sets)
        for (const auto& [heroId, hero] : set) most = std::max(most, hero.GetNumberRuneEquip(star));
    return most;
}

Rows<RuneItemData> RuneBag::GetRunesBonus(const Runes& list) {
    std::vector<std::pair<int, int>> counts;  // of kinds, in the order in which they are met
    for (const auto& rune : list) {
        const auto found = std::ranges::find(counts, rune->id, &std::pair<int, int>::first);
        if (found == counts.end()) counts.emplace_back(rune->id, 1);
        else ++found->second;
    }
    Rows<RuneItemData> bonus;
    for (const auto& [kind, count] : counts) {
        const auto row = Tables::runes[kind];
        if (row && row->numberBonus > 0) bonus.insert(bonus.end(), size_t(count / row->numberBonus), row);
    }
    return bonus;
}

bool RuneBag::IsSetBonus(const RuneItem& rune, int numberRuneOfSet, int heroId) const {
    if (numberRuneOfSet < 1) return false;
    int place = -1, count = 0;
    for (const auto& worn : GetHeroRunes(heroId)) {
        if (worn->id != rune.id) continue;
        if (worn->uid == rune.uid) place = count;
        ++count;
    }
    return place >= 0 && place < count - count % numberRuneOfSet;
}

Runes RuneBag::FindToMerge(const std::shared_ptr<RuneItem>& rune) const {
    if (!rune) return {};
    Runes list{rune};
    for (const auto& other : m_runes)
        if (other != rune && other->id == rune->id && other->star == rune->star && !other->hasEquip)
            list.push_back(other);
    std::ranges::stable_sort(list.begin() + 1, list.end(), {}, &RuneItem::level);
    if (list.size() > 3) list.resize(3);
    return list;
}

std::shared_ptr<RuneItem> RuneBag::Merge(const Runes& list) {
    if (list.empty()) return nullptr;
    const std::shared_ptr<RuneItem> rune = list.front();
    RemoveRune(Runes(list.begin() + 1, list.end()));
    rune->level = 0;
    ++rune->star;
    rune->Reset();
    return rune;
}

void RuneBag::UseSet(int index) {
    if (index < 0 || index >= kSets) return;
    m_setInUse = index;
    Update();
    SaveSoon();
}

void RuneBag::UnlockSet(int index) {
    if (!IsSetUnlocked(index)) m_unlockedSets.push_back(index);
    SaveSoon();
}

int RuneBag::LastUnlockedSet() const { return m_unlockedSets.empty() ? 0 : std::ranges::max(m_unlockedSets); }
