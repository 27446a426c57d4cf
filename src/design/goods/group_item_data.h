#pragma once
#include "design/rows.h"

// Rows that belong together; a group's position is its number.
template<class T>
class GroupItemData : public DesignRow {
public:
    Rows<T> itemData;
};
