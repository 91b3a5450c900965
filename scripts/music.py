"""Plays the pieces in scripts/music, which are written in ABC notation, with recorded instruments."""
import collections
import math
import pathlib
import re
import subprocess
import sys
import tempfile

import __main__

try:
    import mido
    import numpy as np
except ModuleNotFoundError:
    sys.exit(__main__.__doc__.strip().splitlines()[-1])  # names the packages that the script needs

RATE = 44100
PIECES = pathlib.Path(__file__).resolve().parent / "music"
INSTRUMENTS = "/usr/share/sounds/sf2/FluidR3_GM.sf2"
FADE = 6  # seconds until the last notes and their echo have faded


class Piece:
    """The notes of a piece. The first voice is the melody. Times are in beats, which are quarter notes."""

    def __init__(self, name):
        source = PIECES / (name + ".abc")
        if not source.exists():
            sys.exit(f"There is no sound or piece {name}")
        text = source.read_text("utf-8")
        count, unit = map(int, re.search(r"^M: *(\d+)/(\d+)", text, re.M).groups())
        self.bar = count * 4 / unit
        # Repeats each chord symbol at every eighth note. This gives a track of its own, which is read but not played.
        text = re.sub(r"^K:.*", r"\g<0>\n%%MIDI gchord " + "c" * round(self.bar * 2), text, 1, re.M)
        with tempfile.TemporaryDirectory() as folder:
            file = pathlib.Path(folder, "piece.abc")
            file.write_text(text, "utf-8")
            log = subprocess.run(["abc2midi", file, "-o", file.with_suffix(".mid")], capture_output=True, text=True)
            self.errors = re.findall(r"(?:Warning|Error).*", log.stdout)
            self.midi = mido.MidiFile(file.with_suffix(".mid"))
        tracks = self.midi.tracks
        of_chords = [track for track in tracks if any(event.dict().get("text") == "gchord track" for event in track)]
        self.midi.tracks = [track for track in tracks if track not in of_chords]
        self.chords = [note for track in of_chords for note in self.notes(track)]
        self.voices = [notes for notes in map(self.notes, self.midi.tracks) if notes]
        self.key, self.tempo = (next(event for event in tracks[0] if event.type == kind)
                                for kind in ("key_signature", "set_tempo"))
        self.key, self.tempo = self.key.key, self.tempo.tempo / 1e6
        self.bars = math.ceil(max(end for voice in self.voices for _, end, _ in voice) / self.bar - 0.1)
        self.length = self.bars * self.bar * self.tempo

    def notes(self, track):
        """Returns the (start, end, pitch) of each note of a track, but nothing for percussion."""
        if any(event.type == "program_change" and 112 <= event.program < 120 for event in track):
            return []  # drums that are not on channel 10: they sound at another pitch than written
        at, started, notes = 0, {}, []
        for event in track:
            at += event.time / self.midi.ticks_per_beat
            if event.type not in ("note_on", "note_off") or event.channel == 9:
                continue
            if event.note in started:
                notes.append((round(started.pop(event.note), 2), round(at, 2), event.note))
            if event.type == "note_on" and event.velocity:
                started[event.note] = at
        return sorted(notes)

    def play(self):
        """Returns one round of the piece. What still sounds at its end rings on into its beginning."""
        return wrap(perform(self.midi), round(self.length * RATE))


def wrap(sound, length):
    """Cuts a sound into pieces of this length and mixes them, so that the result can be repeated without a seam."""
    rounds = -(-len(sound) // length)
    rest = [(0, rounds * length - len(sound))] + [(0, 0)] * (sound.ndim - 1)
    return np.pad(sound, rest).reshape(rounds, length, *sound.shape[1:]).sum(axis=0)


def play_chords(instrument, chords, step, length):
    """Plays one chord after the other. `step` and `length` are in seconds."""
    midi = mido.MidiFile(ticks_per_beat=500)  # a tick is a millisecond
    track = midi.add_track("")
    track.append(mido.Message("program_change", program=instrument))
    events = sorted((round((index * step + end * length) * 1000), 1 - end, note)
                    for index, chord in enumerate(chords) for note in chord for end in (0, 1))
    now = 0
    for at, start, note in events:
        track.append(mido.Message("note_on", note=note, velocity=90 * start, time=at - now))
        now = at
    return perform(midi)


def perform(midi):
    """Returns what an orchestra plays, as stereo samples."""
    chance = np.random.default_rng(1)
    for track in midi.tracks:
        for event in track:
            if event.type == "note_on" and event.velocity:  # no musician plays two notes equally loud
                event.velocity = int(np.clip(event.velocity + chance.integers(-4, 5), 1, 127))
        track.append(mido.MetaMessage("end_of_track", time=round(mido.second2tick(FADE, midi.ticks_per_beat, 500000))))
    with tempfile.TemporaryDirectory() as folder:
        notes, sound = folder + "/notes.mid", folder + "/sound"
        midi.save(notes)
        subprocess.run(["fluidsynth", "-q", "-ni", "-g", "0.5", "-r", str(RATE), "-C", "0",
                        "-o", "synth.reverb.room-size=0.6", "-o", "synth.reverb.level=0.5",
                        "-O", "float", "-T", "raw", "-F", sound, INSTRUMENTS, notes], check=True)
        return np.fromfile(sound, np.float32).reshape(-1, 2).astype(float)


Loudness = collections.namedtuple("Loudness", "average loudest peak")


def loudness(sound):
    """Returns the average and the loudest moment in LUFS, and the highest peak in dB. `sound` is a file or samples."""
    file = isinstance(sound, pathlib.Path)
    source = ["-i", sound] if file else ["-f", "f32le", "-ar", str(RATE), "-ac", "2", "-i", "-"]
    if not file:
        sound = sound if sound.ndim == 2 else np.column_stack([sound, sound])
        sound = np.pad(sound, ((RATE, RATE), (0, 0))).astype("<f4").tobytes()
    log = subprocess.run(["ffmpeg", "-nostats", *source, "-af", "ebur128=peak=true", "-f", "null", "-"],
                         input=None if file else sound, capture_output=True, check=True).stderr.decode()
    number = r": +(-?[\d.]+|-?inf|nan)"
    moments = [float(value) for value in re.findall(" M" + number, log)]
    summary = log.rpartition("Summary:")[2]
    return Loudness(float(re.search("I" + number, summary)[1]), max(moments), float(re.search("Peak" + number, summary)[1]))
