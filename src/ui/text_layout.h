#pragma once
#include "fonts.h"

// Words placed letter by letter, to be drawn anywhere: in the rectangle of a text, or over the battle.
class TextLayout {
public:
    struct Options {
        const TextStyle* style = nullptr;
        float size = 24;         // pixels
        Tint color{0, 0, 0, 0};  // none: as the style says
        Vec2 align{0.5f, 0.5f};  // where the words lie round the point at which they are drawn
        Vec2 room{};             // pixels; 0: no limit. What is too long is written smaller, down to 70 %
        bool wrap = false, isRich = true, isGrey = false;
        bool operator==(const Options&) const = default;
    };
    bool Arrange(std::string_view text, const Options& options);  // false when it is still too long
    // `right` and `down`: where one pixel of the words goes on the screen.
    void Draw(Painter& painter, Vec2 start, Vec2 right, Vec2 down, float alpha) const;

    const std::string& PlainText() const { return m_plainText; }  // without the colours
    Vec2 Size() const { return m_size; }                          // pixels

private:
    struct TextGlyph {  // a letter with its marks
        std::string_view text;
        Tint color;
        bool isColored = false, isNewLine = false;
        bool mayBreak = false, isInWord = false;  // before it; inside a word only where the line has no other place
        GlyphCache* glyphCache = nullptr;
        Glyph* glyph = nullptr;
        float kerning = 0;  // kerning
    };
    struct Line {
        size_t from, to;
        float width;
    };
    struct PlacedGlyph {
        Glyph* glyph;
        Vec2 pen;
        Tint tint;
    };
    static std::vector<TextGlyph> Split(std::string_view text, bool isRich);
    static void FindGlyphs(std::vector<TextGlyph>& letters, const Options& options, float size);
    static std::vector<Line> BreakLines(const std::vector<TextGlyph>& letters, float room);
    static void FillLastLines(const std::vector<TextGlyph>& letters, std::vector<Line>& lines, float minWidth);
    std::vector<PlacedGlyph> m_glyphs;
    std::string m_plainText;
    Vec2 m_size;
};
