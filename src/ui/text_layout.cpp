#include "text_layout.h"

#include "thai_words.h"
#include "ui.h"

#include <algorithm>

namespace {

constexpr float kSmallest = 0.7f;

uint32_t Code(std::string_view text, size_t at, size_t& length) {
    const uint32_t first = uint8_t(text[at]);
    length = std::min<size_t>(first < 0x80 ? 1 : first < 0xe0 ? 2 : first < 0xf0 ? 3 : 4, text.size() - at);
    uint32_t code = length == 1 ? first : first & (0xffu >> (length + 1));
    for (size_t i = 1; i < length; ++i) code = code << 6 | (uint8_t(text[at + i]) & 63);
    return code;
}

bool IsMark(uint32_t c) {  // stands over, under or right behind the letter before it and is drawn with it
    return (c >= 0x300 && c < 0x370) || c == 0xe31 || (c >= 0xe33 && c <= 0xe3a) || (c >= 0xe47 && c <= 0xe4e);
}
bool IsIdeograph(uint32_t c) {
    return (c >= 0x2e80 && c < 0xac00) || (c >= 0xf900 && c < 0xfb00) || (c >= 0xff00 && c < 0xfff0) || c >= 0x20000;
}
bool IsKatakana(uint32_t c) { return c >= 0x30a1 && c <= 0x30fc && c != U'・'; }
bool IsOneOf(std::u32string_view letters, uint32_t c) { return letters.find(char32_t(c)) != letters.npos; }

bool MayBreak(uint32_t before, uint32_t next) {
    constexpr std::u32string_view kNeverFirst =
        U"、。，．：；！？）」』】〉》…ー々ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮ”’,.:;!?)%ๆฯ";
    if (next == ' ' || IsOneOf(kNeverFirst, next) || IsOneOf(U"(（「『【〈《“‘", before)) return false;
    if (before == ' ' || before == 0x200b) return true;
    // Japanese and Chinese break between any letters, but not inside a foreign name nor between a number and its unit.
    if ((IsKatakana(before) && IsKatakana(next)) || (before >= '0' && before <= '9')) return false;
    if (IsIdeograph(before) || IsIdeograph(next)) return true;
    return false;
}

// Japanese: hiragana ends most words and begins few, save a polite o or go. Chinese letters in a row are one word.
bool IsHiragana(uint32_t c) { return c >= 0x3041 && c <= 0x309f; }
bool IsInWord(uint32_t before, uint32_t next) {
    const auto isChinese = [](uint32_t c) { return c >= 0x4e00 && c < 0xa000; };
    if (IsHiragana(next)) return !IsOneOf(U" を、。：！？）」』…", before);
    return IsOneOf(U"おご", before) || (isChinese(before) && isChinese(next));
}

}  // namespace

std::vector<TextLayout::TextGlyph> TextLayout::Split(std::string_view text, bool isRich) {
    std::vector<TextGlyph> pieces;
    std::vector<Tint> colors;
    std::wstring letters;
    std::vector<size_t> pieceOf;  // these letters
    bool hasThai = false, isJapanese = false;
    uint32_t before = 0;
    for (size_t at = 0, length; at < text.size(); at += length) {
        const uint32_t code = Code(text, at, length);
        if (isRich && code == '<') {
            const size_t end = std::min(text.find('>', at), text.size());
            const std::string_view tag = text.substr(at, end - at);
            Tint color;
            const bool opens = tag.starts_with("<color=") && ReadColour(color, tag.substr(7));
            if (opens || tag == "</color") {
                if (opens) colors.push_back(color);
                else if (!colors.empty()) colors.pop_back();
                length = end + 1 - at;
                continue;
            }
        }
        const bool isMark = IsMark(code) && !pieces.empty() && !pieces.back().isNewLine;
        hasThai |= IsThai(code);
        isJapanese |= IsHiragana(code);
        letters += wchar_t(code);
        pieceOf.push_back(pieces.size() - isMark);
        if (isMark) {
            std::string_view& letter = pieces.back().text;
            letter = {letter.data(), letter.size() + length};
            continue;
        }
        TextGlyph& piece = pieces.emplace_back();
        piece.text = text.substr(at, length);
        piece.isNewLine = code == '\n';
        piece.mayBreak = MayBreak(before, code);
        piece.isColored = !colors.empty();
        if (piece.isColored) piece.color = colors.back();
        before = code;
    }
    if (hasThai)
        for (int start : ThaiWordStarts(letters))
            if (start > 0 && size_t(start) < letters.size() && IsThai(uint32_t(letters[size_t(start)])))
                pieces[pieceOf[size_t(start)]].mayBreak = true;
    for (size_t i = 1; isJapanese && i < letters.size(); ++i)
        pieces[pieceOf[i]].isInWord = IsInWord(uint32_t(letters[i - 1]), uint32_t(letters[i]));
    return pieces;
}

