#include "rising_words.h"

#include "design/texts/phrases.h"

REGISTER_COMPONENT(RisingWords)
REGISTER_COMPONENT(RisingLine)

static Ref<RisingWords> s_instance;

RisingWords& RisingWords::Instance() {
    if (!s_instance) s_instance = Instantiate(*World::Get().templates.Get("HudText"), nullptr).Get<RisingWords>();
    return *s_instance;
}

void RisingWords::ShowGiftText(const std::vector<std::string>& lines, Vec2 position, float endValue, float time) {
    if (position == Vec2()) position = Ui::Get().Pixels() * 0.5f;
    const auto& items = GetNode().Children();
    for (size_t i = 0; i < lines.size(); ++i) {
        if (lines[i].empty()) continue;
        const auto idle = std::ranges::find_if(
            items, [&](const Node* item) { return item != hudTextTemplate && !item->IsActiveSelf(); });
        Node& item = idle != items.end() ? **idle : Instantiate(*hudTextTemplate, &GetNode());
        item.Get<RisingLine>()->SetData(lines[i], position, heightText * float(lines.size() - i) + endValue, time,
                                        timeShowDelay * float(i));
    }
}

void RisingWords::ShowGiftText(const std::string& line, Vec2 position, float endValue, float time) {
    ShowGiftText(std::vector{line}, position, endValue, time);
}

void RisingWords::ShowGiftText(const BaseItem& item) { ShowGiftText(std::vector{item}); }

void RisingWords::ShowGiftText(const std::vector<BaseItem>& items) {
    std::vector<std::string> names;
    for (const BaseItem& item : items) names.push_back(Phrases::GetItemName(item, true));
    ShowGiftText(names);
}

void RisingLine::SetData(const std::string& text, Vec2 position, float endValue, float time, float delay) {
    Node& node = GetNode();
    node.SetActive(true);
    Layout::PlaceAt(node, position);
    lbText->Write(text);
    Tweens& tweens = Ui::Get().tweens;
    tweens.Stop(node);
    const Vec2 start = node.LocalPosition();
    node.Get<Rect>()->alpha = delay > 0 ? 0 : 1;
    tweens.Fade(node, 1, 0.01f).After(delay).InRealTime();
    tweens.Move(node, {start.x, start.y + endValue}, time).With(Easing::OUT_CUBIC).After(delay).InRealTime();
    tweens.Fade(node, 0, time / 2 + 0.1f)
        .With(Easing::OUT_SINE)
        .After(delay + time / 2)
        .InRealTime()
        .Then<&RisingLine::GoBack>(this);
}
