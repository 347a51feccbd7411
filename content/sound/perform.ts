import type { SpessaSynthProcessor } from 'spessasynth_core';
import { SeededRandom } from '#framework/util/SeededRandom';
import type { Instrument } from './instruments';
import type { Note } from './notation';
import { BLOCK, Orchestra, seat } from './Orchestra';
import { SAMPLE_RATE } from './Tape';

const MIDDLE_C = 60;
/** The MIDI controller for reverb. */
const REVERB = 91;

/** How many MIDI channels there are: enough for 15 players of plucked strings. */
const CHANNELS = 64;

const GRACE_SECONDS = 0.07;
const ROLL_SECONDS = 0.08;
const TRILL_SECONDS = 0.12;
/**
 * The time between two strings of a chord. If all strings were plucked at the same moment, the chord would sound like a
 * bang.
 */
const SPREAD_SECONDS = 0.02;
const SLIDE_SECONDS = 0.12;
/** The length of a slide within an ornament. */
const QUICK_SLIDE_SECONDS = 0.04;
/** Blown and bowed notes swell if they are longer than this. The longer the note, the more it swells. */
const SHORT_SECONDS = 0.6;
/** A loop starts this long before its first beat, so that the first stroke is heard whole. */
const LEAD_SECONDS = 0.05;
/** Sounds may start this many seconds before the loop. That part is moved to the loop's end. */
const EARLY_SECONDS = 0.4;
/** How long sounds may ring on after the loop. This part is moved to the loop's beginning. */
const TAIL_SECONDS = 5;

/** What one musician plays. Times are in seconds, and pitches in semitones above middle C. */
export interface Part {
  instrument: Instrument;
  volume: number;
  notes: Note[];
}

/** A note without ornaments. An ornamented note consists of several strokes. */
interface Stroke extends Omit<Note, 'graces' | 'isRolled'> {
  slides: { at: number; pitch: number; isQuick?: boolean }[];
}

/** Flutes and fiddles slide through an ornament without a new stroke. */
function slurred({ at, pitches, graces, isRolled, slides, ...note }: Note): Stroke {
  const [pitch = 0] = pitches;
  const early = graces.length * GRACE_SECONDS;
  const run = [...graces, pitch].map((tone, index) => ({ at: at - early + index * GRACE_SECONDS, pitch: tone }));
  const turns = isRolled ? Math.floor(note.beats / TRILL_SECONDS) : 0;
  const trill = Array.from({ length: turns }, (_, turn) => ({
    at: at + turn * TRILL_SECONDS,
    pitch: pitch + (turn % 2) * 2,
  }));
  const ornament = [...run.slice(1), ...trill].map((tone) => ({ ...tone, isQuick: true }));
  return {
    ...note,
    at: at - early,
    beats: note.beats + early,
    pitches: graces.length > 0 ? graces.slice(0, 1) : pitches,
    slides: [...ornament, ...slides],
  };
}

/** Plucked strings and drums play each note of an ornament as a separate stroke. */
function struck({ at, beats, graces, isRolled, force, ...note }: Note): Stroke[] {
  const count = isRolled ? Math.ceil(beats / ROLL_SECONDS) : 1;
  // Play the strokes of a roll more softly, since many quick strokes sound as loud as a single stronger one.
  const even = isRolled ? force * 0.8 : force;
  return [
    ...graces.map((grace, index) => ({
      at: at - (graces.length - index) * GRACE_SECONDS,
      beats: GRACE_SECONDS,
      pitches: [grace],
      slides: [],
      force: force * 0.8,
    })),
    ...Array.from({ length: count }, (_, index) => ({
      ...note,
      at: at + (index * beats) / count,
      beats: beats / count,
      force: index % 2 ? even * 0.85 : even,
    })),
  ];
}

/** A MIDI channel that plays one stroke at a time. */
class Voice {
  private stroke: Stroke | undefined;
  private keys: number[] = [];
  private readonly isHeld: boolean;

  constructor(
    private readonly synth: SpessaSynthProcessor,
    private readonly channel: number,
    private readonly instrument: Instrument,
    private readonly volume: number,
  ) {
    this.isHeld = instrument.touch === 'breath' || instrument.touch === 'bow';
    seat(synth, channel, instrument);
    synth.controllerChange(channel, REVERB, 70);
  }

  begin(stroke: Stroke): void {
    this.end();
    this.stroke = stroke;
    this.shape(stroke.at);
  }