void TextLayout::FindGlyphs(std::vector<TextGlyph>& pieces, const Options& wish, float size) {
    const TextStyle& style = *wish.style;
    const auto rgb = [](Tint t) { return uint32_t(t.r) | uint32_t(t.g) << 8 | uint32_t(t.b) << 16; };
    GlyphCache::Style look;
    look.face = style.face;
    look.size = int(size);
    look.outlineWidth = int(std::lround(style.outlineWidth * size * 4));
    look.outlineDepth = int(std::lround(style.outlineDepth * size * 4));
    look.outlineColour = rgb(style.outlineColour);
    Fonts& fonts = Ui::Get().fonts;
    GlyphCache *plain = &fonts.Get(look), *shaded = plain;
    if (style.bottomColour.a > 0 && wish.color.a == 0 && !wish.isGrey) {
        look.topColour = rgb(style.topColour), look.bottomColour = rgb(style.bottomColour);
        shaded = &fonts.Get(look);
    }
    const TextGlyph* before = nullptr;
    for (TextGlyph& piece : pieces) {
        piece.glyphCache = piece.isColored ? plain : shaded;
        piece.glyph = piece.isNewLine ? nullptr : &piece.glyphCache->GetGlyph(piece.text);
        const bool joins = before && before->glyph && piece.glyph;
        piece.kerning = joins ? plain->Kerning(*before->glyph, before->text, *piece.glyph, piece.text) : 0;
        before = &piece;
    }
}

std::vector<TextLayout::Line> TextLayout::BreakLines(const std::vector<TextGlyph>& pieces, float room) {
    std::vector<Line> lines{{0, 0, 0}};
    float width = 0, widthAtBreak = 0;
    size_t lastBreak = 0;
    const auto begin = [&](size_t end, float used, size_t next) {
        lines.back().to = end;
        lines.back().width = used;
        lines.push_back({next, next, 0});
        lastBreak = next;
        width = 0;
    };
    for (size_t i = 0; i < pieces.size(); ++i) {
        const TextGlyph& piece = pieces[i];
        if (piece.isNewLine) {
            begin(i, width, i + 1);
            continue;
        }
        const size_t start = lines.back().from;
        const bool isBetter = !piece.isInWord || lastBreak <= start || pieces[lastBreak].isInWord;
        if (piece.mayBreak && i > start && isBetter) {
            lastBreak = i;
            widthAtBreak = width - (pieces[i - 1].text == " " ? pieces[i - 1].glyph->advance : 0);
        }
        width += piece.glyph->advance + (i > start ? piece.kerning : 0);
        if (room <= 0 || width <= room || lastBreak <= start || piece.text == " ") continue;
        const size_t next = lastBreak;
        begin(next, widthAtBreak, next);
        i = next - 1;  // these letters once more, on the new line
    }
    lines.back().to = pieces.size();
    lines.back().width = width;
    return lines;
}

