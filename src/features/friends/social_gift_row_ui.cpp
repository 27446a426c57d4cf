#include "social_gift_row_ui.h"

REGISTER_COMPONENT(SocialGiftRowUI)

void SocialGiftRowUI::Refresh() {
    GetNode().SetActive(SocialGifts::IsOffered(action));
    const int limit = SocialGifts::Limit(action), done = std::min(SocialGifts::Count(action), limit);
    count->SetPlainText(std::to_string(done) + "/" + std::to_string(limit));
    bar->Set(limit > 0 ? float(done) / float(limit) : 1, true);
    gift->SetData(SocialGifts::NextGift(action));
    gift->GetNode().SetActive(done < limit);
    taken->SetActive(done == limit);
}
