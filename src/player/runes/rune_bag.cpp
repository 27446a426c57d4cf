#include "rune_bag.h"

#include "base/build_settings.h"
#include "design/goods/rune_item_data.h"
#include "design/goods/rune_tables.h"

#include <set>

void EquippedRunes::DescribeSaved(SavedFields& saved) {
    BaseItem::DescribeSaved(saved);
    saved("0", oldRunes), saved("1", runes);
}

Runes EquippedRunes::GetRunes() const {
    Runes list;
    for (const EquippedRune& equipped : runes)
        if (equipped.rune) list.push_back(equipped.rune);
    return list;
}

int EquippedRunes::CountRunes(int star) const {
    return int(std::ranges::count_if(
        runes, [&](const EquippedRune& equipped) { return equipped.rune && equipped.rune->star >= star; }));
}

void RuneBag::DescribeSaved(SavedFields& saved) {
    saved("0", m_heroRunesOld), saved("1", m_runesOld), saved("2", capacity), saved("3", m_loadouts[0]);
    saved("4", m_runes), saved("5", m_nextUId), saved("6", m_lastFilledLoadout), saved("7", m_loadouts[1]),
        saved("8", m_loadouts[2]);
    saved("9", m_loadouts[3]), saved("10", m_loadouts[4]), saved("11", m_unlockedLoadouts);
}

void RuneBag::InitData() {
    capacity = BuildSettings::Instance().initialInventory;
    m_unlockedLoadouts = {0, 1};
}

void RuneBag::ApplyStored(Record* stored) {
    Record::ApplyStored(stored);
    if (capacity < 1) capacity = BuildSettings::Instance().initialInventory;
    if (m_lastFilledLoadout < 0 || m_lastFilledLoadout >= kLoadouts) m_lastFilledLoadout = 0;
    m_activeLoadout = m_lastFilledLoadout;
    std::erase(m_runes, nullptr);
    LinkEquippedRunes();
}

void RuneBag::LinkEquippedRunes() {
    std::map<int64_t, std::shared_ptr<RuneItem>> byUId;
    for (const auto& rune : m_runes) byUId[rune->uid] = rune;
    if (!byUId.empty()) m_nextUId = std::max(m_nextUId, byUId.rbegin()->first + 1);
    for (RuneLoadout& loadout : m_loadouts)
        for (auto& [heroId, hero] : loadout)
            for (EquippedRune& equipped : hero.runes)
                if (const auto found = byUId.find(equipped.uid); found != byUId.end()) equipped.rune = found->second;
    UpdateEquipped();
}

void RuneBag::RefreshData() {
    UpgradeOldSave();
    for (const auto& rune : m_runes) rune->ClampStored();
    capacity = std::min(capacity, BuildSettings::Instance().limitMaxInventory);
    for (const int defaultLoadout : {0, 1})
        if (!IsLoadoutUnlocked(defaultLoadout)) m_unlockedLoadouts.push_back(defaultLoadout);
}

void RuneBag::UpgradeOldSave() {
    for (const RuneItem& rune : std::exchange(m_runesOld, {})) AddRune(rune);
    for (const auto& [heroId, hero] : std::exchange(m_heroRunesOld, {})) {
        int slot = 0;
        for (const RuneItem& old : hero.oldRunes) {
            const auto rune = AddRune(old);
            ActiveRunes()[heroId].runes.push_back({rune->uid, slot++, rune});
        }
    }
    std::ranges::stable_sort(m_runes, std::greater(), [](const auto& rune) {
        return std::array{rune->star, rune->level, rune->id};
    });
    UpdateEquipped();
}

std::shared_ptr<RuneItem> RuneBag::AddRune(const RuneItem& rune) {
    const auto& added = m_runes.emplace_back(std::make_shared<RuneItem>(rune));
    added->uid = m_nextUId++;
    added->isEquipped = false;
    added->SetNew(true);
    added->Reset();
    return m_freeRunes.emplace_back(added);
}

