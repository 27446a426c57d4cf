#include "codex_entry.h"

void CodexEntry::DescribeSaved(SavedFields& saved) {
    BaseItem::DescribeSaved(saved);
    saved("u", unlocked);
    saved.WriteOnly("IsUnlock", IsUnlocked());
}

void CodexEntry::ApplyStored(const BaseItem* stored) {
    BaseItem::ApplyStored(stored);
    if (const auto* unit = dynamic_cast<const CodexEntry*>(stored)) unlocked = unit->unlocked;
}
