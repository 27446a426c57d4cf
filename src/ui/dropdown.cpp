#include "dropdown.h"

#include "ui.h"

REGISTER_COMPONENT(Dropdown)

void Dropdown::OnUpdate() {
    const Touch* touch = Ui::Get().input.FirstTouch();
    if (!touch) return;
    for (const Node* touched = Ui::Get().FindNodeAt(touch->startPosition); touched; touched = touched->Parent())
        if (touched == &GetNode() || touched == &toggle->GetNode()) return;
    Close();
}
