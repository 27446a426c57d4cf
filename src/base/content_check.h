#pragma once
#include "engine/engine.h"

#include <functional>
#include <string>
#include <vector>

// A look at part of the content by `valdric --check`. Each subsystem registers its own, in its own folder:
//
//     static const ContentCheck waves("waves", [](ContentCheck::Faults& faults) {
//         if (...) faults.Add("content/tables/.../0.csv:12", "no enemy 77");
//     });
//
// It runs in a program without a window, where templates, texts and pictures can be used. Tables are empty there,
// except as table.In(DesignTables::LoadIgnoringFaults()).
class ContentCheck {
public:
    class Faults {
    public:
        void Add(const std::string& place, const std::string& what) { m_lines.push_back(place + ": " + what); }
        void Add(const Node& object, const std::string& what);  // where its template stands
        void Add(std::string line) { m_lines.push_back(std::move(line)); }
        void AddNote(std::string line) { m_notes.push_back(std::move(line)); }  // is told, but the content is right
        const std::vector<std::string>& Lines() const { return m_lines; }
        const std::vector<std::string>& Notes() const { return m_notes; }

    private:
        std::vector<std::string> m_lines, m_notes;
    };
    ContentCheck(std::string name, std::function<void(Faults&)> check);
    static int RunAll();  // says every fault, and all that is logged meanwhile; how many there are

    static std::vector<std::string> ListFiles(const std::string& folder, const std::string& ending);  // in it and below
    static std::string FindLocation(const std::string& file,
                                    const std::string& text);  // file:line of their first mention
    static std::string FindTemplateLocation(const std::string& name);

private:
    static void CheckXmlFiles(Faults& faults);
};
