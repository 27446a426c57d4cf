#pragma once
#include "design/goods/base_item_data.h"

class LanguageData : public BaseItemData {
public:
    std::string code, language;  // "ja", and its own name
    void ParseData(const Row& row) override;
};
