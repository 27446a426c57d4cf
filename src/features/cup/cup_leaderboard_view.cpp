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
    empty->SetActive(false), loading->SetActive(true);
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
    m_board = {}, m_isFetched = false;
    if (IsActive()) OnEnable();
}

void CupLeaderboardView::Show() {
    const std::string& name = Profile<UserInfo>().name;
    const int at = m_board.FindPlayer(name);
    CupEntry mine;
    int64_t place = at + 1;
    if (at >= 0) mine = m_board.entries[size_t(at)];
    else {  // behind the first hundred
        const CupPlayer& player = CupService::Instance().Player();
        if (kind == CupLeaderboard::SEASON || kind == CupLeaderboard::GRAND_SEASON)
            mine = CupService::Instance().PlayerEntry();
        if (kind == CupLeaderboard::GRAND_SEASON) {  // no single battle, so no wave
            mine.name = name, mine.country = player.country;
            mine.rank = player.rank, mine.score = player.grandScore, mine.wave = 0;
        }
        place = m_board.EstimatePosition(mine.score);
    }
    const bool isSeen = mine.score > 0 && !name.empty();
    playerRow->GetNode().SetActive(isSeen);
    if (isSeen) playerRow->Show(mine, place);
    if (Rect* area = list->GetNode().Parent()->Get<Rect>()) area->margin.top = isSeen ? rowHeight : 0;
    list->Reload(true);
}

void CupLeaderboardView::ShowCell(int index, Node& cell) {
    cell.Get<CupRowUI>()->Show(m_board.entries[size_t(index)], index + 1);
}