void RuneBag::RemoveRune(Runes list) {
    const auto isRemoved = [&](const std::shared_ptr<RuneItem>& rune) {
        return rune && std::ranges::find(list, rune) != list.end();
    };
    std::erase_if(m_runes, isRemoved);
    for (RuneLoadout& loadout : m_loadouts)
        for (auto& [heroId, hero] : loadout)
            std::erase_if(hero.runes, [&](const EquippedRune& equipped) { return isRemoved(equipped.rune); });
    UpdateEquipped();
}

void RuneBag::Clear() {
    m_runes.clear();
    m_loadouts = {};
    UpdateEquipped();
}

static bool HasRunes(const RuneLoadout& loadout) {
    return std::ranges::any_of(loadout, [](const auto& hero) { return !hero.second.runes.empty(); });
}

void RuneBag::UpdateEquipped() {
    std::set<int64_t> inActiveLoadout, inAnyLoadout;
    for (const RuneLoadout& loadout : m_loadouts)
        for (const auto& [heroId, hero] : loadout)
            for (const EquippedRune& equipped : hero.runes) {
                inAnyLoadout.insert(equipped.uid);
                if (&loadout == &ActiveRunes()) inActiveLoadout.insert(equipped.uid);
            }
    if (!inActiveLoadout.empty()) {
        m_lastFilledLoadout = m_activeLoadout;
    } else if (!HasRunes(m_loadouts[size_t(m_lastFilledLoadout)])) {
        const auto filled = std::ranges::find_if(m_loadouts, HasRunes);
        if (filled != m_loadouts.end()) m_lastFilledLoadout = int(filled - m_loadouts.begin());
    }
    m_freeRunes.clear();
    for (const auto& rune : m_runes) {
        rune->isEquipped = inAnyLoadout.contains(rune->uid);
        if (!inActiveLoadout.contains(rune->uid)) m_freeRunes.push_back(rune);
    }
}

Runes RuneBag::UnequippedRunes() const {
    Runes list;
    std::ranges::copy_if(m_runes, std::back_inserter(list), [](const auto& rune) { return !rune->isEquipped; });
    return list;
}

bool RuneBag::HasMaxRunes() const { return CountRunes() >= BuildSettings::Instance().limitMaxInventory; }
bool RuneBag::HasMaxCapacity() const { return capacity >= BuildSettings::Instance().limitMaxInventory; }

void RuneBag::EquipRune(const std::shared_ptr<RuneItem>& rune, int heroId, int slotIndex) {
    if (!rune || slotIndex < 0 || slotIndex >= kSlots) return;
    UnequipRune(heroId, slotIndex);
    ActiveRunes()[heroId].runes.push_back({rune->uid, slotIndex, rune});
    UpdateEquipped();
}

void RuneBag::UnequipRune(int heroId, const RuneItem& rune) {
    if (const auto hero = ActiveRunes().find(heroId); hero != ActiveRunes().end())
        std::erase_if(hero->second.runes, [&](const auto& equipped) { return equipped.uid == rune.uid; });
    UpdateEquipped();
}

void RuneBag::UnequipRune(int heroId, int slotIndex) {
    if (const auto hero = ActiveRunes().find(heroId); hero != ActiveRunes().end())
        std::erase_if(hero->second.runes, [&](const auto& equipped) { return equipped.slotIndex == slotIndex; });
    UpdateEquipped();
}

void RuneBag::UnequipInAllLoadouts(const RuneItem& rune) {
    for (RuneLoadout& loadout : m_loadouts)
        for (auto& [heroId, hero] : loadout)
            std::erase_if(hero.runes, [&](const auto& equipped) { return equipped.uid == rune.uid; });
    UpdateEquipped();
}

