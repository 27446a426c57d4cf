#include "upgrade.h"

void Upgrade::InsertData(const BaseItem* stored) {
    BaseItem::InsertData(stored);
    if (const auto* upgrade = dynamic_cast<const Upgrade*>(stored)) level = std::clamp(upgrade->level, 0, MAX_LEVEL);
}
