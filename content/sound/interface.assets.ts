/*
 * Builds the short sounds of the interface from strokes, bells, sweeps and noises placed on a
 * tape. Each entry gives `sound` a name, a number and a callback, and the callback chains its
 * calls on the tape it receives. The first argument of a call is its start time, so sounds overlap
 * freely and their timing does not depend on the order of the chain.
 */
import { sound } from './record';

/**
 * The number after each name is larger than the latest start time in its callback, so a sound that
 * gets a later note may need a larger number too. In `ui/equipcomb`, for example, the last clang
 * starts at 0.44 and the bell at 0.5, well within 1.3.
 */
export default [
  sound('ui/btnclick', 0.2, (tape) => tape.woodblock(0)),
  sound('ui/viewclick', 0.25, (tape) => tape.woodblock(0, 0.8, 660).woodblock(0.06, 0.5, 990)),
  sound('ui/gainsound1', 1.2, (tape) => tape.sweep(0, 2, 7).bell(0.27, 10)),
  sound('ui/gainsound2', 0.5, (tape) => tape.bell(0, 8, 0.7).bell(0.08, 10).bell(0.16, 12, 0.7)),
  sound('ui/equipcomb', 1.3, (tape) => tape.clang(0).clang(0.22, 0.8).clang(0.44, 1, 1550).bell(0.5, 10)),
  sound('ui/resolve', 1.2, (tape) => tape.whoosh(0, 0.7, 1, 1800, 250).sweep(0.25, 9, 4, 0.06, 0.5)),
  sound('ui/recruitfly', 1.1, (tape) => {
    // The strokes speed up: the first gap is 0.16 and each later one is 0.8 times the gap before
    // it. They start at 0, 0.16, 0.288 and so on up to about 0.63, and however many beats are
    // added, they stay below 0.8. Meanwhile the second argument climbs from 0.3 to 0.65.
    for (let beat = 0; beat < 8; beat++) tape.drum(0.8 * (1 - 0.8 ** beat), 0.3 + beat * 0.05, 0.6);
    // The loop has no braces, so this runs once, after all eight strokes are placed. Its start at
    // 0.2 still puts it between the second stroke and the third.
    tape.whoosh(0.2, 0.7);
  }),
  sound('ui/recruitshow', 1.8, (tape) => tape.gong(0).drum(0, 0.7).sweep(0.05, 0, 10, 0.035)),
  sound('ui/fightsuccess', 2.4, (tape) => {
    // `entries()` yields the index first, so `beat` counts 0, 1, 2 and sets the time, while `step`
    // takes 0, 2, 3 and goes to the pluck. Drum and pluck share the start times 0, 0.16 and 0.32.
    for (const [beat, step] of [0, 2, 3].entries()) tape.drum(beat * 0.16, 0.6, 0.7).pluck(beat * 0.16, step);
    // The run 0, 2, 3 arrives at 5 here, with 0 plucked again at the same moment. The wait from
    // 0.32 to 0.5 is slightly longer than the 0.16 between the earlier strokes, which sets the
    // arrival apart. The sweep then takes over from 5.
    tape.gong(0.5).pluck(0.5, 5).pluck(0.5, 0).flute(0.5, 5, 1.2).sweep(0.7, 5, 10);
  }),
];
