#!/usr/bin/python3
"""Writes content/texts/<language>/country.txt: the countries' names, and their order in that language.

Both come from the Unicode consortium, whose licence goes along: apt-get install unicode-cldr-core python3-icu
"""
import re
import shutil
import xml.etree.ElementTree as xml
from pathlib import Path

import icu

CONTENT = Path(__file__).resolve().parents[2] / "content"
CLDR = Path("/usr/share/unicode/cldr/common/main")
SHORT = "hk", "mm", "mo", "ps"  # regions whose long names state a political view
READINGS = {  # Japanese is sorted by sound, which its characters do not show; the first match counts
    "中": "ちゅう", "仏": "ふつ", "北": "きた", "台": "たい", "合": "がっ", "南極": "なんきょく", "南": "みなみ",
    "日": "に", "東": "ひがし", "米": "べい", "英": "えい", "西": "にし", "赤": "せき", "韓": "かん", "香": "ほん",
}


def names_in(language, codes):
    names = {}
    for territory in xml.parse(CLDR / f"{language}.xml").iter("territory"):
        code, kind = territory.get("type").lower(), territory.get("alt")
        if code in codes and kind == ("short" if code in SHORT and code in names else None):
            names[code] = territory.text
    return names


def with_line_breaks(name):  # the game itself only breaks lines at blanks
    return re.sub(r"(?<=\S{9}-)(?=\S{9})", r"\\n", name)


def reading_of(name):
    return next((reading + name[len(signs):] for signs, reading in READINGS.items() if name.startswith(signs)), name)


def order(language, names):
    index = icu.AlphabeticIndex(icu.Locale(language))
    for code, name in names.items():
        index.addRecord(reading_of(name) if language == "ja" else name, code)
    words = []
    while index.nextBucket():
        codes = []
        while index.nextRecord():
            codes.append(index.recordData)
        words += [index.bucketLabel, *codes] if codes else []
    return " ".join(words)


def main():
    table = (CONTENT / "tables/SocialDataLoader/country.csv").read_text("utf-8").splitlines()
    codes = [line.partition(",")[0] for line in table[1:]]
    shutil.copyfile("/usr/share/doc/unicode-cldr-core/copyright", CONTENT / "texts/unicode-cldr-core.txt")
    for folder in sorted(p for p in (CONTENT / "texts").iterdir() if p.is_dir()):
        names = names_in(folder.name, codes)
        lines = ["# Made by sources/flags/names.py.", *(f"{code} = {with_line_breaks(names[code])}" for code in codes),
                 "", "# Each letter, and the countries that begin with it.", f"order = {order(folder.name, names)}"]
        (folder / "country.txt").write_text("\n".join(lines) + "\n", "utf-8")


if __name__ == "__main__":
    main()
