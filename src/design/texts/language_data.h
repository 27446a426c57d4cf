#pragma once
#include "design/goods/base_item_data.h"

class LanguageData : public BaseItemData {
public:
    std::string code, language;  // the code, such as "ja", and the name in the language itself
    void ParseData(const Row& row) override;
};
