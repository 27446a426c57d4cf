#include "cup_leaderboard_view.h"

#include "cup_service.h"
#include "player/profile.h"
#include "player/user_info.h"
#include "screens/popups.h"

REGISTER_COMPONENT(CupLeaderboardView)

void CupLeaderboardView::OnEnable() {
    list->Bind(this);
    Show();
    if (m_isFetched || CupService::Instance().Rules().version == 0) return;
    m_isFetched = true;
    empty->SetActive(false);
    loading->SetActive(true);
    CupService::Instance().FetchLeaderboard(CupLeaderboard::Kind(kind),
                                            WhileAlive(this, [this](std::optional<CupLeaderboard> board) {
                                                if (!board) Popups::NotifyError();
                                                m_isFetched = board.has_value();
                                                loading->SetActive(false);
                                                empty->SetActive(board && board->entries.empty());
                                                m_board = board.value_or(CupLeaderboard());
                                                Show();
                                            }));
}

void CupLeaderboardView::Reload() {
    m_board = {};
    m_isFetched = false;
    if (IsActive()) OnEnable();
}

// The player's entry for a leaderboard that does not list the player.
static CupEntry UnlistedEntry(int kind) {
    if (kind != CupLeaderboard::SEASON && kind != CupLeaderboard::GRAND_SEASON) return {};
    CupEntry entry = CupService::Instance().PlayerEntry();
    if (kind == CupLeaderboard::SEASON) return entry;
    const CupPlayer& player = CupService::Instance().Player();
    entry.name = Profile<UserInfo>().name;
    entry.country = player.country;
    entry.rank = player.rank;
    entry.score = player.grandScore;
    entry.wave = 0;  // the score is a sum of several battles
    return entry;
}

void CupLeaderboardView::Show() {
    const std::string& name = Profile<UserInfo>().name;
    const int index = m_board.FindPlayer(name);
    const CupEntry playerEntry = index >= 0 ? m_board.entries[size_t(index)] : UnlistedEntry(kind);
    const int64_t place = index >= 0 ? index + 1 : m_board.EstimatePosition(playerEntry.score);
    const bool isShown = playerEntry.score > 0 && !name.empty();
    playerRow->GetNode().SetActive(isShown);
    if (isShown) playerRow->Show(playerEntry, place);
    if (Rect* area = list->GetNode().Parent()->Get<Rect>()) area->margin.top = isShown ? rowHeight : 0;
    list->Reload(true);
}

void CupLeaderboardView::ShowCell(int index, Node& cell) {
    cell.Get<CupRowUI>()->Show(m_board.entries[size_t(index)], index + 1);
}
