/*
 * Draws titles, portrait borders and chat bubbles from the plain data of a look. Each painter lays
 * its shapes back to front, so halos, plumes and wide dark strokes go down first and the brighter
 * shapes cover their inner parts. `titlePicture` and `bubbleSample` give finished pictures,
 * `borderLayer` gives a layer to be painted at a given time, and `paintBubble` draws on a context
 * that its caller has already placed.
 */
import { type Context, draw, isolated, linear } from '#content/art/canvas';
import { embers, type Layer } from '#content/art/effect/index';
import { glint, polar } from '#content/art/effect/strokes';
import { glyph } from '#content/art/icon';
import { cloud, EDGE, goldEdge, goldLeaf, lacquer, stud } from '#content/art/ornament';
import { darken, lighten, withAlpha } from '#content/art/palette';
import {
  cartouche,
  disc,
  fillShape,
  halo,
  innerShadow,
  inside,
  mirrored,
  outline,
  rounded,
  strokeShape,
} from '#content/art/shapes';
import { lettering } from '#content/art/wordArt';
import type { BorderLook, Honour, TitleLook } from './looks.data';

const TURN = Math.PI * 2;

/** A gilt plume along the x axis. */
function plume(context: Context, length: number, color: string): void {
  const shape = outline(
    `M0 0Q${length * 0.45} ${-length * 0.34} ${length} ${-length * 0.1}Q${length * 0.55} ${length * 0.24} 0 0z`,
  );
  strokeShape(context, shape, EDGE, 2);
  fillShape(context, shape, linear(context, 0, 0, length, 0, [color, lighten(color, 0.3), '#ffe9a0']));
}

function badge(context: Context, x: number, y: number, radius: number, look: Honour): void {
  lacquer(context, disc(x, y, radius), y - radius, y + radius, darken(look.color, 0.25));
  goldEdge(context, disc(x, y, radius), y - radius, y + radius, radius / 8);
  glyph(context, look.glyph, x, y, radius * 1.5, '#ffe08a');
}

/** A title's board, 180 x 48, with its emblem. The higher grades have clouds and plumes. */
export const titlePicture = (look: TitleLook) =>
  draw(
    180,
    48,
    (context) => {
      const board = cartouche(20, 9, 152, 31, 13);
      if (look.grade >= 3) {
        // Halo and plumes come before the lacquer, so the board covers the plume roots at (150,
        // 25) and their outer parts show around its right end.
        halo(context, board, '#ffc850', 8, 0.9);
        for (const angle of [-0.75, -0.3, 0.25, 0.75]) {
          isolated(context, () => {
            context.translate(150, 25);
            context.rotate(angle);
            plume(context, 30, look.color);
          });
        }
      }
      lacquer(context, board, 9, 44, look.color);
      goldEdge(context, board, 9, 40, 1.8);
      if (look.grade >= 2) {
        cloud(context, 56, 9, 28);
        cloud(context, 152, 40, -28);
      }
      badge(context, 24, 24, 19, look);
      lettering(context, look.name, 103, 24, { size: 26, tone: look.tone });
    },
    2,
  );

/** A portrait border: a ring for a head of 100, with an emblem on top. Light runs around it. */
export function borderLayer(look: BorderLook): Layer {
  const sparks = embers('#ffd860', 96, 96, 7);
  return {
    reach: [64, 64, 64, 60],
    paint(context, time, random) {
      const ring = disc(0, 0, 46);
      if (look.grade >= 3) halo(context, ring, '#ffc850', 16, 0.6 + 0.3 * Math.sin(time * Math.PI));
      mirrored(context, 0, () => {
        // Grade 1 gets no plumes, grade 2 three and grade 3 six in each pass. They start at angle
        // 0.75 and step back by 0.3, so the sixth sits at -0.75.
        for (let index = 0; index < (look.grade - 1) * 3; index++) {
          isolated(context, () => {
            const angle = 0.75 - index * 0.3;
            context.translate(...polar(angle, 45));
            // The sway goes through one full sine while time runs from 0 to 1, so the end leads
            // back into the start. Adding `index` keeps neighbouring plumes out of step.
            context.rotate(angle - 1.1 + 0.06 * Math.sin(time * TURN + index));
            plume(context, 20, look.color);
          });
        }
      });
      strokeShape(context, ring, EDGE, 11);
      strokeShape(
        context,
        ring,
        linear(context, 0, -50, 0, 50, [lighten(look.color, 0.35), look.color, darken(look.color, 0.2)]),
        9,
      );
      for (const radius of [42, 50]) strokeShape(context, disc(0, 0, radius), goldLeaf(context, -50, 50), 1.8);
      for (let index = 0; index < 12; index++) stud(context, ...polar((index / 12) * TURN, 46), 1.3);
      mirrored(context, 0, () =>
        cloud(context, 33, 41, 36, look.grade === 1 ? { fill: lighten(look.color, 0.6) } : {}),
      );
      badge(context, 0, -46, 11 + look.grade * 1.5, look);
      // Two glints half a turn apart each travel half a turn while time runs from 0 to 1. Each
      // ends where the other began, so the loop has no jump. Their size grows from 3 to 7 at half
      // time and shrinks back.
      for (const start of [0, 0.5])
        glint(context, ...polar((start + time / 2) * TURN, 47), 3 + 4 * Math.sin(time * Math.PI), '#ffe9a0');
      // Moves the origin to the foot of the ring for the embers. Nothing here undoes the move, so
      // it has to stay after the other drawing.
      context.translate(0, 46);
      if (look.grade >= 3) sparks.paint(context, time, random);
    },
  };
}

/** Paints a chat bubble. It stretches in the middle, so its decoration stays within 30 of the corners. */
export function paintBubble(context: Context, { color, glyph: sign }: Honour, width: number, height: number): void {
  const body = rounded(7, 14, width - 14, height - 28, 14);
  fillShape(context, body, linear(context, 0, 14, 0, height, [lighten(color, 0.97), lighten(color, 0.84)]));
  innerShadow(context, body, color, 7, 0.35);
  inside(context, body, () =>
    strokeShape(context, rounded(12, 19, width - 24, height - 38, 10), withAlpha(color, 0.35), 1),
  );
  strokeShape(context, body, darken(color, 0.5), 4);
  strokeShape(context, body, lighten(color, 0.15), 2.4);
  // A look without an emblem stops here with its plain body, and gets no cloud or glints either.
  if (!sign) return;
  // At size 26 around 15 the emblem spans 2 to 28, inside the 30 that a corner keeps when the
  // bubble stretches.
  glyph(context, sign, 15, 15, 26, [lighten(color, 0.5), color]);
  cloud(context, width - 15, height - 14, -28, { fill: lighten(color, 0.55), line: darken(color, 0.5) });
  glint(context, width - 12, 15, 7, color);
  glint(context, 11, height - 15, 5, color);
}

/** The bubble with a few words in it, for the appearance window. */
export const bubbleSample = (look: Honour, width: number, words: string) =>
  draw(
    width,
    84,
    (context) => {
      paintBubble(context, look, width, 84);
      lettering(context, words, width / 2, 42, { size: 24, tone: 'ink' });
    },
    2,
  );
