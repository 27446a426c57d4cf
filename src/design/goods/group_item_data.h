#pragma once
#include "design/rows.h"

// A group of rows. The group's number is its index in the table.
template<class T>
class GroupItemData : public DesignRow {
public:
    Rows<T> itemData;
};
