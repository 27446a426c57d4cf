#pragma once
#include "design/rows.h"

// A group of rows. Its index in the table is its number.
template<class T>
class GroupItemData : public DesignRow {
public:
    Rows<T> itemData;
};
