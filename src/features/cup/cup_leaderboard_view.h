#pragma once
#include "cup_row_ui.h"
#include "ui/list_view.h"

// A leaderboard of the cup. It fetches the entries when first shown. The player's own row stands above the list.
class CupLeaderboardView : public Component, public ListSource {
public:
    int kind = 0;  // CupLeaderboard::Kind
    Ref<ListView> list;
    Ref<CupRowUI> playerRow;
    Ref<Node> empty;    // shown if there are no entries
    Ref<Node> loading;  // shown while waiting for the server
    float rowHeight = 84;
    FIELDS(Component, kind, list, playerRow, empty, loading, rowHeight)

    void Reload();

    int CellCount() override { return int(m_board.entries.size()); }
    float CellSize(int) override { return rowHeight; }
    void ShowCell(int index, Node& cell) override;

protected:
    void OnEnable() override;

private:
    void Show();
    CupLeaderboard m_board;
    bool m_isFetched = false;
};