  /**
   * Keeps the current stroke going: strikes the strings of a chord one after another, slides to other pitches, lets a
   * long breath swell, and ends the note in time.
   */
  shape(time: number): void {
    if (!this.stroke) return;
    const { at, beats, pitches, slides, force } = this.stroke;
    const age = time - at;
    if (age > beats + (this.instrument.rings ?? 0)) {
      this.end();
      return;
    }

    const [first = 0] = pitches;
    let pitch = first;
    for (const slide of slides) {
      const seconds = slide.isQuick ? QUICK_SLIDE_SECONDS : SLIDE_SECONDS;
      const share = Math.min(1, Math.max(0, (time - slide.at) / seconds));
      pitch += (slide.pitch - pitch) * share;
    }
    let gain = this.volume * this.instrument.gain;
    if (this.isHeld && beats > SHORT_SECONDS) {
      pitch += (this.instrument.vibrato ?? 0) * Math.min(1, Math.max(0, age - 0.3)) * Math.sin(age * 34);
      const swell = 0.3 * Math.min(1, (beats - SHORT_SECONDS) / 1.2);
      gain *= 1 - swell + swell * Math.sin(Math.PI * (age / beats) ** 0.7);
    }
    const channel = this.synth.midiChannels[this.channel];
    channel?.setSystemParameter('fineTune', (pitch - first) * 100);
    channel?.setSystemParameter('gain', gain);

    const begun = this.isHeld ? pitches.length : 1 + Math.floor(age / SPREAD_SECONDS);
    for (const tone of pitches.slice(this.keys.length, begun)) {
      const key = this.instrument.key ?? MIDDLE_C + tone;
      this.synth.noteOn(this.channel, key, Math.round(force * 127));
      this.keys.push(key);
    }
  }

  private end(): void {
    for (const key of this.keys) this.synth.noteOff(this.channel, key);
    this.keys = [];
    this.stroke = undefined;
  }
}

type Sides = [left: Float32Array, right: Float32Array];

interface Cue {
  voice: Voice | undefined;
  stroke: Stroke;
}

/** Gives each musician voices, and decides which voice plays which stroke. The cues are sorted by time. */
function cuesOf(synth: SpessaSynthProcessor, parts: readonly Part[]): { voices: Voice[]; cues: Cue[] } {
  const random = new SeededRandom('perform');
  const humanly = (amount: number) => (random.next() * 2 - 1) * amount;
  const voices: Voice[] = [];
  const cues = parts.flatMap(({ instrument, volume, notes }) => {
    // Plucked strings need more voices, since one rings on while the next is plucked.
    const own = Array.from({ length: instrument.touch === 'pluck' ? 4 : 2 }, () => {
      // Skips the channels that only play drum kits: the tenth, and every sixteenth after that.
      const channel = voices.length + Math.floor((voices.length + 6) / 15);
      const voice = new Voice(synth, channel, instrument, volume);
      voices.push(voice);
      return voice;
    });
    const strokes = notes.flatMap((note) =>
      instrument.touch === 'breath' || instrument.touch === 'bow' ? slurred(note) : struck(note),
    );
    return strokes.map((stroke, index) => {
      const early = (instrument.speaksAfter ?? 0) + humanly(0.006);
      const force = Math.min(1, stroke.force + humanly(0.03));
      return {
        voice: own[index % own.length],
        stroke: { ...stroke, at: stroke.at - early, beats: stroke.beats + early, force },
      };
    });
  });
  cues.sort((a, b) => a.stroke.at - b.stroke.at);
  return { voices, cues };
}

/** Plays the parts once, from `EARLY_SECONDS` before the loop's start until the last sounds have faded. */
function record(synth: SpessaSynthProcessor, parts: readonly Part[], seconds: number): Sides {
  const { voices, cues } = cuesOf(synth, parts);
  const whole = Math.ceil(((EARLY_SECONDS + seconds + TAIL_SECONDS) * SAMPLE_RATE) / BLOCK) * BLOCK;
  const left = new Float32Array(whole);
  const right = new Float32Array(whole);
  for (let start = 0; start < whole; start += BLOCK) {
    const time = start / SAMPLE_RATE - EARLY_SECONDS - LEAD_SECONDS;
    for (const voice of voices) voice.shape(time);
    while (cues[0] && cues[0].stroke.at <= time) {
      const cue = cues.shift();
      cue?.voice?.begin(cue.stroke);
    }
    synth.process(left, right, start, BLOCK);
  }
  return [left, right];
}

/** Mixes the channels into a loop. What lies before its start or after its end is added at the other end. */
function foldIntoLoop([left, right]: Sides, seconds: number): Float32Array {
  const length = Math.round(seconds * SAMPLE_RATE);
  const early = Math.round(EARLY_SECONDS * SAMPLE_RATE);
  const loop = new Float32Array(length);
  for (let index = 0; index < left.length; index++) {
    const place = (index - early + length) % length;
    loop[place] = (loop[place] ?? 0) + (left[index] ?? 0) + (right[index] ?? 0);
  }
  return loop;
}

/** Records the parts as a loop that is `seconds` long. */
export async function perform(parts: readonly Part[], seconds: number): Promise<Float32Array> {
  const synth = (await Orchestra.gather()).synth();
  while (synth.midiChannels.length < CHANNELS) synth.createMIDIChannel();
  // New channels are silent until the synthesizer is reset.
  synth.reset();
  return foldIntoLoop(record(synth, parts, seconds), seconds);
}
