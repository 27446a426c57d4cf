#include "language_data.h"

#include "design/table.h"

void LanguageData::ParseData(const Row& row) {
    BaseItemData::ParseData(row);
    row.Read("code", code);
    row.Read("language", language);
}
