"""Mends the two faults of the recorded man.

His readings are glued together from pieces of many sentences, and the mouth jumps where two pieces meet: smooth_joins.
His recording fades out from 5 kHz on, so he sounds as if he spoke through a scarf: lift_top, overtones, consonants.
"""
import numpy as np
from scipy import ndimage, signal

from synth import RATE, band, curve, dice, noise

READING_RATE = 16000
JOIN_REACH = 0.03           # seconds before and after a join in which the mouth glides
MOST_CHANGE = 2.3           # a glide changes a band's power by at most e to this: 10 dB

# The hiss of each consonant: lowest and highest hertz, strength beside that of the whole sentence,
# and where in the phone it begins (a t is silent until the tongue lets go).
HISSES = {
    "s": (5000, 11000, 0.42, 0.0), "z": (5000, 10000, 0.18, 0.0), "c": (5000, 11000, 0.40, 0.4),
    "sh": (3500, 8500, 0.24, 0.0), "zh": (3500, 8000, 0.12, 0.0), "sch": (4000, 9500, 0.32, 0.0), "ch": (4000, 9500, 0.32, 0.4),
    "f": (4000, 11000, 0.08, 0.0), "h": (4000, 8000, 0.04, 0.0),
    "t": (4500, 10000, 0.12, 0.7), "tt": (5000, 10500, 0.26, 0.55), "dd": (5000, 10000, 0.12, 0.65), "k": (4000, 8000, 0.06, 0.7),
}


def _rms(x):
    return np.sqrt(np.mean(x ** 2)) + 1e-9


def _strength(x, seconds):
    """How strong a clip is around each of its samples."""
    return np.sqrt(ndimage.gaussian_filter1d(x ** 2, seconds * RATE) + 1e-12)


def mouth_shapes(x, size=400, hop=40):
    """Times, spectra, and the logarithm of their power without the ripple of the pitch."""
    _, times, spectra = signal.stft(x, READING_RATE, nperseg=size, noverlap=size - hop)
    return times, spectra, np.log(ndimage.gaussian_filter(np.abs(spectra) ** 2, (2.5, 1)) + 1e-11)


def smooth_joins(x, joins):
    """Lets the mouth glide over each join (seconds) from its shape before to its shape after."""
    times, spectra, shapes = mouth_shapes(x)
    glided = shapes.copy()
    for join in joins:
        first, last = np.clip(np.searchsorted(times, (join - JOIN_REACH, join + JOIN_REACH)), 0, len(times) - 1)
        glided[:, first:last + 1] = np.linspace(glided[:, first], glided[:, last], last + 1 - first, axis=1)
    gain = np.exp(np.clip(glided - shapes, -MOST_CHANGE, MOST_CHANGE) / 2)
    return signal.istft(spectra * gain, READING_RATE, nperseg=400, noverlap=360)[1][:len(x)]


def lift_top(x):
    """Gives back what the recording still holds, faintly, between 4.5 and 7 kHz."""
    decibels = np.array([0, 0, 5, 9, 14, 14, 0])
    taps = signal.firwin2(129, [0, 4200, 5000, 6000, 6700, 7200, 8000], 10 ** (decibels / 20), fs=READING_RATE)
    return signal.fftconvolve(x, taps, "same")


def overtones(x):
    """Carries the voice on up to 11 kHz. The new overtones are made of its own, so they keep its pitch and are no hiss."""
    upper = band(x, 2000, 5000, 4)
    wave = signal.hilbert(upper)
    size, phase = np.abs(wave), np.angle(wave)
    doubled = band(size * np.cos(2 * phase), 5000, 9000, 3)
    tripled = band(size * np.cos(3 * phase), 7500, 11500, 3)
    # A sh is strong in that region already and must not whistle: it gets no more than a loud vowel.
    gain = np.minimum(1, 0.3 * _rms(x) / _strength(upper, 0.005))
    return x + gain * (0.42 * doubled + 0.2 * tripled)


def consonants(x, spans, body):
    """Adds the hiss of s, sh, t and their kin. spans: (phone, first second, last second)."""
    seconds = len(x) / RATE
    breath = noise(seconds, dice("consonants"))
    size = 1 + (body - 1) * 0.4                             # a bigger mouth hisses only a little deeper
    out = x.copy()
    for phone, begin, end in spans:
        hiss = HISSES.get(phone) or HISSES.get(phone[:-1])  # a soft consonant has its last letter doubled
        if not hiss:
            continue
        lowest, highest, strength, share = hiss
        begin += share * (end - begin)
        rise = (0.15 if share else 0.35) * (end - begin)
        force = curve(seconds, [(begin, 0), (begin + rise, 1), (end - 0.3 * (end - begin), 1), (end, 0)], 0.004)
        air = band(breath, lowest * size, highest * size, 3)
        out += force * air * strength * _rms(x) / _rms(air)
    return out
