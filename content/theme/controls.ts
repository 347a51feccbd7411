/*
 * Paints the controls of the interface: buttons, arrows, tabs, check boxes, bars, the slider
 * handle and the waiting sign. Each exported maker returns a `picture` of fixed size or a `sliced`
 * one, while `sign` and `paintTick` paint onto a context they are given. Painters work from back
 * to front: shadow, body, inner shading, then the edge that covers the seams. Those for sliced
 * pictures measure the right side from `width`.
 */
import { type Context, isolated, linear } from '#content/art/canvas';
import { medallion } from '#content/art/icon';
import { cloud, EDGE, goldEdge, goldLeaf, lacquer, spiral, stud } from '#content/art/ornament';
import { darken, lighten, palette, withAlpha } from '#content/art/palette';
import {
  cartouche,
  disc,
  dropShadow,
  fillShape,
  innerShadow,
  inside,
  mirrored,
  notched,
  outline,
  rounded,
  strokeShape,
} from '#content/art/shapes';
import { picture, sliced } from './picture';

/** The face of a button. `shades` has its colours from top to bottom. */
export const buttonFace = (shades: readonly [string, string, string]) =>
  sliced(112, 68, 48, 2, (context, width) => {
    // The face runs from 5 to 60 in a picture 68 high, which leaves room below for the shadow.
    const face = cartouche(3, 5, width - 6, 55, 18);
    dropShadow(context, face, 4, 0.6);
    fillShape(context, face, linear(context, 0, 5, 0, 60, shades));
    inside(context, face, () => {
      fillShape(
        context,
        rounded(0, 5, width, 25, 0),
        linear(context, 0, 5, 0, 30, [withAlpha('#ffffff', 0.3), withAlpha('#ffffff', 0.04)]),
      );
      mirrored(context, width, () => {
        // Two spirals that curl opposite ways, centred at 25 and 40. With a radius of 7.5 they
        // meet at 32.5, the middle of the face.
        for (const sign of [1, -1]) {
          strokeShape(
            context,
            spiral(23, 32.5 - sign * 7.5, 7.5, sign * 1.9, sign * 1.3),
            withAlpha(lighten(shades[0], 0.5), 0.4),
            1.3,
          );
        }
      });
    });
    // Painted after the gloss and spirals so that it shades them too. The gold edge comes last and
    // covers the rim.
    innerShadow(context, face, darken(shades[2], 0.4), 6, 0.55);
    goldEdge(context, face, 4, 61, 2.6);
  });

/** Thick gold strokes, for the signs on buttons. */
export function sign(context: Context, data: string, width = 6): void {
  // The same path is stroked twice. The first stroke is 3 wider, so 1.5 of it stays visible on
  // each side as an outline. The gold runs from 16 to 48, so the path should lie about there.
  strokeShape(context, outline(data), EDGE, width + 3);
  strokeShape(context, outline(data), linear(context, 0, 16, 0, 48, ['#fffbe0', '#f0cc74']), width);
}

export const roundButton = ([color, data]: readonly [string, string]) =>
  picture(64, 64, (context) => {
    medallion(context, 64, color);
    sign(context, data, 5);
  });

export const backButton = () =>
  picture(88, 88, (context) => {
    medallion(context, 88, '#9c241c');
    const arrow = outline('M21 39L40 23V33C58 32 68 44 64 57C62 63 56 67 48 67C58 60 56 46 40 46V55Z');
    // Stroked before the fill, which covers the inner half, so an outline of 2 remains.
    strokeShape(context, arrow, EDGE, 4);
    fillShape(context, arrow, linear(context, 0, 22, 0, 68, ['#fffbe0', '#e6b858']));
  });

export const pageArrow = (pointsRight: boolean) =>
  picture(64, 80, (context, width) => {
    // The path points left, with its tip at 8. Mirroring sends x to 64 - x, so the tip lands at
    // 56. This must come before any drawing.
    if (pointsRight) context.transform(-1, 0, 0, 1, width, 0);
    const head = outline('M8 40C22 32 34 20 42 6C50 16 46 30 36 40C46 50 50 64 42 74C34 60 22 48 8 40Z');
    dropShadow(context, head, 3);
    strokeShape(context, head, EDGE, 3.5);
    fillShape(context, head, goldLeaf(context, 6, 74));
    const gem = outline('M44 40l7 -7l7 7l-7 7z');
    fillShape(context, gem, '#c23326');
    goldEdge(context, gem, 32, 48, 1.6);
  });

