#pragma once
#include "base/online/backup_client.h"
#include "base/saved_fields.h"

// The copies that this game's next copy may replace on the current server: this game contains them, or the player has
// decided against them. Any other copy has progress of another device. The list survives restarts, and starts anew with
// another server.
class KnownCopies {
public:
    KnownCopies();
    static void ForgetAll();  // of all servers

    std::string Tags() const;
    bool Contains(const SavedCopy& copy) const;
    // The copy that the server has, as far as this game knows.
    const std::string& StoredTag() const { return m_copies.front().tag; }
    const std::string& StoredContent() const { return m_copies.front().content; }

    // The content is a fingerprint of what a copy contains, or empty if this game does not have that.
    void AddSent(const std::string& tag, const std::string& content);  // the server may get it and not answer
    void SetStored(const std::string& tag, const std::string& content = "");

    void DescribeSaved(SavedFields& saved) { saved("copies", m_copies); }

private:
    struct Copy {
        std::string tag, content;
        void DescribeSaved(SavedFields& saved) { saved("tag", tag), saved("content", content); }
    };
    void Insert(size_t position, Copy copy);
    void Store();
    std::vector<Copy> m_copies;  // never empty; the stored one, then the latest
};
