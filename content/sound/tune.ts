/*
 * Turns a tune written as text lines into timed notes for each player. Each verse is as long as
 * its longest line; shorter lines repeat to fill it, and a player without a line rests. Positions
 * are counted in beats across the verses and become seconds only when a note is stored, while the
 * verse's key shifts the pitches. The result has one part per player and the total length, the
 * shape that `perform.ts` takes.
 */
import { INSTRUMENTS } from './instruments';
import { type Note, readLine } from './notation';
import type { Part } from './perform';

/**
 * Semitones added to each written pitch. A, B and bB shift down instead of up, so no key moves a
 * line further than 7 semitones.
 */
const KEYS = { C: 0, D: 2, E: 4, F: 5, G: 7, A: -3, B: -1, bB: -2, bE: 3 };

export interface Player {
  plays: keyof typeof INSTRUMENTS;
  volume: number;
}

/** A section of a tune. `notation.ts` explains how to write a line. A line that is shorter than the others repeats. */
export interface Verse<Name extends string> {
  key: keyof typeof KEYS;
  lines: Partial<Record<Name, string>>;
}

export interface Tune<Name extends string> {
  beatsPerMinute: number;
  beatsPerBar: number;
  players: Record<Name, Player>;
  verses: Verse<Name>[];
}

/** Returns the notes of each musician, and the length of the tune in seconds. */
export function arrange<Name extends string>(tune: Tune<Name>): { parts: Part[]; seconds: number } {
  const beatSeconds = 60 / tune.beatsPerMinute;
  const names = Object.keys(tune.players) as Name[];
  const notes = new Map<Name, Note[]>(names.map((name) => [name, []]));
  let start = 0;
  for (const { key, lines } of tune.verses) {
    const read = names.flatMap((name) => {
      const line = lines[name];
      return line === undefined ? [] : [{ name, ...readLine(line, tune.beatsPerBar) }];
    });
    const beats = Math.max(...read.map((line) => line.beats));
    for (const line of read) {
      // Only whole repeats fit: in a verse of 16 beats a line of 4 plays four times, while a line
      // of 6 throws.
      if (beats % line.beats !== 0) throw new Error(`${line.name} has ${line.beats} beats of ${beats}`);
      for (let from = 0; from < beats; from += line.beats) {
        // At 120 beats per minute, beat 1 of a repeat from beat 4, in a verse that starts at beat
        // 16, falls at (16 + 4 + 1) * 0.5 = 10.5 seconds.
        const timeOf = (beat: number) => (start + from + beat) * beatSeconds;
        const pitchOf = (pitch: number) => pitch + KEYS[key];
        notes.get(line.name)?.push(
          ...line.notes.map((note) => ({
            ...note,
            at: timeOf(note.at),
            beats: note.beats * beatSeconds,
            pitches: note.pitches.map(pitchOf),
            graces: note.graces.map(pitchOf),
            slides: note.slides.map(({ at, pitch }) => ({ at: timeOf(at), pitch: pitchOf(pitch) })),
          })),
        );
      }
    }
    start += beats;
  }
  const parts = names.map((name) => {
    const { plays, volume } = tune.players[name];
    return { instrument: INSTRUMENTS[plays], volume, notes: notes.get(name) ?? [] };
  });
  return { parts, seconds: start * beatSeconds };
}
