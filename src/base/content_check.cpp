#include "content_check.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <map>
#include <mutex>

static std::map<std::string, std::function<void(ContentCheck::Faults&)>>& Checks() {
    static std::map<std::string, std::function<void(ContentCheck::Faults&)>> all;
    return all;
}

ContentCheck::ContentCheck(std::string name, std::function<void(Faults&)> check) {
    Checks()[std::move(name)] = std::move(check);
}

void ContentCheck::Faults::Add(const Node& object, const std::string& what) {
    const Node* root = &object;
    // All templates have the same parent.
    while (root->Parent() && root->Parent()->Parent()) root = root->Parent();
    Add(FindTemplateLocation(root->name), object.name + ": " + what);
}

int ContentCheck::RunAll(const std::set<std::string>& skipped) {
    static std::set<std::string> lines;  // a set, since many objects are checked twice
    static std::mutex mutex;             // pictures are drawn on several threads, which may log errors
    lines.clear();
    const auto log = std::exchange(onError, [](const std::string& line) {
        const std::lock_guard lock(mutex);
        lines.insert(line);
    });
    Faults faults;
    CheckXmlFiles(faults);
    const bool isReadable = faults.Lines().empty();  // other checks would report everything in a broken file as missing
    if (isReadable)
        for (const auto& [name, check] : Checks()) {
            try {
                if (!skipped.contains(name)) check(faults);
            } catch (const std::exception& error) {
                const std::string message = error.what();  // usually starts with file and line
                faults.Add(message.starts_with(Ui::Get().painter.folder) ? message : name + ": " + message);
            }
        }
    onError = log;
    if (!isReadable) lines.clear();
    lines.insert(faults.Lines().begin(), faults.Lines().end());
    for (const std::string& note : faults.Notes()) std::cout << note << "\n";
    for (const std::string& line : lines) std::cout << line << "\n";
    return int(lines.size());
}

std::vector<std::string> ContentCheck::ListFiles(const std::string& folder, const std::string& ending) {
    std::vector<std::string> files;
    std::error_code none;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder, none))
        if (entry.path().extension() == ending) files.push_back(entry.path().string());
    std::ranges::sort(files);
    return files;
}

std::string ContentCheck::FindTemplateLocation(const std::string& name) {
    const std::string text = "name=\"" + name + "\"";
    for (const std::string& file : ListFiles(Ui::Get().painter.folder + "/templates", ".xml"))
        if (const std::string place = FindLocation(file, text); place != file) return place;
    return name;
}

std::string ContentCheck::FindLocation(const std::string& file, const std::string& text) {
    std::ifstream stream(file);
    int number = 1;
    for (std::string line; std::getline(stream, line); ++number)
        if (line.find(text) != line.npos) return file + ":" + std::to_string(number);
    return file;
}
