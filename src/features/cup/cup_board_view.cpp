#include "cup_board_view.h"

#include "cup_service.h"
#include "player/profile.h"
#include "player/user_info.h"
#include "screens/popups.h"

REGISTER_COMPONENT(CupBoardView)

void CupBoardView::OnEnable() {
    list->Bind(this);
    Show();
    if (m_isFetched || CupService::Instance().Rules().version == 0) return;
    m_isFetched = true;
    empty->SetActive(false), waiting->SetActive(true);
    CupService::Instance().FetchBoard(CupBoard::Kind(kind), WhileAlive(this, [this](std::optional<CupBoard> board) {
                                          if (!board) Popups::TellError();
                                          m_isFetched = board.has_value();
                                          waiting->SetActive(false);
                                          empty->SetActive(board && board->entries.empty());
                                          m_board = board.value_or(CupBoard());
                                          Show();
                                      }));
}

void CupBoardView::Renew() {
    m_board = {}, m_isFetched = false;
    if (IsActive()) OnEnable();
}

void CupBoardView::Show() {
    const std::string& name = Profile<UserInfo>().name;
    const int at = m_board.FindPlayer(name);
    CupEntry mine;
    int64_t place = at + 1;
    if (at >= 0) mine = m_board.entries[size_t(at)];
    else {  // behind the first hundred
        const CupPlayer& player = CupService::Instance().Player();
        if (kind == CupBoard::SEASON || kind == CupBoard::GRAND_SEASON) mine = CupService::Instance().SeasonEntry();
        if (kind == CupBoard::GRAND_SEASON) {  // no single battle, so no wave
            mine.name = name, mine.country = player.country;
            mine.rank = player.rank, mine.score = player.grandScore, mine.wave = 0;
        }
        place = m_board.Estimate(mine.score);
    }
    const bool isSeen = mine.score > 0 && !name.empty();
    own->GetNode().SetActive(isSeen);
    if (isSeen) own->Show(mine, place);
    if (Rect* area = list->GetNode().Parent()->Get<Rect>()) area->margin.top = isSeen ? ownHeight : 0;
    list->Reload(true);
}

void CupBoardView::ShowCell(int index, Node& cell) {
    cell.Get<CupRowUI>()->Show(m_board.entries[size_t(index)], index + 1);
}
