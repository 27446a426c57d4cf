#include "rising_text.h"

#include "design/texts/phrases.h"

REGISTER_COMPONENT(RisingText)
REGISTER_COMPONENT(RisingTextLine)

static Ref<RisingText> s_instance;

RisingText& RisingText::Instance() {
    if (!s_instance) s_instance = Instantiate(*World::Get().templates.Get("HudText"), nullptr).Get<RisingText>();
    return *s_instance;
}

void RisingText::ShowGiftText(const std::vector<std::string>& lines, Vec2 position, float riseHeight, float time) {
    if (position == Vec2()) position = Ui::Get().Pixels() * 0.5f;
    const auto& children = GetNode().Children();
    for (size_t i = 0; i < lines.size(); ++i) {
        if (lines[i].empty()) continue;
        const auto idle = std::ranges::find_if(
            children, [&](const Node* child) { return child != lineTemplate && !child->IsActiveSelf(); });
        Node& child = idle != children.end() ? **idle : Instantiate(*lineTemplate, &GetNode());
        child.Get<RisingTextLine>()->SetData(lines[i], position, lineSpacing * float(lines.size() - i) + riseHeight,
                                             time, lineDelay * float(i));
    }
}

void RisingText::ShowGiftText(const std::string& line, Vec2 position, float riseHeight, float time) {
    ShowGiftText(std::vector{line}, position, riseHeight - lineSpacing, time);  // no other line needs room
}

void RisingText::ShowGiftText(const BaseItem& item) { ShowGiftText(Phrases::GetItemName(item, true)); }

void RisingText::ShowGiftText(const std::vector<BaseItem>& items) {
    std::vector<std::string> names;
    for (const BaseItem& item : items) names.push_back(Phrases::GetItemName(item, true));
    ShowGiftText(names);
}

void RisingTextLine::SetData(const std::string& text, Vec2 position, float riseHeight, float time, float delay) {
    Node& node = GetNode();
    node.SetActive(true);
    Layout::MoveToPixel(node, position);
    lbText->SetText(text);
    Tweens& tweens = Ui::Get().tweens;
    tweens.Stop(node);
    const Vec2 start = node.LocalPosition();
    node.Get<Rect>()->alpha = delay > 0 ? 0 : 1;
    tweens.Fade(node, 1, 0.01f).After(delay).InRealTime();
    tweens.Move(node, {start.x, start.y + riseHeight}, time).WithEasing(Easing::OUT_CUBIC).After(delay).InRealTime();
    tweens.Fade(node, 0, time / 2 + 0.1f)
        .WithEasing(Easing::OUT_SINE)
        .After(delay + time / 2)
        .InRealTime()
        .Then<&RisingTextLine::ReturnToPool>(this);
}