const EquippedRunes& RuneBag::RunesOfHero(int heroId) const {
    static const EquippedRunes none;
    const auto hero = ActiveRunes().find(heroId);
    return hero == ActiveRunes().end() ? none : hero->second;
}

Runes RuneBag::GetHeroRunes(int heroId) const { return RunesOfHero(heroId).GetRunes(); }

std::shared_ptr<RuneItem> RuneBag::GetHeroRune(int heroId, int slotIndex) const {
    const auto& equipped = RunesOfHero(heroId).runes;
    const auto found = std::ranges::find(equipped, slotIndex, &EquippedRune::slotIndex);
    return found == equipped.end() ? nullptr : found->rune;
}

bool RuneBag::HasEquippedRune(int heroId, int slotIndex) const {
    const auto& equipped = RunesOfHero(heroId).runes;
    return std::ranges::find(equipped, slotIndex, &EquippedRune::slotIndex) != equipped.end();
}

static bool HasEquipped(const EquippedRunes& hero, const RuneItem& rune) {
    return std::ranges::find(hero.runes, rune.uid, &EquippedRune::uid) != hero.runes.end();
}
static bool IsEquippedIn(const RuneLoadout& loadout, const RuneItem& rune) {
    return std::ranges::any_of(loadout, [&](const auto& hero) { return HasEquipped(hero.second, rune); });
}

bool RuneBag::HasEquippedRune(int heroId, const RuneItem& rune) const { return HasEquipped(RunesOfHero(heroId), rune); }

std::vector<int> RuneBag::LoadoutsWith(const RuneItem& rune) const {
    std::vector<int> loadouts;
    for (int i = 0; i < kLoadouts; ++i)
        if (IsEquippedIn(m_loadouts[size_t(i)], rune)) loadouts.push_back(i);
    return loadouts;
}

int RuneBag::MaxRunesOfAnyHero(int star) const {
    int most = 0;
    for (const RuneLoadout& loadout : m_loadouts)
        for (const auto& [heroId, hero] : loadout) most = std::max(most, hero.CountRunes(star));
    return most;
}

Rows<RuneItemData> RuneBag::GetSetBonuses(const Runes& list) {
    std::vector<std::pair<int, int>> counts;  // (type, count), in order of first appearance
    for (const auto& rune : list) {
        const auto found = std::ranges::find(counts, rune->id, &std::pair<int, int>::first);
        if (found == counts.end()) counts.emplace_back(rune->id, 1);
        else ++found->second;
    }
    Rows<RuneItemData> bonus;
    for (const auto& [kind, count] : counts) {
        const auto row = Tables::runes[kind];
        if (row && row->setSize > 0) bonus.insert(bonus.end(), size_t(count / row->setSize), row);
    }
    return bonus;
}

bool RuneBag::IsInSetBonus(int heroId, const RuneItem& rune, int setSize) const {
    if (setSize < 1) return false;
    int place = -1, count = 0;
    for (const auto& equipped : GetHeroRunes(heroId)) {
        if (equipped->id != rune.id) continue;
        if (equipped->uid == rune.uid) place = count;
        ++count;
    }
    return place >= 0 && place < count - count % setSize;
}

Runes RuneBag::FindMergeable(const std::shared_ptr<RuneItem>& rune) const {
    if (!rune) return {};
    Runes list{rune};
    for (const auto& other : m_runes)
        if (other != rune && other->id == rune->id && other->star == rune->star && !other->isEquipped)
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

void RuneBag::ActivateLoadout(int index) {
    if (index < 0 || index >= kLoadouts) return;
    m_activeLoadout = index;
    UpdateEquipped();
    SaveSoon();
}

void RuneBag::UnlockLoadout(int index) {
    if (!IsLoadoutUnlocked(index)) m_unlockedLoadouts.push_back(index);
    SaveSoon();
}

int RuneBag::LastUnlockedLoadout() const {
    return m_unlockedLoadouts.empty() ? 0 : std::ranges::max(m_unlockedLoadouts);
}
