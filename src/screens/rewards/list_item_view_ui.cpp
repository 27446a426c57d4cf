#include "list_item_view_ui.h"

#include "player/rewards.h"
#include "ui/grid.h"

REGISTER_COMPONENT(ListItemViewUI)

// Merges equal items, unless taps on single items matter.
void ListItemViewUI::SetData(const std::vector<std::shared_ptr<BaseItem>>& all, ItemViewUI::OnClick onClick) {
    const auto items = onClick ? all : Rewards::MergeEqual(all);
    const auto cells = GetCells<ItemViewUI>(GetNode(), *itemViewPrefab, items.size());
    for (size_t i = 0; i < items.size(); ++i) cells[i]->SetData(items[i], onClick);
    Fit(int(items.size()));
}

void ListItemViewUI::Fit(int count) {
    const Grid* grid = Get<Grid>();
    const Rect* list = Get<Rect>();
    const Rect* cell = itemViewPrefab->Get<Rect>();
    if (!grid || !list || !cell || grid->fit != Stretch::NO || count < 1) return;
    const Vec3& scale = itemViewPrefab->LocalScale();
    const int columns = grid->columns > 0 ? std::min(grid->columns, count) : count;
    const auto scaleToFit = [](float room, int number, float size, float gap) {
        const float needed = float(number) * size + float(number - 1) * gap;
        return room > 0 ? std::min(room / needed, 1.f) : 1;
    };
    const float scaleX =
        scaleToFit(list->size.x, columns, grid->cell.x > 0 ? grid->cell.x : cell->size.x * scale.x, grid->spacing.x);
    const float scaleY = scaleToFit(list->size.y, (count + columns - 1) / columns,
                                    grid->cell.y > 0 ? grid->cell.y : cell->size.y * scale.y, grid->spacing.y);
    if (m_scale == 0) m_scale = GetNode().LocalScale().x;
    const float fitting = m_scale * std::min(scaleX, scaleY);
    GetNode().SetLocalScale({fitting, fitting, 1});
}
