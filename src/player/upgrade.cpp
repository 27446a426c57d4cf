#include "upgrade.h"

void Upgrade::ApplyStored(const BaseItem* stored) {
    BaseItem::ApplyStored(stored);
    if (const auto* upgrade = dynamic_cast<const Upgrade*>(stored)) level = std::clamp(upgrade->level, 0, MAX_LEVEL);
}
