#include "fold.h"

#include "ui.h"

REGISTER_COMPONENT(Fold)

void Fold::OnUpdate() {
    const Touch* touch = Ui::Get().input.First();
    if (!touch) return;
    for (const Node* touched = Ui::Get().At(touch->start); touched; touched = touched->Parent())
        if (touched == &GetNode() || touched == &opener->GetNode()) return;
    Close();
}
