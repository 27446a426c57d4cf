#pragma once
#include "cup_row_ui.h"
#include "ui/list_view.h"

// One board of the cup. It is fetched when it is first looked at, and says above the list where the player himself is.
class CupLeaderboardView : public Component, public ListSource {
public:
    int kind = 0;  // CupLeaderboard::Kind
    Ref<ListView> list;
    Ref<CupRowUI> playerRow;
    Ref<Node> empty;    // says that nobody is there yet
    Ref<Node> loading;  // for the server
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
