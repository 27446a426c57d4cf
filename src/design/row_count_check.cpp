#include "row_count_check.h"

RowCountCheck::RowCountCheck(const Counted& model, const std::vector<Counted>& others)
    : ContentCheck("rows of " + model.file, [=](Faults& faults) {
          const DesignTables tables = DesignTables::LoadIgnoringFaults();
          const size_t expected = model.count(tables);
          for (const Counted& other : others) {
              const size_t found = other.count(tables);
              if (expected == 0 || found == 0 || found == expected)
                  continue;  // another check reports unreadable tables
              faults.Add(Ui::Get().painter.folder + "/tables/" + other.file + ".csv:1",
                         "expected " + std::to_string(expected) + " rows as in " + model.file + ".csv, found " +
                             std::to_string(found));
          }
      }) {}
