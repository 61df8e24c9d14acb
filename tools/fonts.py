#!/usr/bin/env python3
"""Remakes assets/fonts from Noto Sans, cut down to what the translation sheet needs.

On Debian: apt install python3-fonttools fonts-noto-core fonts-noto-cjk. An argument names another folder of fonts.
"""
import csv
import sys
from pathlib import Path

from fontTools import subset
from fontTools.ttLib import TTFont

ASSETS = Path(__file__).resolve().parent.parent / "assets"
INSTALLED = Path(sys.argv[1] if len(sys.argv) > 1 else "/usr/share/fonts")

# Each language's place in the CJK collection, and its own name, which the list of languages shows.
CJK = {"ja": (0, "日本語"), "ko": (1, "한국어"), "zh-Hans": (2, "简体中文"), "zh-Hant": (3, "繁體中文")}

# Marks that code sets round or beside a text.
MARKS = "「」『』年月日▲▼→←★☆✓"

ARABIC = [*range(0x600, 0x700), *range(0x200C, 0x2010), *range(0xFB50, 0xFC00), *range(0xFE70, 0xFF00), 0x20]


def cut(source, characters, name, line, index=-1):
    font = TTFont(next(INSTALLED.rglob(source)), fontNumber=index, recalcTimestamp=False)
    cutter = subset.Subsetter(subset.Options(hinting=False, desubroutinize=True, name_IDs=["*"]))
    cutter.populate(unicodes=characters)
    cutter.subset(font)

    # Noto's lines are far taller than Roboto's, for which every screen is laid out.
    ascent, descent = (round(share * font["head"].unitsPerEm) for share in line)
    head, os2 = font["hhea"], font["OS/2"]
    head.ascent = os2.sTypoAscender = os2.usWinAscent = ascent
    head.descent = os2.sTypoDescender = -descent
    os2.usWinDescent = descent
    head.lineGap = os2.sTypoLineGap = 0
    font.save(ASSETS / "fonts" / f"{name}.otf")


with open(ASSETS / "generated/localization - Tarsovin - default.csv", encoding="utf-8", newline="") as sheet:
    rows = list(csv.DictReader(sheet))

for weight in ("Regular", "Bold"):
    cut(f"NotoSansArabic-{weight}.ttf", ARABIC, f"arabic-{weight.lower()}", line=(0.927, 0.34))
    for language, (index, own_name) in CJK.items():
        text = MARKS + own_name + "".join(row["en"] + row[language] for row in rows)
        characters = {ord(character) for character in text if not character.isascii()}
        cut(f"NotoSansCJK-{weight}.ttc", characters, f"{language}-{weight.lower()}", (0.927, 0.244), index)
