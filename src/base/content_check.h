#pragma once
#include "engine/engine.h"

#include <functional>
#include <set>
#include <string>
#include <vector>

// A check of one part of the content, run by `valdric --check`. Each subsystem registers its checks in its own folder:
//
//     static const ContentCheck waves("waves", [](ContentCheck::Faults& faults) {
//         if (...) faults.Add("content/tables/.../0.csv:12", "no enemy 77");
//     });
//
// Checks run without a window. Templates, texts and pictures are loaded. Design tables are empty: use
// table.RowsIn(DesignTables::LoadIgnoringFaults()).
class ContentCheck {
public:
    class Faults {
    public:
        void Add(const std::string& place, const std::string& what) { m_lines.push_back(place + ": " + what); }
        void Add(const Node& object, const std::string& what);  // at the object's template
        void Add(std::string line) { m_lines.push_back(std::move(line)); }
        void AddNote(std::string line) { m_notes.push_back(std::move(line)); }  // printed, but not counted as a fault
        const std::vector<std::string>& Lines() const { return m_lines; }
        const std::vector<std::string>& Notes() const { return m_notes; }

    private:
        std::vector<std::string> m_lines, m_notes;
    };
    ContentCheck(std::string name, std::function<void(Faults&)> check);
    // Prints all faults and logged errors, and returns their number.
    static int RunAll(const std::set<std::string>& skipped = {});

    static std::vector<std::string> ListFiles(const std::string& folder, const std::string& ending);  // recursive
    // Returns file:line where the text first occurs, or only the file.
    static std::string FindLocation(const std::string& file, const std::string& text);
    static std::string FindTemplateLocation(const std::string& name);

private:
    static void CheckXmlFiles(Faults& faults);
};
