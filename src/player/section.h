#pragma once
#include "record.h"

// A section of the profile: one document in the settings store, under its key. It stays in memory for the whole run;
// features change it in place and call SaveSoon.
class Section : public Record {
public:
    explicit Section(std::string sectionKey) : key(std::move(sectionKey)) {}
    const std::string key;
    static inline Engine::Event<> changed;  // something in any of them

    void SaveSoon() override;            // written within 0.3 seconds
    void SaveNow();                      // at once
    std::string StoredDocument() const;  // the stored document; empty when there is none
    // What it keeps, as part of a copy from the server, of the one whose place it takes.
    virtual void MergeReplaced(const Section& /*replaced*/) {}

    // InitData, then what is stored. Of a document that cannot be read, or has vanished, the last good copy comes back;
    // the broken one is kept, too.
    void Load(std::unique_ptr<Section> (*make)());
    static inline bool wasRepaired = false;  // the player has not been told yet
    static constexpr std::string_view kGoodCopyPrefix = "good/";

private:
    bool ReadDocument(const std::string& document, std::unique_ptr<Section> (*make)());

protected:
    Section(const Section&) = default;
    Section& operator=(const Section&) { return *this; }  // keeps its key
};
