"""Cuts the brand typeface for the app: `npm ci && pip install fonttools==4.66.1 && python3 fonts.py`.

Figtree (SIL Open Font License, no reserved name) in six faces, with the characters that the shop
writes, under the names that the app asks for. The licence goes beside the files.
"""
import shutil
from pathlib import Path

from fontTools import subset
from fontTools.ttLib import TTFont

here = Path(__file__).parent
source = here / "node_modules/@expo-google-fonts/figtree"
target = here.parent / "assets/fonts"

FACES = {
    "Quillon": "400Regular",
    "QuillonBold": "700Bold",
    "QuillonBlack": "900Black",
    "QuillonItalic": "400Regular_Italic",
    "QuillonItalicBold": "700Bold_Italic",
    "QuillonItalicBlack": "900Black_Italic",
}

characters = {
    *range(0x20, 0x7F),
    *range(0xA0, 0x100),  # Afrikaans and the languages that its names come from
    *map(ord, "ŠšŽžŒœŸ"),  # Northern Sotho, and names
    *map(ord, "‘’‚“”„‹›–—…•†‡€™−≠≤≥←↑→↓"),
}
# Spaces that number formats put between digits; a missing one would show as a box.
SPACES = [0x2009, 0x200A, 0x202F]


def cut(name: str, style: str) -> None:
    font = TTFont(source / style / f"Figtree_{style}.ttf", recalcTimestamp=False)
    options = subset.Options()
    options.layout_features = ["kern", "mark", "mkmk", "ccmp", "tnum", "case"]
    options.hinting = False
    options.name_IDs = [0, 1, 2, 3, 4, 5, 6, 13, 14]
    options.notdef_outline = True
    cutter = subset.Subsetter(options)
    cutter.populate(unicodes=characters)
    cutter.subset(font)
    if "STAT" in font:
        del font["STAT"]

    for table in font["cmap"].tables:
        if table.isUnicode():
            table.cmap.update({space: table.cmap[0x20] for space in SPACES})
    names = {1: name, 2: "Regular", 3: f"{name};Figtree", 4: name, 6: name}
    for name_id, text in names.items():
        font["name"].setName(text, name_id, 3, 1, 0x409)
    # Each face is a family of its own: nothing may take it for the bold or slanted one of another.
    font["OS/2"].fsSelection = font["OS/2"].fsSelection & ~0b100001 | 0b1000000
    font["head"].macStyle = 0

    font.save(target / f"{name}.otf")
    print(name, len(font.getGlyphOrder()), "glyphs", (target / f"{name}.otf").stat().st_size, "bytes")


target.mkdir(exist_ok=True)
for face in FACES.items():
    cut(*face)
shutil.copy(source / "LICENSE_FONT", target / "LICENSE.txt")
