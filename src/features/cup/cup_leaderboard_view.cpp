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
    const int index = m_board.FindPlayer(name);
    CupEntry playerEntry;
    int64_t place = index + 1;
    if (index >= 0) playerEntry = m_board.entries[size_t(index)];
    else {  // not listed
        const CupPlayer& player = CupService::Instance().Player();
        if (kind == CupLeaderboard::SEASON || kind == CupLeaderboard::GRAND_SEASON)
            playerEntry = CupService::Instance().PlayerEntry();
        if (kind == CupLeaderboard::GRAND_SEASON) {  // the score is a sum of several battles, so there is no wave
            playerEntry.name = name, playerEntry.country = player.country;
            playerEntry.rank = player.rank, playerEntry.score = player.grandScore, playerEntry.wave = 0;
        }
        place = m_board.EstimatePosition(playerEntry.score);
    }
    const bool isShown = playerEntry.score > 0 && !name.empty();
    playerRow->GetNode().SetActive(isShown);
    if (isShown) playerRow->Show(playerEntry, place);
    if (Rect* area = list->GetNode().Parent()->Get<Rect>()) area->margin.top = isShown ? rowHeight : 0;
    list->Reload(true);
}

void CupLeaderboardView::ShowCell(int index, Node& cell) {
    cell.Get<CupRowUI>()->Show(m_board.entries[size_t(index)], index + 1);
}
