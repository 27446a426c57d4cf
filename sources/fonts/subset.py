#!/usr/bin/python3
"""Makes the fonts and licences in content/fonts from Debian's font packages, which must be installed. Run it in the
project folder when a text has a letter that the fonts lack. Needs python3-fonttools; the game does not."""
import glob
import shutil
import sys
from fontTools import subset, ttLib

SYSTEM = "/usr/share/fonts/"
FONTS = [  # target file, source file, its package, set of letters
    ("display.otf", "opentype/cherrybomb/CherryBomb-Regular.otf", "fonts-cherrybomb", "latin"),
    ("text.ttf", "truetype/manrope/Manrope-SemiBold.ttf", "fonts-manrope", "latin"),
    ("bold.ttf", "truetype/manrope/Manrope-ExtraBold.ttf", "fonts-manrope", "latin"),
    ("thai.ttf", "truetype/tlwg/Loma-Bold.ttf", "fonts-tlwg-loma-ttf", "thai"),
    ("korean.ttf", "truetype/woowa-bm/BMJUA_ttf.ttf", "fonts-woowa-bm", "korean"),
    ("han.ttf", "truetype/droid/DroidSansFallbackFull.ttf", "fonts-droid-fallback", "han"),
]


def letters(codec, rows):  # the letters of a national standard, row by row, the common ones first
    for row in rows:
        for cell in range(0xA1, 0xFF):
            try:
                yield ord(bytes([row + 0xA0, cell]).decode(codec))
            except (UnicodeDecodeError, TypeError):
                pass


def between(*ranges):
    return {code for first, last in ranges for code in range(first, last + 1)}


# Letters that players may type or future texts may need, besides those in today's texts.
LETTERS = {
    "latin": between((0x20, 0x24F), (0x300, 0x36F), (0x400, 0x4FF), (0x1E00, 0x1EFF), (0x2000, 0x22FF)),
    "thai": between((0x20, 0x7E), (0xE00, 0xE7F), (0x200B, 0x200D), (0x25CC, 0x25CC)),
    "korean": between((0x20, 0x7E), (0x3130, 0x318F)) | set(letters("euc_kr", range(16, 41))),
    "han": between((0x20, 0x7E), (0x2000, 0x206F), (0x3000, 0x30FF), (0xFF00, 0xFFEF))
    | set(letters("gb2312", range(16, 56))) | set(letters("euc_jp", range(16, 48))),
}
HANGUL = between((0x1100, 0x11FF), (0x3130, 0x318F), (0xAC00, 0xD7FF))
used = {ord(letter) for file in glob.glob("content/texts/*/*.txt") for letter in open(file, encoding="utf-8").read()}
if not used:
    sys.exit("no texts: run this in the project folder")

for name, source, package, kind in FONTS:
    options = subset.Options()
    options.layout_features = ["*"]
    options.name_IDs = ["*"]
    options.notdef_outline = True
    options.recalc_bounds = False
    font = subset.load_font(SYSTEM + source, options)
    subsetter = subset.Subsetter(options)
    subsetter.populate(unicodes=LETTERS[kind] | (used & HANGUL if kind == "korean" else used - HANGUL))
    subsetter.subset(font)
    # Keep copyright and licence. Rename the font, because the original names are reserved for complete fonts.
    names = font["name"]
    names.names = [record for record in names.names if record.nameID in (0, 13, 14)]
    for number, text in ((1, "Valdric " + name.split(".")[0]), (2, "Regular"), (4, "Valdric " + name.split(".")[0])):
        names.setName(text, number, 3, 1, 0x409)
    if "CFF " in font:
        font["CFF "].cff.fontNames = ["Valdric-" + name.split(".")[0]]
    subset.save_font(font, "content/fonts/" + name, options)
    shutil.copy(f"/usr/share/doc/{package}/copyright", f"content/fonts/{package}.txt")
    print(name, len(font.getBestCmap()), "letters")
