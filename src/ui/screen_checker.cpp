#include "screen_checker.h"

#include "button.h"
#include "image.h"
#include "scroll_view.h"
#include "text.h"
#include "ui.h"

#include <algorithm>

namespace {

// In canvas units. On a 6 inch phone, one unit is about 0.1 mm.
constexpr float kMinLetterSize = 16;    // smaller text is not readable
constexpr float kMinButtonSize = 40;    // smaller buttons are hard to see, even though touches beside them count
constexpr float kOverlapTolerance = 5;  // allowed overlap, because pictures have soft edges
constexpr float kMinPanelArea = 4e4f;   // square units; larger pictures count as panels
constexpr float kMinAlpha = 0.2f;       // more transparent objects are fading in or out

struct Box {  // in canvas units from the upper left of the screen; y points down
    Vec2 low, high;
    bool IsEmpty() const { return high.x <= low.x || high.y <= low.y; }
    Box Intersection(const Box& by) const {
        return {{std::max(low.x, by.low.x), std::max(low.y, by.low.y)},
                {std::min(high.x, by.high.x), std::min(high.y, by.high.y)}};
    }
    Box Shrunk(float by) const { return {low + Vec2{by, by}, high - Vec2{by, by}}; }
    Vec2 Size() const { return high - low; }
    bool Overlaps(const Box& other) const { return !Intersection(other).Shrunk(kOverlapTolerance / 2).IsEmpty(); }
    bool Contains(const Box& b) const {
        return low.x <= b.low.x && low.y <= b.low.y && high.x >= b.high.x && high.y >= b.high.y;
    }
    bool ContainsPoint(Vec2 at) const { return at.x >= low.x && at.y >= low.y && at.x < high.x && at.y < high.y; }
};

// A visible object. Parts are stored in drawing order.
struct Part {
    Node* node;
    Box box, visibleArea;  // its rectangle, and the area that the scroll views around it leave visible
    bool scrollsX = false, scrollsY = false;  // the player can scroll to the hidden rest
    Text* text = nullptr;
    Box textBox{};
    float letterSize = 0;
    Touchable* touchable = nullptr;  // null for scroll views
    bool blocksTouches = false;
    Box picture{};                 // the opaque area: text below it is not readable
    bool isPanel = false;          // a large picture: what it covers completely is hidden on purpose
    bool isInScrolledMap = false;  // inside a scroll view as large as the screen
    size_t endIndex = 0;           // index after its last descendant
    size_t parentIndex = 0;
};

// A single run of ScreenChecker.
class ScreenCheck {
public:
    explicit ScreenCheck(std::vector<ScreenChecker::Flaw>& flaws) : m_flaws(flaws) {}
    void CollectParts();
    void CheckParts();

private:
    static Box BoxOf(const LayoutFrame& frame, Vec2 low, Vec2 high);
    static float LetterSizeOf(Text& text, Vec2 room);
    static Box TextBoxOf(Text& text, float letterSize, const LayoutFrame& frame);
    void Add(Node& node, LayoutFrame frame, bool isRoot, size_t parentIndex);
    static bool IsScreenFull(const Part& part);
    // False if one part is an ancestor of the other, or if only one of them is on a scrolled map, which moves below the
    // screen's buttons.
    bool MustNotOverlap(size_t a, size_t b) const {
        return (a >= m_parts[b].endIndex || b >= m_parts[a].endIndex) &&
               m_parts[a].isInScrolledMap == m_parts[b].isInScrolledMap;
    }
    bool IsHidden(size_t index, const Box& box) const;
    static bool IsCut(const Part& part, const Box& box);
    bool HasOwnBackground(const Part& part, size_t before) const;
    void CheckText(size_t index);
    void CheckButton(size_t index);
    void Report(const Part& part, const std::string& what) { m_flaws.push_back({PathOf(*part.node), what}); }
    static std::string PathOf(const Node& node);
    std::vector<Part> m_parts;
    size_t m_firstChecked = 0;  // parts before it are behind a full-screen picture
    std::vector<ScreenChecker::Flaw>& m_flaws;
};

std::string ScreenCheck::PathOf(const Node& node) {
    const Node* parent = node.Parent();
    return parent && parent != &World::Get().Root() ? PathOf(*parent) + "/" + node.name : node.name;
}

Box ScreenCheck::BoxOf(const LayoutFrame& frame, Vec2 low, Vec2 high) {
    const float unit = 1 / frame.scale;
    Box box{{1e9f, 1e9f}, {-1e9f, -1e9f}};
    for (const Vec2 corner : {low, high, Vec2{low.x, high.y}, Vec2{high.x, low.y}}) {
        const Vec2 at = frame.ToScreen(corner) * unit;
        box.low = {std::min(box.low.x, at.x), std::min(box.low.y, at.y)};
        box.high = {std::max(box.high.x, at.x), std::max(box.high.y, at.y)};
    }
    return box;
}

// Text that is too long is drawn smaller. Finds the actual size: the one whose layout is as large as the drawn text.
float ScreenCheck::LetterSizeOf(Text& text, Vec2 room) {
    static const TextStyle kPlain;
    const TextStyle* named = text.font;
    const TextStyle& style = named ? *named : kPlain;
    const float scale = Ui::Get().Scale(), wantedSize = std::round((text.size > 0 ? text.size : style.size) * scale);
    const Vec2 actualSize = text.TextSize() * scale;
    TextLayout layout;
    TextLayout::Options options;
    options.style = &style, options.wrap = text.wrap;
    if (text.wrap && text.fit != Stretch::X && text.fit != Stretch::BOTH) options.room.x = room.x * scale;
    for (options.size = wantedSize; options.size > wantedSize / 2; --options.size) {
        const float lineHeight = std::round(options.size * style.lineHeight);
        if (std::abs(std::remainder(actualSize.y, lineHeight)) > 0.1f) continue;
        layout.Arrange(text.ShownText(), options);
        if ((layout.Size() - actualSize).Length() < 1) break;
    }
    return options.size / scale;
}

// Contains only the letters, without the free space above and below them.
Box ScreenCheck::TextBoxOf(Text& text, float letterSize, const LayoutFrame& frame) {
    const Vec2 room = frame.Size(), size = text.TextSize();
    Vec2 low{frame.low.x + (room.x - size.x) * text.align.x, frame.low.y + (room.y - size.y) * text.align.y};
    const Vec2 high{low.x + size.x, low.y + size.y - letterSize * 0.25f};
    low.y += letterSize * 0.15f;
    return BoxOf(frame, low, high);
}

void ScreenCheck::CollectParts() {
    std::vector<Canvas*> canvases;
    World::Get().Root().GetAll(canvases);
    std::ranges::stable_sort(canvases, {}, &Canvas::order);
    Painter& painter = Ui::Get().painter;
    painter.PushClip({}, {});  // draw nothing, only compute the layout
    for (const Canvas* canvas : canvases)
        if (canvas->IsActive()) Add(canvas->GetNode(), Layout::FrameOf(canvas->GetNode()), true, 0);
    painter.PopClip();
}

bool ScreenCheck::IsScreenFull(const Part& part) {
    const Vec2 screen = Ui::Get().Size(), shown = part.box.Intersection(part.visibleArea).Size();
    return shown.x * shown.y > screen.x * screen.y * 0.8f;
}

void ScreenCheck::Add(Node& node, LayoutFrame frame, bool isRoot, size_t parentIndex) {
    if (!isRoot && node.Get<Canvas>()) return;
    if (!isRoot) Widget::ForEach(node, [&](Widget& widget) { widget.AdjustFrame(frame); });
    if (frame.alpha < kMinAlpha) return;

    const float unit = 1 / frame.scale;
    Part part{&node, BoxOf(frame, frame.low, frame.high), {frame.clipFrom * unit, frame.clipTo * unit}};
    part.parentIndex = parentIndex;
    if (!isRoot) {
        const Part& parent = m_parts[parentIndex];
        const ScrollView* list = parent.node->Get<ScrollView>();
        part.scrollsX = parent.scrollsX || (list && list->horizontal);
        part.scrollsY = parent.scrollsY || (list && list->vertical);
        part.isInScrolledMap = parent.isInScrolledMap || (list && IsScreenFull(parent));
    }
    Widget::ForEach(node, [&](Widget& widget) {
        if (Text* text = widget.As<Text>()) {
            text->Draw(frame);  // computes the text layout
            part.text = text->ShownText().empty() ? nullptr : text;
            const float letterSize = LetterSizeOf(*text, frame.Size());
            if (part.text) part.textBox = TextBoxOf(*text, letterSize, frame);
            part.letterSize = letterSize * frame.up.Length() * unit;
        }
        if (const Image* image = widget.As<Image>(); image && image->color.a > 128 && !image->sprite.empty()) {
            const Vec2 edge = part.box.Size() * (image->slice == Borders() ? 0.2f : 0);  // pictures have empty corners
            part.picture = {part.box.low + edge, part.box.high - edge};
            part.isPanel = image->slice != Borders() && part.box.Size().x * part.box.Size().y > kMinPanelArea;
        }
        if (widget.BlocksTouches()) part.blocksTouches = true;
        if (Touchable* touchable = widget.As<Touchable>(); touchable && !touchable->As<ScrollView>())
            part.touchable = touchable;
    });
    const size_t index = m_parts.size();
    m_parts.push_back(part);
    // A picture that covers nearly the whole screen and blocks touches hides everything before it from the player.
    if (part.blocksTouches && !part.touchable && IsScreenFull(part)) m_firstChecked = index;
    Widget::ForEach(node, [&](Widget& widget) { widget.AdjustChildFrame(frame); });
    Layout::EachChild(node, frame, false, [&](Node& child, const LayoutFrame& childFrame) {
        Add(child, childFrame, false, index);
        return true;
    });
    m_parts[index].endIndex = m_parts.size();
}

void ScreenCheck::CheckParts() {
    for (size_t i = m_firstChecked; i < m_parts.size(); ++i) {
        if (m_parts[i].text && !IsHidden(i, m_parts[i].textBox)) CheckText(i);
        if (m_parts[i].touchable && !IsHidden(i, m_parts[i].box)) CheckButton(i);
    }
}

bool ScreenCheck::IsHidden(size_t index, const Box& box) const {
    const Box visibleBox = box.Intersection(m_parts[index].visibleArea);
    return std::any_of(m_parts.begin() + ptrdiff_t(m_parts[index].endIndex), m_parts.end(), [&](const Part& other) {
        return other.isPanel && other.picture.Intersection(other.visibleArea).Contains(visibleBox);
    });
}

// Whether a part of the box is outside of the visible area or below a notch, and cannot be scrolled into view.
bool ScreenCheck::IsCut(const Part& part, const Box& box) {
    const Borders& safe = Ui::Get().SafeMargins();
    const Box visible =
        part.visibleArea.Intersection({{safe.left, safe.top}, Ui::Get().Size() - Vec2{safe.right, safe.bottom}});
    const Box inner = box.Shrunk(kOverlapTolerance);
    return (!part.scrollsX && (inner.low.x < visible.low.x || inner.high.x > visible.high.x)) ||
           (!part.scrollsY && (inner.low.y < visible.low.y || inner.high.y > visible.high.y));
}

// Whether the text has a background of its own, drawn after the part `before`. Such a text may extend over that part.
bool ScreenCheck::HasOwnBackground(const Part& part, size_t before) const {
    for (size_t i = part.parentIndex; i > before; i = m_parts[i].parentIndex)
        if (m_parts[i].picture.Shrunk(-kOverlapTolerance).Contains(part.textBox)) return true;
    return false;
}

void ScreenCheck::CheckText(size_t index) {
    const Part& part = m_parts[index];
    const std::string words = "\"" + part.text->ShownText() + "\"";
    if (part.letterSize < kMinLetterSize)
        Report(part, "letters of " + std::to_string(int(part.letterSize)) + ": " + words);
    const Vec2 excess = part.textBox.Size() - part.box.Size();
    if (part.text->fit == Stretch::NO &&
        (excess.x > kOverlapTolerance || (part.text->wrap && excess.y > kOverlapTolerance)))
        Report(part, "too long: " + words);
    if (IsCut(part, part.textBox)) Report(part, "cut off: " + words);
    const Box visibleBox = part.textBox.Intersection(part.visibleArea);
    if (visibleBox.IsEmpty()) return;
    for (size_t i = m_firstChecked; i < m_parts.size(); ++i) {
        const Part& other = m_parts[i];
        if (!MustNotOverlap(index, i)) continue;
        if (i > index && other.text && visibleBox.Overlaps(other.textBox.Intersection(other.visibleArea)))
            Report(part, words + " lies under the words of " + PathOf(*other.node));
        else if (i > index && visibleBox.Overlaps(other.picture.Intersection(other.visibleArea)))
            Report(part, words + " lies under " + PathOf(*other.node));
        else if (i < index && other.touchable && visibleBox.Overlaps(other.box.Intersection(other.visibleArea)) &&
                 !other.box.Contains(visibleBox) && !HasOwnBackground(part, i))
            Report(part, words + " runs into " + PathOf(*other.node));
    }
}

void ScreenCheck::CheckButton(size_t index) {
    const Part& part = m_parts[index];
    const Vec2 size = part.box.Size(), middle = (part.box.low + part.box.high) * 0.5f;
    if (std::min(size.x, size.y) < kMinButtonSize)
        Report(part, "smaller than a fingertip: " + std::to_string(int(size.x)) + " x " + std::to_string(int(size.y)));
    const Vec2 screen = Ui::Get().Size();
    const bool isEverywhere = size.x >= screen.x && size.y >= screen.y;  // for taps anywhere, or beside a popup
    if (IsCut(part, part.box) && !isEverywhere) Report(part, "sticks out of the picture");
    const Box visibleBox = part.box.Intersection(part.visibleArea);
    for (size_t i = index + 1; i < m_parts.size(); ++i) {
        const Part& other = m_parts[i];
        if (!MustNotOverlap(index, i)) continue;
        const Box otherBox = other.box.Intersection(other.visibleArea);
        if (other.blocksTouches && !isEverywhere && visibleBox.ContainsPoint(middle) && otherBox.ContainsPoint(middle))
            Report(part, "cannot be touched below " + PathOf(*other.node));
        else if (other.touchable && visibleBox.Overlaps(otherBox) && !visibleBox.Contains(otherBox))
            Report(part, "lies under the edge of " + PathOf(*other.node));
    }
}

}  // namespace

std::vector<ScreenChecker::Flaw> ScreenChecker::Check() {
    std::vector<Flaw> flaws;
    ScreenCheck check(flaws);
    check.CollectParts();
    check.CheckParts();
    return flaws;
}
