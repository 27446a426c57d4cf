"""Voices of heroes and towers: short words that every language has, so they need no translation."""
from dsp import band, curve, even, hit, low, mix, noise, room, swell, voice
from effect import BACK, MIDDLE, effect

# Syllables: length, start and end of the pitch relative to the speaker's, and the mouth: h is a breath before the
# vowels, p are lips that close at once.
WORDS = {
    "Aha!": [(0.11, (1.0, 1.05), "a"), (0.3, (1.45, 1.35, 1.0), "h a")],
    "Ahem.": [(0.12, (1.05, 1.0), "uh"), (0.3, (1.15, 1.1, 0.85), "h e m")],
    "Away!": [(0.1, (1.0, 1.05), "uh"), (0.36, (1.3, 1.3, 0.9), "u e i")],
    "Aye!": [(0.34, (1.05, 1.25, 0.8), "a a i")],
    "Awoo!": [(0.62, (0.9, 1.7, 1.75, 1.2), "a o u u")],
    "Ha!": [(0.24, (1.3, 1.2, 0.9), "h a")],
    "Haha!": [(0.13, (1.2, 1.15), "h a"), (0.13, (1.3, 1.2), "h a"), (0.24, (1.15, 0.85), "h a")],
    "Hey!": [(0.3, (1.2, 1.35, 0.95), "h e i")],
    "Hey-ho!": [(0.2, (1.25, 1.2), "h e i"), (0.34, (0.95, 0.95, 0.75), "h o u")],
    "Hm.": [(0.28, (1.1, 0.95, 0.8), "uh m m")],
    "Hm?": [(0.28, (0.9, 0.95, 1.4), "uh m m")],
    "Hup!": [(0.16, (1.15, 1.3), "h a p")],
    "Hup, hup!": [(0.14, (1.1, 1.2), "h a p"), (0.16, (1.25, 1.4), "h a p")],
    "Mhm.": [(0.14, (1.0, 1.0), "m"), (0.28, (1.35, 1.25, 1.0), "h m")],
    "Oh!": [(0.32, (1.35, 1.15, 0.85), "o o u")],
    "Oho!": [(0.11, (1.0, 1.05), "o"), (0.32, (1.45, 1.35, 0.95), "h o o")],
    "Om.": [(0.8, (1.0, 1.0, 1.0, 0.98), "o o m m")],
    "Ooh!": [(0.42, (1.0, 1.4, 1.05), "u")],
    "Raah!": [(0.5, (0.9, 1.35, 1.2, 0.7), "uh a a uh")],
    "Wow!": [(0.38, (1.0, 1.5, 0.85), "u a u")],
    "Yahoo!": [(0.2, (1.1, 1.3), "i a"), (0.36, (1.75, 1.7, 1.4), "h u")],
    "Yeah!": [(0.34, (1.2, 1.25, 0.8), "i ae uh")],
    "Yoo-hoo!": [(0.2, (1.15, 1.1), "i u"), (0.36, (1.4, 1.4, 1.3), "h u")],
}


def syllable(length, tune, mouth, pitch, size, rough, breath, press):
    sounds = mouth.split()
    vowels = [s for s in sounds if s not in "hp"]
    along = [length * i / max(1, len(vowels) - 1) for i in range(len(vowels))]
    line = curve(length, *[(length * i / (len(tune) - 1), pitch * t) for i, t in enumerate(tune)], log=True)
    end = 0.02 if "p" in sounds else length * 0.5
    tone = even(voice(length, line, list(zip(along, vowels)), size, rough, breath, press, 0.008)
                * curve(length, (0, 0), (0.025, 1), (length - end, 0.85), (length, 0)))
    shut = curve(length, *zip(along, [v == "m" for v in vowels])) if len(vowels) > 1 else vowels[0] == "m"
    tone += shut * (1.2 * low(tone, 650 / size) - tone)    # a hum comes out of the nose
    layers = [(0, 1, tone)]
    if "p" in sounds:
        layers.append((length + 0.05, 0.12, even(band(noise(0.03), 300 / size, 2200 / size) * hit(0.03, 0.001, 0.025))))
    if "h" in sounds:
        puff = even(voice(0.1, pitch, [(0, vowels[0])], size, 0.0, 9.0, 0.0) * swell(0.1, 0.6, 1))
        layers = [(start + 0.06, gain, x) for start, gain, x in layers] + [(0, 0.22, puff)]
    return mix(*layers)


def say(word, pitch, size=1.0, rough=0.05, breath=0.12, press=0.5, pace=1.0):
    """One word. pace: above 1 speaks more slowly; all other numbers are those of the voice."""
    layers, now = [], 0.0
    for length, tune, mouth in WORDS[word]:
        sound = syllable(length * pace, tune, mouth, pitch, size, rough, breath, press)
        layers.append((now, 1, sound))
        now += len(sound) / 44100 - 0.02
    return room(mix(*layers), 0.18, 0.08)