/** A tab of the bottom strip: a tablet hanging from the rail. */
export const hangingTab = (selected: boolean) =>
  sliced(88, 80, 36, 2, (context, width) => {
    // The selected tab hangs 6 lower than the others.
    const bottom = selected ? 75 : 69;
    const right = width - 3;
    // The top lies at -4, outside the picture, so no edge shows where the tab meets the rail. The
    // lower corners are relative steps that add up: 20 across to reach `right`, and 18 down to
    // reach `bottom`.
    const tablet = outline(`M3 -4V${bottom - 18}q0 7 8 8q1 10 12 10H${right - 20}q11 0 12 -10q8 -1 8 -8V-4z`);
    dropShadow(context, tablet, 3, 0.7);
    if (selected) {
      fillShape(context, tablet, linear(context, 0, 0, 0, bottom, ['#e6cf9e', '#fbefcd', '#f3d588']));
      innerShadow(context, tablet, '#b9812c', 8, 0.5);
      goldEdge(context, tablet, -40, bottom, 2.6);
    } else {
      lacquer(context, tablet, -10, bottom + 10, '#6c2018');
      strokeShape(context, tablet, EDGE, 3.6);
      strokeShape(context, tablet, '#a47c3c', 1.6);
    }
    // Shared by both states and painted last, so the studs lie over either finish.
    mirrored(context, width, () => stud(context, 12, 12, 2));
  });

export const innerTab = (selected: boolean) =>
  sliced(72, 64, 28, 20, (context, width) => {
    const tablet = notched(3, 6, width - 6, 52, 7);
    dropShadow(context, tablet, 2, 0.35);
    if (selected) {
      lacquer(context, tablet, 6, 58, '#a3291f');
      goldEdge(context, tablet, 5, 59, 2.2);
    } else {
      fillShape(context, tablet, linear(context, 0, 6, 0, 58, ['#efdcb0', '#dcc08a']));
      strokeShape(context, tablet, '#9a7440', 1.6);
    }
    strokeShape(context, notched(8, 11, width - 16, 42, 6), withAlpha(selected ? '#f4d488' : '#9a7440', 0.35), 1);
  });

export function paintTick(context: Context, size: number): void {
  // The scaling stays inside, so the caller's context is unchanged afterwards. The path is drawn
  // on a grid of 48.
  isolated(context, () => {
    context.scale(size / 48, size / 48);
    const stroke = outline('M5 25L12 19L20 28C26 18 34 9 44 4L45 8C35 17 28 29 22 42H18C15 35 10 29 5 25Z');
    strokeShape(context, stroke, '#0e3418', 4);
    fillShape(context, stroke, linear(context, 0, 4, 0, 42, ['#c4f890', '#3cae48']));
  });
}

export const checkBox = (checked: boolean) =>
  picture(44, 44, (context) => {
    const box = rounded(5, 6, 33, 33, 6);
    fillShape(context, box, '#fdf5de');
    innerShadow(context, box, '#7a5226', 6, 0.5);
    goldEdge(context, box, 0, 42, 2.2);
    // Moved right after the box is done, so just the tick shifts. At size 40 it reaches about
    // 41.5, past the box's edge at 38 but still inside the picture.
    context.translate(4, 0);
    if (checked) paintTick(context, 40);
  });

export const barTrack = () =>
  sliced(48, 28, 16, 2, (context, width) => {
    // The radius is half the height, which makes the ends full half circles.
    const groove = rounded(2, 2, width - 4, 24, 12);
    fillShape(context, groove, linear(context, 0, 2, 0, 26, ['#1a0d09', '#4a2c1e']));
    goldEdge(context, groove, 0, 28, 1.8);
  });

export const barFill = (color: string) =>
  sliced(32, 20, 10, 2, (context, width, height) => {
    // From top to bottom, light to dark, which makes the bar look round. The pale strip painted
    // next is its gloss.
    const shades = [lighten(color, 0.5), lighten(color, 0.1), color, darken(color, 0.3)];
    fillShape(context, rounded(0, 0, width, height, 10), linear(context, 0, 0, 0, height, shades));
    fillShape(context, rounded(6, 2.5, width - 12, 3, 1.5), withAlpha('#ffffff', 0.4));
  });

/** The handle of a slider: a jade ring. */
export const sliderThumb = () =>
  picture(48, 48, (context) => {
    medallion(context, 48, lighten(palette.jade, 0.1));
    stud(context, 24, 24, 6);
  });

/** Three clouds chasing each other. The game turns this picture while the player waits. */
export const spinner = () =>
  picture(154, 154, (context) => {
    // The origin moves to the centre so that `rotate` turns about it, and so the picture stays in
    // place when it is turned.
    context.translate(77, 77);
    strokeShape(context, disc(0, 0, 22), withAlpha(palette.gold, 0.7), 2);
    stud(context, 0, 0, 7);
    for (let turn = 0; turn < 3; turn++) {
      // Rotations add up: the clouds are painted at 120, 240 and 360 degrees.
      context.rotate((Math.PI * 2) / 3);
      cloud(context, -4, -48, -64);
    }
  });
