#pragma once
#include "cup_row_ui.h"
#include "ui/list_view.h"

// One board of the cup. It is fetched when it is first looked at, and says above the list where the player himself is.
class CupBoardView : public Component, public ListSource {
public:
    int kind = 0;  // CupBoard::Kind
    Ref<ListView> list;
    Ref<CupRowUI> own;
    Ref<Node> empty;    // says that nobody is there yet
    Ref<Node> waiting;  // for the server
    float ownHeight = 84;
    FIELDS(Component, kind, list, own, empty, waiting, ownHeight)

    void Renew();

    int CellCount() override { return int(m_board.entries.size()); }
    float CellSize(int) override { return ownHeight; }
    void ShowCell(int index, Node& cell) override;

protected:
    void OnEnable() override;

private:
    void Show();
    CupBoard m_board;
    bool m_isFetched = false;
};
