#pragma once
#include "player/section.h"

// The comments that the player has liked, and when the player may write again.
class CommentLikeData : public Section {
public:
    static constexpr int COOLDOWN_SECONDS = 300;
    CommentLikeData() : Section("comment_like_data") {}
    void DescribeSaved(SavedFields& saved) override { saved("l", m_liked), saved("t", m_cooldownEnd); }
    void InitData() override { m_liked.clear(), m_cooldownEnd = 0; }

    bool IsLiked(const std::string& id) const { return m_liked.contains(id); }
    void SetLiked(const std::string& id, bool isLiked);
    bool CanComment() const;
    void StartCooldown();

private:
    std::map<std::string, std::string> m_liked;  // comment ids; key and value are the same
    int64_t m_cooldownEnd = 0;
};
