#include "text_layout.h"

#include "thai_words.h"
#include "ui.h"

#include <algorithm>

namespace {

constexpr float kMinScale = 0.7f;

uint32_t ReadCodePoint(std::string_view text, size_t at, size_t& length) {
    const uint32_t first = uint8_t(text[at]);
    length = std::min<size_t>(first < 0x80 ? 1 : first < 0xe0 ? 2 : first < 0xf0 ? 3 : 4, text.size() - at);
    uint32_t code = length == 1 ? first : first & (0xffu >> (length + 1));
    for (size_t i = 1; i < length; ++i) code = code << 6 | (uint8_t(text[at + i]) & 63);
    return code;
}

bool IsMark(uint32_t c) {  // combining marks, which are drawn together with the letter before them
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
    // Chinese and Japanese lines may break between any letters, but not inside a katakana word, nor between a number
    // and its unit.
    if ((IsKatakana(before) && IsKatakana(next)) || (before >= '0' && before <= '9')) return false;
    if (IsIdeograph(before) || IsIdeograph(next)) return true;
    return false;
}

bool IsHiragana(uint32_t c) { return c >= 0x3041 && c <= 0x309f; }
// In Japanese, hiragana often end a word and rarely begin one, except for the polite prefixes o and go. A sequence of
// Chinese characters is one word.
bool IsInWord(uint32_t before, uint32_t next) {
    const auto isChinese = [](uint32_t c) { return c >= 0x4e00 && c < 0xa000; };
    if (IsHiragana(next)) return !IsOneOf(U" を、。：！？）」』…", before);
    return IsOneOf(U"おご", before) || (isChinese(before) && isChinese(next));
}

}  // namespace

std::vector<TextLayout::TextGlyph> TextLayout::Split(std::string_view text, bool isRich) {
    std::vector<TextGlyph> letters;
    std::vector<Tint> colors;
    std::wstring codePoints;
    std::vector<size_t> letterIndex;  // for each code point, the index of its letter
    bool hasThai = false, isJapanese = false;
    uint32_t before = 0;
    for (size_t at = 0, length; at < text.size(); at += length) {
        const uint32_t code = ReadCodePoint(text, at, length);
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
        const bool isMark = IsMark(code) && !letters.empty() && !letters.back().isNewLine;
        hasThai |= IsThai(code);
        isJapanese |= IsHiragana(code);
        codePoints += wchar_t(code);
        letterIndex.push_back(letters.size() - isMark);
        if (isMark) {
            std::string_view& base = letters.back().text;
            base = {base.data(), base.size() + length};
            continue;
        }
        TextGlyph& letter = letters.emplace_back();
        letter.text = text.substr(at, length);
        letter.isNewLine = code == '\n';
        letter.mayBreak = MayBreak(before, code);
        letter.isColored = !colors.empty();
        if (letter.isColored) letter.color = colors.back();
        before = code;
    }
    if (hasThai)
        for (int start : ThaiWordStarts(codePoints))
            if (start > 0 && size_t(start) < codePoints.size() && IsThai(uint32_t(codePoints[size_t(start)])))
                letters[letterIndex[size_t(start)]].mayBreak = true;
    for (size_t i = 1; isJapanese && i < codePoints.size(); ++i)
        letters[letterIndex[i]].isInWord = IsInWord(uint32_t(codePoints[i - 1]), uint32_t(codePoints[i]));
    return letters;
}

void TextLayout::FindGlyphs(std::vector<TextGlyph>& letters, const Options& options, float size) {
    const TextStyle& style = *options.style;
    const auto rgb = [](Tint t) { return uint32_t(t.r) | uint32_t(t.g) << 8 | uint32_t(t.b) << 16; };
    GlyphCache::Style glyphStyle;
    glyphStyle.face = style.face;
    glyphStyle.size = int(size);
    glyphStyle.outlineWidth = int(std::lround(style.outlineWidth * size * 4));
    glyphStyle.outlineDepth = int(std::lround(style.outlineDepth * size * 4));
    glyphStyle.outlineColour = rgb(style.outlineColour);
    Fonts& fonts = Ui::Get().fonts;
    GlyphCache *plain = &fonts.Get(glyphStyle), *shaded = plain;
    if (style.bottomColour.a > 0 && options.color.a == 0 && !options.isGrey) {
        glyphStyle.topColour = rgb(style.topColour), glyphStyle.bottomColour = rgb(style.bottomColour);
        shaded = &fonts.Get(glyphStyle);
    }
    const TextGlyph* before = nullptr;
    for (TextGlyph& letter : letters) {
        letter.glyphCache = letter.isColored ? plain : shaded;
        letter.glyph = letter.isNewLine ? nullptr : &letter.glyphCache->GetGlyph(letter.text);
        const bool joins = before && before->glyph && letter.glyph;
        letter.kerning = joins ? plain->Kerning(*before->glyph, before->text, *letter.glyph, letter.text) : 0;
        before = &letter;
    }
}