// A paragraph does not end with a line of a few letters: it gets some from the line before.
void TextLayout::FillLastLines(const std::vector<TextGlyph>& pieces, std::vector<Line>& lines, float least) {
    for (size_t i = 1; i < lines.size(); ++i) {
        Line &last = lines[i], &before = lines[i - 1];
        const bool isLast = last.to == pieces.size() || pieces[last.to].isNewLine;
        if (!isLast || last.from != before.to || last.width >= least || last.width <= 0) continue;
        float moved = 0;
        for (size_t at = last.from; at-- > before.from + 1;) {
            moved += pieces[at].glyph->advance;
            if (!pieces[at].mayBreak || last.width + moved < least) continue;
            if (pieces[at].isInWord && !pieces[last.from].isInWord) continue;
            if (moved > before.width / 2) break;  // a long word is better left where it is
            last.from = before.to = at;
            last.width += moved;
            before.width -= moved;
            break;
        }
    }
}

bool TextLayout::Arrange(std::string_view text, const Options& wish) {
    std::vector<TextGlyph> pieces = Split(text, wish.isRich);
    m_plainText.clear();
    for (const TextGlyph& piece : pieces) m_plainText += piece.text;

    // Smaller and smaller, until it fits.
    const float full = std::max(1.0f, std::round(wish.size));
    std::vector<Line> lines;
    float size = full, leading = 0;
    bool fits = false;
    for (;; --size) {
        FindGlyphs(pieces, wish, size);
        lines = BreakLines(pieces, wish.wrap ? wish.room.x : 0);
        if (wish.wrap) FillLastLines(pieces, lines, size * 3);
        leading = std::round(size * wish.style->lineHeight);
        m_size = {0, leading * float(lines.size())};
        for (const Line& line : lines) m_size.x = std::max(m_size.x, line.width);
        const bool isLow = !wish.wrap || wish.room.y <= 0 || lines.size() == 1;
        fits = (wish.room.x <= 0 || m_size.x <= wish.room.x + 0.5f) &&
               (isLow || m_size.y <= wish.room.y + leading * 0.25f);
        if (fits || size - 1 < full * kSmallest) break;
    }

    m_glyphs.clear();
    const TextStyle& style = *wish.style;
    const bool isShaded = style.bottomColour.a > 0 && wish.color.a == 0 && !wish.isGrey;
    const Tint usual = isShaded ? Tint() : wish.color.a ? wish.color : style.topColour;
    float middle = leading / 2 - m_size.y * (1 - wish.align.y);
    for (const Line& line : lines) {
        Vec2 pen{-line.width * wish.align.x, 0};
        for (size_t i = line.from; i < line.to; ++i) {
            const TextGlyph& piece = pieces[i];
            if (i > line.from) pen.x += piece.kerning;
            else pen.y = std::round(middle + piece.glyphCache->CapitalHeight() / 2);
            if (!piece.glyph->isPainted) piece.glyphCache->Paint(*piece.glyph, piece.text);
            const Tint tint = piece.isColored ? piece.color : usual;
            if (piece.glyph->ink)
                m_glyphs.push_back({piece.glyph, {std::round(pen.x), pen.y}, wish.isGrey ? Greyed(tint) : tint});
            pen.x += piece.glyph->advance;
        }
        middle += leading;
    }
    return fits;
}

void TextLayout::Draw(Painter& painter, Vec2 start, Vec2 right, Vec2 down, float alpha) const {
    const auto draw = [&](const Picture& picture, Vec2 at, Tint tint) {
        const Vec2 corner = start + right * at.x + down * at.y, x = right * picture.size.x, y = down * picture.size.y;
        painter.Draw(picture, {corner, corner + x, corner + x + y, corner + y}, tint);
    };
    for (const PlacedGlyph& placed : m_glyphs)  // all edges first, so that none covers a letter
        if (placed.glyph->outline)
            draw(placed.glyph->outline, placed.pen + placed.glyph->outlineOffset, Faded({}, alpha));
    for (const PlacedGlyph& placed : m_glyphs)
        draw(placed.glyph->ink, placed.pen + placed.glyph->inkOffset, Faded(placed.tint, alpha));
}
