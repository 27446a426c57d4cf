#include "inspector.h"

#include "button.h"
#include "image.h"
#include "scroll_view.h"
#include "text.h"
#include "ui.h"

#include <algorithm>

namespace {

// Canvas units. On a phone of 6 inches, one is about a tenth of a millimetre.
constexpr float kLeastLetter = 16;   // smaller ones cannot be read
constexpr float kLeastButton = 40;   // what is smaller is not found, however far around it is touched
constexpr float kTouching = 5;       // so far may things overlap: pictures have soft edges
constexpr float kLeastSheet = 4e4f;  // square units
constexpr float kLeastAlpha = 0.2f;  // what shines through more is on its way in or out

struct Box {  // canvas units, downwards from the upper left of the screen
    Vec2 low, high;
    bool IsEmpty() const { return high.x <= low.x || high.y <= low.y; }
    Box Cut(const Box& by) const {
        return {{std::max(low.x, by.low.x), std::max(low.y, by.low.y)},
                {std::min(high.x, by.high.x), std::min(high.y, by.high.y)}};
    }
    Box Shrunk(float by) const { return {low + Vec2{by, by}, high - Vec2{by, by}}; }
    Vec2 Size() const { return high - low; }
    bool Meets(const Box& other) const { return !Cut(other).Shrunk(kTouching / 2).IsEmpty(); }
    bool Holds(const Box& b) const {
        return low.x <= b.low.x && low.y <= b.low.y && high.x >= b.high.x && high.y >= b.high.y;
    }
    bool Has(Vec2 at) const { return at.x >= low.x && at.y >= low.y && at.x < high.x && at.y < high.y; }
};

// An object that can be seen, in the order of drawing.
struct Part {
    Node* node;
    Box box, sight;                           // all of it, and what the lists around it let through
    bool scrollsX = false, scrollsY = false;  // the rest can be scrolled into sight
    Text* text = nullptr;
    Box words{};
    float letter = 0;
    Touchable* touched = nullptr;  // but no list
    bool stops = false;
    Box picture{};         // what lies below this cannot be read
    bool isSheet = false;  // and what lies wholly below it is not meant to be
    bool isLand = false;   // in a list as large as the screen
    size_t end = 0;        // behind the last one below it
    size_t above = 0;      // its parent
};

class Glance {
public:
    explicit Glance(std::vector<Inspector::Flaw>& flaws) : m_flaws(flaws) {}
    void Take();
    void Judge();

private:
    static Box BoxOf(const Frame& frame, Vec2 low, Vec2 high);
    static float LetterSizeOf(Text& text, Vec2 room);
    static Box WordsOf(Text& text, float letter, const Frame& frame);
    void Add(Node& node, Frame frame, bool isRoot, size_t above);
    static bool IsScreenFull(const Part& part);
    // Neither is part of the other, nor land that is drawn along below the screen's buttons.
    bool MustKeepApart(size_t a, size_t b) const {
        return (a >= m_parts[b].end || b >= m_parts[a].end) && m_parts[a].isLand == m_parts[b].isLand;
    }
    bool IsHidden(size_t index, const Box& box) const;
    static bool IsCut(const Part& part, const Box& box);
    bool HasOwnGround(const Part& part, size_t before) const;
    void JudgeText(size_t index);
    void JudgeButton(size_t index);
    void Say(const Part& part, const std::string& what) { m_flaws.push_back({PathOf(*part.node), what}); }
    static std::string PathOf(const Node& node);
    std::vector<Part> m_parts;
    size_t m_first = 0;  // that counts
    std::vector<Inspector::Flaw>& m_flaws;
};

std::string Glance::PathOf(const Node& node) {
    const Node* parent = node.Parent();
    return parent && parent != &World::Get().Root() ? PathOf(*parent) + "/" + node.name : node.name;
}

Box Glance::BoxOf(const Frame& frame, Vec2 low, Vec2 high) {
    const float unit = 1 / frame.scale;
    Box box{{1e9f, 1e9f}, {-1e9f, -1e9f}};
    for (const Vec2 corner : {low, high, Vec2{low.x, high.y}, Vec2{high.x, low.y}}) {
        const Vec2 at = frame.ToScreen(corner) * unit;
        box.low = {std::min(box.low.x, at.x), std::min(box.low.y, at.y)};
        box.high = {std::max(box.high.x, at.x), std::max(box.high.y, at.y)};
    }
    return box;
}

// What is too long was written smaller. How much tells the size at which it takes the same room.
float Glance::LetterSizeOf(Text& text, Vec2 room) {
    static const TextStyle kPlain;
    const TextStyle* named = text.font;
    const TextStyle& style = named ? *named : kPlain;
    const float scale = Ui::Get().Scale(), wished = std::round((text.size > 0 ? text.size : style.size) * scale);
    const Vec2 written = text.WrittenSize() * scale;
    Writing writing;
    Writing::Wish wish;
    wish.style = &style, wish.wrap = text.wrap;
    if (text.wrap && text.fit != Stretch::X && text.fit != Stretch::BOTH) wish.room.x = room.x * scale;
    for (wish.size = wished; wish.size > wished / 2; --wish.size) {
        const float line = std::round(wish.size * style.leading);
        if (std::abs(std::remainder(written.y, line)) > 0.1f) continue;
        writing.Place(text.Shown(), wish);
        if ((writing.Size() - written).Length() < 1) break;
    }
    return wish.size / scale;
}

// Of the ink alone: lines have room above and below their letters.
Box Glance::WordsOf(Text& text, float letter, const Frame& frame) {
    const Vec2 room = frame.Size(), size = text.WrittenSize();
    Vec2 low{frame.low.x + (room.x - size.x) * text.align.x, frame.low.y + (room.y - size.y) * text.align.y};
    const Vec2 high{low.x + size.x, low.y + size.y - letter * 0.25f};
    low.y += letter * 0.15f;
    return BoxOf(frame, low, high);
}

void Glance::Take() {
    std::vector<Canvas*> canvases;
    World::Get().Root().GetAll(canvases);
    std::ranges::stable_sort(canvases, {}, &Canvas::order);
    Painter& painter = Ui::Get().painter;
    painter.PushClip({}, {});  // nothing of it is painted
    for (const Canvas* canvas : canvases)
        if (canvas->IsActive()) Add(canvas->GetNode(), Layout::FrameOf(canvas->GetNode()), true, 0);
    painter.PopClip();
}

bool Glance::IsScreenFull(const Part& part) {
    const Vec2 screen = Ui::Get().Size(), shown = part.box.Cut(part.sight).Size();
    return shown.x * shown.y > screen.x * screen.y * 0.8f;
}

void Glance::Add(Node& node, Frame frame, bool isRoot, size_t above) {
    if (!isRoot && node.Get<Canvas>()) return;
    if (!isRoot) Widget::Each(node, [&](Widget& widget) { widget.Dress(frame); });
    if (frame.alpha < kLeastAlpha) return;

    const float unit = 1 / frame.scale;
    Part part{&node, BoxOf(frame, frame.low, frame.high), {frame.clipFrom * unit, frame.clipTo * unit}};
    part.above = above;
    if (!isRoot) {
        const Part& parent = m_parts[above];
        const ScrollView* list = parent.node->Get<ScrollView>();
        part.scrollsX = parent.scrollsX || (list && list->horizontal);
        part.scrollsY = parent.scrollsY || (list && list->vertical);
        part.isLand = parent.isLand || (list && IsScreenFull(parent));
    }
    Widget::Each(node, [&](Widget& widget) {
        if (Text* text = widget.As<Text>()) {
            text->Draw(frame);  // places the words
            part.text = text->Shown().empty() ? nullptr : text;
            const float letter = LetterSizeOf(*text, frame.Size());
            if (part.text) part.words = WordsOf(*text, letter, frame);
            part.letter = letter * frame.up.Length() * unit;
        }
        if (const Image* image = widget.As<Image>(); image && image->color.a > 128 && !image->sprite.empty()) {
            const Vec2 edge = part.box.Size() * (image->slice == Borders() ? 0.2f : 0);  // pictures have free corners
            part.picture = {part.box.low + edge, part.box.high - edge};
            part.isSheet = image->slice != Borders() && part.box.Size().x * part.box.Size().y > kLeastSheet;
        }
        if (widget.StopsTouches()) part.stops = true;
        if (Touchable* touched = widget.As<Touchable>(); touched && !touched->As<ScrollView>()) part.touched = touched;
    });
    const size_t index = m_parts.size();
    m_parts.push_back(part);
    // A picture over nearly the whole screen takes the touches: what lies below it waits until it has gone.
    if (part.stops && !part.touched && IsScreenFull(part)) m_first = index;
    Widget::Each(node, [&](Widget& widget) { widget.Open(frame); });
    Layout::EachChild(node, frame, false, [&](Node& child, const Frame& childFrame) {
        Add(child, childFrame, false, index);
        return true;
    });
    m_parts[index].end = m_parts.size();
}

void Glance::Judge() {
    for (size_t i = m_first; i < m_parts.size(); ++i) {
        if (m_parts[i].text && !IsHidden(i, m_parts[i].words)) JudgeText(i);
        if (m_parts[i].touched && !IsHidden(i, m_parts[i].box)) JudgeButton(i);
    }
}

bool Glance::IsHidden(size_t index, const Box& box) const {
    const Box seen = box.Cut(m_parts[index].sight);
    return std::any_of(m_parts.begin() + ptrdiff_t(m_parts[index].end), m_parts.end(),
                       [&](const Part& other) { return other.isSheet && other.picture.Cut(other.sight).Holds(seen); });
}

// What cannot be scrolled into sight, or lies below a phone's notch.
bool Glance::IsCut(const Part& part, const Box& box) {
    const Borders& safe = Ui::Get().Safe();
    const Box in = part.sight.Cut({{safe.left, safe.top}, Ui::Get().Size() - Vec2{safe.right, safe.bottom}});
    const Box out = box.Shrunk(kTouching);
    return (!part.scrollsX && (out.low.x < in.low.x || out.high.x > in.high.x)) ||
           (!part.scrollsY && (out.low.y < in.low.y || out.high.y > in.high.y));
}

// Words on a plate may stick out over what was drawn before the plate.
bool Glance::HasOwnGround(const Part& part, size_t before) const {
    for (size_t i = part.above; i > before; i = m_parts[i].above)
        if (m_parts[i].picture.Shrunk(-kTouching).Holds(part.words)) return true;
    return false;
}

void Glance::JudgeText(size_t index) {
    const Part& part = m_parts[index];
    const std::string words = "\"" + part.text->Shown() + "\"";
    if (part.letter < kLeastLetter) Say(part, "letters of " + std::to_string(int(part.letter)) + ": " + words);
    const Vec2 over = part.words.Size() - part.box.Size();
    if (part.text->fit == Stretch::NO && (over.x > kTouching || (part.text->wrap && over.y > kTouching)))
        Say(part, "too long: " + words);
    if (IsCut(part, part.words)) Say(part, "cut off: " + words);
    const Box seen = part.words.Cut(part.sight);
    if (seen.IsEmpty()) return;
    for (size_t i = m_first; i < m_parts.size(); ++i) {
        const Part& other = m_parts[i];
        if (!MustKeepApart(index, i)) continue;
        if (i > index && other.text && seen.Meets(other.words.Cut(other.sight)))
            Say(part, words + " lies under the words of " + PathOf(*other.node));
        else if (i > index && seen.Meets(other.picture.Cut(other.sight)))
            Say(part, words + " lies under " + PathOf(*other.node));
        else if (i < index && other.touched && seen.Meets(other.box.Cut(other.sight)) && !other.box.Holds(seen) &&
                 !HasOwnGround(part, i))
            Say(part, words + " runs into " + PathOf(*other.node));
    }
}

void Glance::JudgeButton(size_t index) {
    const Part& part = m_parts[index];
    const Vec2 size = part.box.Size(), middle = (part.box.low + part.box.high) * 0.5f;
    if (std::min(size.x, size.y) < kLeastButton)
        Say(part, "smaller than a fingertip: " + std::to_string(int(size.x)) + " x " + std::to_string(int(size.y)));
    const Vec2 screen = Ui::Get().Size();
    const bool isEverywhere = size.x >= screen.x && size.y >= screen.y;  // a tap anywhere goes on
    if (IsCut(part, part.box) && !isEverywhere) Say(part, "sticks out of the picture");
    const Box seen = part.box.Cut(part.sight);
    for (size_t i = index + 1; i < m_parts.size(); ++i) {
        const Part& other = m_parts[i];
        if (!MustKeepApart(index, i)) continue;
        const Box above = other.box.Cut(other.sight);
        if (other.stops && seen.Has(middle) && above.Has(middle))
            Say(part, "cannot be touched below " + PathOf(*other.node));
        else if (other.touched && seen.Meets(above) && !seen.Holds(above))
            Say(part, "lies under the edge of " + PathOf(*other.node));
    }
}

}  // namespace

std::vector<Inspector::Flaw> Inspector::Inspect() {
    std::vector<Flaw> flaws;
    Glance glance(flaws);
    glance.Take();
    glance.Judge();
    return flaws;
}
