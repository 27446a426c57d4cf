#pragma once
#include "fonts.h"

// Text that is laid out glyph by glyph, and can be drawn in a widget or directly over the battle.
class TextLayout {
public:
    struct Options {
        const TextStyle* style = nullptr;
        float size = 24;         // in pixels
        Tint color{0, 0, 0, 0};  // transparent: from the style
        Vec2 align{0.5f, 0.5f};  // the point of the text block that Draw places at `start`; 0 1 is its upper left
        Vec2 room{};             // in pixels; 0: no limit. Text that is too long is shrunk, down to 70 %
        bool wrap = false, isRich = true, isGrey = false;
        bool operator==(const Options&) const = default;
    };
    bool Arrange(std::string_view text, const Options& options);  // false if the text is too long even when shrunk
    // `right` and `down` are the screen vectors of one pixel of the text, for rotation and scaling.
    void Draw(Painter& painter, Vec2 start, Vec2 right, Vec2 down, float alpha) const;

    const std::string& PlainText() const { return m_plainText; }  // without colour tags
    Vec2 Size() const { return m_size; }                          // in pixels

private:
    struct TextGlyph {  // a letter with its combining marks
        std::string_view text;
        Tint color;
        bool isColored = false, isNewLine = false;
        // mayBreak: a line may break before this letter. isInWord: that would split a word, so it is the last choice.
        bool mayBreak = false, isInWord = false;
        GlyphCache* glyphCache = nullptr;
        Glyph* glyph = nullptr;
        float kerning = 0;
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