def speaks(name, words, who, sits=MIDDLE, **throat):
    """Registers one effect for each word, in this order."""
    def make(k):
        return say(words[k], **throat)
    make.__doc__ = f"{who}: {' '.join(words)}"
    effect("voices", name, len(words), sits=sits)(make)


# Words with which heroes answer orders, in turn.
BRAM = dict(pitch=128, size=1.08, press=0.7)
COBBLE = dict(pitch=76, size=1.42, rough=0.3, breath=0.2, pace=1.25)
WREN = dict(pitch=232, size=0.84, breath=0.16)
PERCY = dict(pitch=152, size=0.96, press=0.3, breath=0.18)
MORTIMER = dict(pitch=96, size=1.16, press=0.2, breath=0.35, pace=1.2)
OTTOLINE = dict(pitch=208, size=0.88, press=0.65)
HUMPHREY = dict(pitch=104, size=1.14, press=0.3, pace=1.1)
RORY = dict(pitch=262, size=0.78, rough=0.22, press=0.8, pace=0.9)
speaks("bram", ["Haha!", "Aye!", "Hey-ho!"], "Bram", **BRAM)
speaks("cobble", ["Hm.", "Oh!", "Mhm."], "Sir Cobble", **COBBLE)
speaks("wren", ["Mhm.", "Aye!", "Away!"], "Wren", **WREN)
speaks("percy", ["Oh!", "Ahem.", "Aye!"], "Percy", **PERCY)
speaks("mortimer", ["Hm.", "Aye!", "Ooh!"], "Mortimer", **MORTIMER)
speaks("ottoline", ["Aha!", "Ahem.", "Yeah!"], "Ottoline", **OTTOLINE)
speaks("humphrey", ["Hm.", "Mhm.", "Aye!"], "Brother Humphrey", **HUMPHREY)
speaks("rory", ["Yeah!", "Hup!", "Yahoo!"], "Rory", **RORY)
speaks("nimbus", ["Hm.", "Ahem.", "Oh!"], "Master Nimbus", pitch=142, size=0.97, rough=0.25, breath=0.2)
speaks("celandine", ["Mhm.", "Yoo-hoo!", "Oh!"], "Celandine", pitch=246, size=0.82, press=0.35, breath=0.18)
speaks("sable", ["Hm.", "Hm?", "Aha!"], "Sable", pitch=188, size=0.88, press=0.2, breath=0.45)
speaks("garrick", ["Aye!", "Hup!", "Hm."], "Garrick", pitch=108, size=1.14, rough=0.25, press=0.6)
speaks("garrick_wolf", ["Awoo!", "Raah!"], "Garrick under the full moon", pitch=150, size=1.1, rough=0.55, breath=0.25, press=0.8)
speaks("tavish", ["Aye!", "Hup, hup!", "Hey!"], "Tavish", pitch=120, size=1.0, rough=0.3, breath=0.25, press=0.7)
speaks("isolde", ["Ha!", "Away!", "Hm."], "Isolde", pitch=222, size=0.87, press=0.45)

# Words that some heroes say while they fight or cast.
speaks("percy_fights", ["Oh!", "Hm?"], "Percy is sorry about this", BACK, **{**PERCY, "pitch": 172})
speaks("mortimer_fights", ["Mhm.", "Hm."], "Mortimer takes a name down", BACK, **MORTIMER)
speaks("ottoline_thesis", ["Oho!", "Wow!"], "Ottoline lets a large ball go", **OTTOLINE)
speaks("humphrey_slate", ["Om."], "Humphrey sings", **HUMPHREY)
speaks("rory_stripes", ["Raah!"], "Rory slashes", **RORY)

# Words of a tower's crew: when the tower is built, and when it has learnt a skill.
for name, who, words, throat in (
        ("archers", "Archers", ["Hey!", "Aye!", "Aha!", "Mhm."], dict(pitch=206, size=0.9, breath=0.16)),
        ("soldiers", "Soldiers", ["Hup, hup!", "Aye!", "Yeah!", "Hey-ho!"], dict(pitch=134, size=1.02, rough=0.12, press=0.75)),
        ("mages", "Mages", ["Ooh!", "Mhm.", "Aha!", "Oho!"], dict(pitch=150, size=0.98, press=0.25, breath=0.3)),
        ("golems", "Golems", ["Hm.", "Oh!", "Oho!", "Mhm."], dict(pitch=68, size=1.5, rough=0.35, breath=0.2, pace=1.2))):
    speaks(f"{name}_built", words[:2], f"{who}, when the tower stands", **throat)
    speaks(f"{name}_learn", words[2:], f"{who}, when they have learnt their first or second skill", **throat)
