"""Animals and plants beside the road, and the rotroot."""
from dsp import band, blast, body, curve, even, high, hit, low, mix, noise, room, sine, swell, voice, wander
import dsp
from effect import BACK, CROWD, effect
from enemies import fall, shape


@effect("battle", "griffin_cry", 2, loud=-16)
def griffin_cry(k):
    """An eagle's 'kee-arr' with a lion behind it, and two strokes of large wings."""
    d = (0.62, 0.56)[k]
    f = (880, 960)[k]
    line = curve(d, (0, f * 0.9), (0.06, f * 1.5), (d * 0.45, f * 1.35), (d, f * 0.55), log=True)
    cry = even(voice(d, line, [(0, "i"), (d * 0.4, "ae"), (d, "a")], 0.66, 0.4, 0.25, 0.9) * shape(d, 0.015, 0.5))
    growl = even(voice(d, curve(d, (0, 92), (d, 70)), [(0, "uh"), (d, "o")], 1.3, 0.9, 0.2, 0.8) * shape(d, 0.08, 0.6))

    def stroke():
        return even(low(high(noise(0.2), 90), 700) * swell(0.2, 0.4, 1.3))
    return room(mix((0.08, 1, cry), (0.1, 0.35, growl), (0, 0.7, stroke()), (0.3, 0.6, stroke())), 0.3, 0.14)


@effect("battle", "sheep_bleat", 3, loud=-17)
def sheep_bleat(k):
    """'Me-e-eh', not amused at all."""
    d = (0.55, 0.44, 0.66)[k]
    f = (330, 385, 290)[k]
    line = curve(d, (0, f * 0.92), (0.07, f * 1.08), (d, f * 0.86), log=True) * (1 + 0.045 * sine((9.5, 11, 8.6)[k], d))
    bleat = voice(d, line, [(0, "u"), (0.07, "ae"), (d, "ae")], 0.92, 0.35, 0.12, 0.9)
    return even(bleat * (0.72 + 0.28 * sine((9.5, 11, 8.6)[k], d)) * shape(d, 0.05, 0.75))


def creak(d, f):
    """Old wood that is asked to bend."""
    def grain():
        g = f * dsp.rng.uniform(0.9, 1.25)
        return body(0.05, [g, g * 2.3, g * 4.1], [0.035, 0.02, 0.01])
    steps, at, pause = [], 0.0, 0.045
    while at < d:
        steps.append((at, 0.6 + 0.4 * dsp.rng.uniform(0, 1), grain()))
        at += pause
        pause *= 0.93 if at < d / 2 else 1.09
    return even(mix(*steps))


@effect("battle", "roots", 2, loud=-17, sits=BACK)
def roots(k):
    """Roots push up through the ground: a creak, and earth that gives way."""
    d = (0.6, 0.52)[k]
    earth = even(band(noise(d, 1), 120, 1500) * swell(d, 0.5, 1.4))
    return mix((0, 1, creak(d, (310, 270)[k])), (0.05, 0.6, earth))


@effect("battle", "ent_step", 2, sits=CROWD)
def ent_step(k):
    """A tree puts a foot down: a heavy, soft thump, and wood that creaks under the weight."""
    thump = blast(0.2, (72, 66)[k], 0.5)
    turf = even(low(high(noise(0.16), 150), 1100) * hit(0.16, 0.004, 0.12))
    return room(mix((0, 0.9, thump), (0, 0.3, turf), (0.03, 0.4, creak(0.22, (240, 210)[k]))), 0.14, 0.08)


@effect("battle", "die_ent", 2, loud=-16)
def die_ent(k):
    """A long 'hroom' through a hollow trunk, a crack, and leaves that come down later."""
    d = (0.75, 0.85)[k]
    f = (84, 76)[k]
    line = curve(d, (0, f), (0.2, f * 1.3), (d, f * 0.6), log=True) * (1 + wander(d, 8, 0.03))
    groan = even(voice(d, line, [(0, "o"), (0.3, "u"), (d, "o")], 1.5, 0.8, 0.2, 0.7) * shape(d, 0.06, 0.6))
    crack = even(band(noise(0.09), 400, 5200) * hit(0.09, 0.001, 0.07))
    leaves = even(high(noise(0.5), 3200) * swell(0.5, 0.3, 1.5))
    return room(mix((0, 1, groan), (0.1, 0.6, creak(0.5, 190)), (d * 0.8, 0.7, crack), (d * 0.85, 0.8, fall(90, 0.35)),
                    (d * 0.75, 0.2, leaves)), 0.3, 0.12, 2200)
