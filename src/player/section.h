#pragma once
#include "record.h"

// A section of the player's profile, stored as one document under its key in LocalStorage. It stays in memory for the
// whole run. Features change it in place and then call SaveSoon.
class Section : public Record {
public:
    explicit Section(std::string sectionKey) : key(std::move(sectionKey)) {}
    const std::string key;
    static inline Engine::Event<> changed;  // any section was changed

    void SaveSoon() override;  // within 0.3 seconds
    void SaveNow();
    std::string StoredDocument() const;  // empty if there is none
    virtual void ClearData();            // deletes the stored document and its good copy
    // Called on a section from a cloud backup before it replaces the local one, to take over what must not be lost.
    virtual void MergeReplaced(const Section& /*replaced*/) {}

    // Calls InitData and applies the stored document. If that is unreadable or missing, restores the last good copy,
    // and keeps the unreadable document for analysis.
    void Load(std::unique_ptr<Section> (*make)());
    // Keeps an unreadable document for analysis: the newest one under this key, up to four older ones under numbers.
    static void KeepUnreadable(const std::string& key, const std::string& document);
    static inline bool wasRepaired = false;  // a good copy was restored, and the player has not been told yet
    static constexpr std::string_view kGoodCopyPrefix = "good/";

private:
    bool ReadDocument(const std::string& document, std::unique_ptr<Section> (*make)());

protected:
    Section(const Section&) = default;
    Section& operator=(const Section&) { return *this; }  // keeps its key
};
