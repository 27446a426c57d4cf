#pragma once
#include "ui/texts.h"

class BaseItem;

// Texts that are put together from several.
class LocalizeUtils {
public:
    static std::string GetText(const std::string& key, const std::vector<TextValue>& values = {});
    static std::string GetItemName(const BaseItem& item, bool isShowQuantity = false);  // "Gems x50"
};
