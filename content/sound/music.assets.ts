import { music } from './record';
import type { Tape } from './Tape';

/**
 * Calls `play` for each note of a tune in numbered notation, one sign to a beat: 1 2 3 5 6 are the scale, ' and , raise
 * and lower by an octave, - holds the note and 0 is a rest.
 */
function notes(tune: string, play: (beat: number, step: number, beats: number) => void): void {
  const signs = tune.split(/[\s|]+/).filter(Boolean);
  for (const [beat, sign] of signs.entries()) {
    const degree = '12356'.indexOf(sign.charAt(0));
    if (degree < 0) continue;
    const held = [...signs.slice(beat + 1), ''].findIndex((next) => next !== '-');
    play(beat, degree + (sign.endsWith("'") ? 5 : 0) - (sign.endsWith(',') ? 5 : 0), held + 1);
  }
}

const CITY_BEAT = 0.42;
const CITY_VERSE = `3 - 3 5 6 1' 1' 6 | 5 - 5 6 5 - - - | 6 - 5 3 2 - 3 5 | 2 - - 1 2 - - - |
                    3 - 2 3 5 - 6 5 | 3 - 2 1 6, - - - | 1 - 2 3 2 1 6, 5, | 1 - - - - - 0 0`;
const CITY_ANSWER = `6 - - - 1' - 2' - | 1' - 6 - 5 - - - | 3 - 5 - 6 - 5 3 | 2 - - - - - 0 0 |
                     5 - - 6 3 - 2 - | 1 - 2 - 6, - - - | 2 - 3 - 2 - 6, - | 1 - - - - - 0 0`;
const CITY_BASS = [-5, -7, -6, -4, -5, -6, -4, -5];

function city(tape: Tape): void {
  notes(CITY_VERSE, (beat, step) => tape.pluck(beat * CITY_BEAT, step, beat % 2 ? 0.75 : 1));
  notes(CITY_ANSWER, (beat, step, beats) =>
    tape.flute((64 + beat) * CITY_BEAT, step + 5, beats * CITY_BEAT + 0.1, 0.6),
  );
  for (const [bar, root] of [...CITY_BASS, ...CITY_BASS].entries()) {
    const figure = bar < 8 ? [0, 3] : [0, 3, 5, 3];
    for (const [index, step] of figure.entries())
      tape.pluck((bar * 8 + (index * 8) / figure.length) * CITY_BEAT, root + step, 0.5);
    if (bar % 2) tape.woodblock((bar * 8 + 6) * CITY_BEAT, 0.07, 700);
  }
  tape.sweep(62.5 * CITY_BEAT, 0, 9, 0.06, 0.3).bell(0, 10, 0.25);
}

const FIGHT_BEAT = 0.235;
const FIGHT_VERSE = `6, - 6, 1 2 - 3 - | 2 1 6, - 6, - - - | 3 - 3 5 6 - 5 3 | 2 - 3 - - - 0 0 |
                     6 - 6 5 3 - 5 - | 3 2 1 - 2 - - - | 3 - 2 1 6, - 5, - | 6, - - - - - 0 0`;
const FIGHT_BASS = [-6, -6, -8, -8, -6, -9, -7, -6];

function fight(tape: Tape): void {
  notes(FIGHT_VERSE, (beat, step, beats) => {
    // The lute holds a long note by plucking it again and again.
    const strokes = beats > 2 ? beats * 2 : 1;
    for (let stroke = 0; stroke < strokes; stroke++)
      tape.pluck((beat + stroke / 2) * FIGHT_BEAT, step, stroke ? 0.4 : 1);
    tape
      .flute((64 + beat) * FIGHT_BEAT, step + 5, beats * FIGHT_BEAT + 0.08, 0.7)
      .pluck((64 + beat) * FIGHT_BEAT, step, 0.5);
  });
  for (const [bar, root] of [...FIGHT_BASS, ...FIGHT_BASS].entries()) {
    const time = (beat: number) => (bar * 8 + beat) * FIGHT_BEAT;
    for (const beat of [0, 3, 4]) tape.drum(time(beat), beat ? 0.25 : 0.4).pluck(time(beat), root, 0.5);
    for (const beat of [2, 6]) tape.woodblock(time(beat), 0.12);
    if (bar % 4 === 3) for (const beat of [6, 6.5, 7, 7.5]) tape.drum(time(beat), 0.22, 0.6);
    if (bar % 8 === 0) tape.gong(time(0), 0.4);
  }
}

export default [music('city', 128 * CITY_BEAT, city), music('fight', 128 * FIGHT_BEAT, fight)];
