/** One stroke, pluck or breath. Times are in beats from the beginning of the line. */
export interface Note {
  at: number;
  beats: number;
  /** The pitches in semitones above the "1" of the middle octave. A chord has several, and a drum has 0. */
  pitches: number[];
  /** The pitches of the grace notes before this note. */
  graces: number[];
  /** The pitches to which the note slides without a new stroke. */
  slides: { at: number; pitch: number }[];
  isRolled: boolean;
  /** How hard the note is played, from 0 to 1. */
  force: number;
}

const MAJOR_SCALE = [0, 2, 4, 5, 7, 9, 11];
const FORCES: Record<string, number> = { pp: 0.35, p: 0.47, mp: 0.59, mf: 0.71, f: 0.83, ff: 0.95 };
const ACCENT = 0.14;

const TONE = /([#b]?)([1-7])([',]*)/g;
const SIGN = /(?:\((.*?)\))?(?:\[(.*?)\]|(\/?)([#b]?[1-7][',]*)|([xX0-]))(~?)(!?)/g;
const DYNAMICS = /^([<>]?)([pf]{1,2}|m[pf])$/;

function pitchesOf(tones = ''): number[] {
  return [...tones.matchAll(TONE)].map(([, accidental, degree, octaves = '']) => {
    const semitone = MAJOR_SCALE[Number(degree) - 1] ?? 0;
    let shift = 0;
    if (accidental === '#') shift = 1;
    else if (accidental === 'b') shift = -1;
    return semitone + shift + 12 * (octaves.startsWith(',') ? -octaves.length : octaves.length);
  });
}

/**
 * The loudness of a line at each beat. A dynamic mark, such as `p` for soft, either applies from its position on, or is
 * reached gradually from the previous mark.
 */
class Dynamics {
  private readonly marks = [{ at: 0, force: FORCES.mf ?? 1, isReached: false }];

  mark(at: number, force: number, isReached: boolean): void {
    this.marks.push({ at, force, isReached });
  }

  forceAt(beat: number): number {
    const before = this.marks.findLast(({ at }) => at <= beat);
    const next = this.marks.find(({ at }) => at > beat);
    if (!before) return 0;
    if (!next?.isReached) return before.force;
    return before.force + ((next.force - before.force) * (beat - before.at)) / (next.at - before.at);
  }
}

/**
 * Reads a line in numbered notation. Each word is one beat, divided evenly among its signs. For example, `5 - 6 1'2'` is a 5
 * of two beats, a 6 of one beat, and two notes of half a beat.
 *
 *     1 to 7    the scale; ' and , raise and lower it by an octave, # and b by a semitone
 *     - 0       hold the last note, rest
 *     [15]      a chord
 *     /5        the last note slides to 5, without a new stroke
 *     (35)6     a 6 with grace notes
 *     5~ 5!     a roll or trill, an accent
 *     x X       a drum's stroke, a strong one
 *     p <f      soft from here on; getting louder since the last mark, and strong from here on
 *     |         the end of a bar, which must be full
 */
export function readLine(line: string, beatsPerBar: number): { notes: Note[]; beats: number } {
  const notes: Note[] = [];
  const dynamics = new Dynamics();
  let beat = 0;
  const endBar = () => {
    if (beat % beatsPerBar !== 0) throw new Error(`Bar ${Math.ceil(beat / beatsPerBar)} is not full: ${line}`);
  };

  for (const word of line.split(/\s+/).filter(Boolean)) {
    const [, change, mark = ''] = DYNAMICS.exec(word) ?? [];
    const signs = [...word.matchAll(SIGN)];
    if (word === '|') endBar();
    else if (FORCES[mark]) dynamics.mark(beat, FORCES[mark], change !== '');
    else if (signs.map(([sign]) => sign).join('') !== word) throw new Error(`"${word}" cannot be read: ${line}`);
    else {
      for (const [index, sign] of signs.entries()) addSign(notes, sign, beat + index / signs.length, 1 / signs.length);
      beat++;
    }
  }
  endBar();
  for (const note of notes) note.force = Math.min(1, note.force + dynamics.forceAt(note.at));
  return { notes, beats: beat };
}

function addSign(notes: Note[], sign: RegExpExecArray, at: number, beats: number): void {
  const [, graces, chord, slide, tone, other, roll, accent] = sign;
  const last = notes.at(-1);
  const pitches = pitchesOf(chord ?? tone);
  if (other === '0') return;
  if (other === '-' || slide) {
    // A hold or a slide after a rest is ignored, since there is no note to continue.
    if (!last || last.at + last.beats < at - 0.001) return;
    last.beats += beats;
    for (const pitch of pitches) last.slides.push({ at, pitch });
    return;
  }
  notes.push({
    at,
    beats,
    pitches: other ? [0] : pitches,
    graces: pitchesOf(graces),
    slides: [],
    isRolled: roll !== '',
    force: accent || other === 'X' ? ACCENT : 0,
  });
}