std::vector<TextLayout::Line> TextLayout::BreakLines(const std::vector<TextGlyph>& letters, float room) {
    std::vector<Line> lines{{0, 0, 0}};
    float width = 0, widthAtBreak = 0;
    size_t lastBreak = 0;
    const auto startLine = [&](size_t end, float used, size_t next) {
        lines.back().to = end;
        lines.back().width = used;
        lines.push_back({next, next, 0});
        lastBreak = next;
        width = 0;
    };
    for (size_t i = 0; i < letters.size(); ++i) {
        const TextGlyph& letter = letters[i];
        if (letter.isNewLine) {
            startLine(i, width, i + 1);
            continue;
        }
        const size_t start = lines.back().from;
        const bool isBetter = !letter.isInWord || lastBreak <= start || letters[lastBreak].isInWord;
        if (letter.mayBreak && i > start && isBetter) {
            lastBreak = i;
            widthAtBreak = width - (letters[i - 1].text == " " ? letters[i - 1].glyph->advance : 0);
        }
        width += letter.glyph->advance + (i > start ? letter.kerning : 0);
        if (room <= 0 || width <= room || lastBreak <= start || letter.text == " ") continue;
        const size_t next = lastBreak;
        startLine(next, widthAtBreak, next);
        i = next - 1;  // lay these letters out again on the new line
    }
    lines.back().to = letters.size();
    lines.back().width = width;
    return lines;
}

// If the last line of a paragraph is shorter than minWidth, fills it with words from the line before.
void TextLayout::FillLastLines(const std::vector<TextGlyph>& letters, std::vector<Line>& lines, float minWidth) {
    for (size_t i = 1; i < lines.size(); ++i) {
        Line &last = lines[i], &before = lines[i - 1];
        const bool isLast = last.to == letters.size() || letters[last.to].isNewLine;
        if (!isLast || last.from != before.to || last.width >= minWidth || last.width <= 0) continue;
        float moved = 0;
        for (size_t at = last.from; at-- > before.from + 1;) {
            moved += letters[at].glyph->advance;
            if (!letters[at].mayBreak || last.width + moved < minWidth) continue;
            if (letters[at].isInWord && !letters[last.from].isInWord) continue;
            if (moved > before.width / 2) break;  // leave a long word where it is
            last.from = before.to = at;
            last.width += moved;
            before.width -= moved;
            break;
        }
    }
}

bool TextLayout::Arrange(std::string_view text, const Options& options) {
    std::vector<TextGlyph> letters = Split(text, options.isRich);
    m_plainText.clear();
    for (const TextGlyph& letter : letters) m_plainText += letter.text;

    // Shrink the text until it fits.
    const float fullSize = std::max(1.0f, std::round(options.size));
    std::vector<Line> lines;
    float size = fullSize, lineHeight = 0;
    bool fits = false;
    for (;; --size) {
        FindGlyphs(letters, options, size);
        lines = BreakLines(letters, options.wrap ? options.room.x : 0);
        if (options.wrap) FillLastLines(letters, lines, size * 3);
        lineHeight = std::round(size * options.style->lineHeight);
        m_size = {0, lineHeight * float(lines.size())};
        for (const Line& line : lines) m_size.x = std::max(m_size.x, line.width);
        const bool ignoresHeight = !options.wrap || options.room.y <= 0 || lines.size() == 1;
        fits = (options.room.x <= 0 || m_size.x <= options.room.x + 0.5f) &&
               (ignoresHeight || m_size.y <= options.room.y + lineHeight * 0.25f);
        if (fits || size - 1 < fullSize * kMinScale) break;
    }

    m_glyphs.clear();
    const TextStyle& style = *options.style;
    const bool isShaded = style.bottomColour.a > 0 && options.color.a == 0 && !options.isGrey;
    const Tint defaultTint = isShaded ? Tint() : options.color.a ? options.color : style.topColour;
    float middle = lineHeight / 2 - m_size.y * (1 - options.align.y);
    for (const Line& line : lines) {
        Vec2 pen{-line.width * options.align.x, 0};
        for (size_t i = line.from; i < line.to; ++i) {
            const TextGlyph& letter = letters[i];
            if (i > line.from) pen.x += letter.kerning;
            else pen.y = std::round(middle + letter.glyphCache->CapitalHeight() / 2);
            if (!letter.glyph->isPainted) letter.glyphCache->Paint(*letter.glyph, letter.text);
            const Tint tint = letter.isColored ? letter.color : defaultTint;
            if (letter.glyph->ink)
                m_glyphs.push_back({letter.glyph, {std::round(pen.x), pen.y}, options.isGrey ? Greyed(tint) : tint});
            pen.x += letter.glyph->advance;
        }
        middle += lineHeight;
    }
    return fits;
}

void TextLayout::Draw(Painter& painter, Vec2 start, Vec2 right, Vec2 down, float alpha) const {
    const auto draw = [&](const Picture& picture, Vec2 at, Tint tint) {
        const Vec2 corner = start + right * at.x + down * at.y, x = right * picture.size.x, y = down * picture.size.y;
        painter.Draw(picture, {corner, corner + x, corner + x + y, corner + y}, tint);
    };
    for (const PlacedGlyph& placed : m_glyphs)  // outlines first, so that they cover no letters
        if (placed.glyph->outline)
            draw(placed.glyph->outline, placed.pen + placed.glyph->outlineOffset, Faded({}, alpha));
    for (const PlacedGlyph& placed : m_glyphs)
        draw(placed.glyph->ink, placed.pen + placed.glyph->inkOffset, Faded(placed.tint, alpha));
}
