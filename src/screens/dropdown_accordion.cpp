#include "dropdown_accordion.h"

#include "ui/ui.h"

REGISTER_COMPONENT(DropdownAccordion)

void DropdownAccordion::OnClickExpandBottomMenu() {
    if (!bottomMenu) return;
    m_isFolded = !m_isFolded;
    if (expandButton) expandButton->SetLocalAngle(m_isFolded ? 180 : 0);
    Tweens& tweens = Ui::Get().tweens;
    tweens.Stop(GetNode(), TweenProperty::NUMBER);
    Tween& change = tweens.AnimateNumber(GetNode(), bottomMenu->spacing.x, m_isFolded ? foldedSpacing : unfoldedSpacing,
                                         duration, Bind<&DropdownAccordion::SetSpacing>(this));
    change.InRealTime();
    if (m_isFolded) change.Then<&DropdownAccordion::ShowExpanded>(this);
    else ShowExpanded();
}

void DropdownAccordion::ShowExpanded() {
    for (Node* button : expandedMenu)
        if (button) button->SetActive(!m_isFolded);
}
