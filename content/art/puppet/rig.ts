/*
 * Cuts a hero into separately painted pieces and describes how they hang on a skeleton. `buildRig`
 * paints each piece about its own joint and gets back a function that makes slots for it, so one
 * picture can serve both arms, both legs or a pair of weapons. `bonesOf` sets out the joints from
 * the measures in `limbs`. Slots, bones and pictures are tied together only by their names, so a
 * name has to be changed everywhere at once. The order of the slots is the order of the layers,
 * from back to front.
 */
import type { Canvas } from '@napi-rs/canvas';
import type { ArmatureData, Box } from '#engine/formats';
import { draw, linear } from '../canvas';
import { withAlpha } from '../palette';
import * as body from './body';
import { Carver, LAMP } from './Carver';
import type { Look } from './look';
import * as profile from './profile';
import { BOW, bowstring, weapons } from './weapons';

/** Rig units for each stage unit. Pieces have one pixel for each rig unit, so this is their density too. */
export const DENSITY = 2.5;

/** Lengths of the limbs and heights of the joints, in rig units. */
export const limbs = { hipHeight: 170, thigh: 80, shin: 70, ankle: 24, hipSpread: 11, upperArm: 54, forearm: 58 };

/**
 * Head and beard are painted larger by this factor, and the joints on the head move outwards with
 * it. Plumes and streamers keep their size; only the points where they are tied shift.
 */
const HEAD_SCALE = 1.16;

/** A puppet in rig units: its cut pieces and how they are knotted together. */
export interface Rig extends Pick<ArmatureData, 'bones' | 'slots'> {
  pictures: Record<string, Canvas>;
}

function bonesOf(look: Look): Rig['bones'] {
  // Each joint lies at the end of the limb above it, so the grip is 58 below the elbow. The build
  // moves only the shoulders apart.
  const arm = (side: string, x: number) => [
    { name: `${side}Arm`, parent: 'torso', x: x * look.width, y: -84 },
    { name: `${side}Forearm`, parent: `${side}Arm`, y: limbs.upperArm },
    { name: `${side}Grip`, parent: `${side}Forearm`, y: limbs.forearm },
  ];
  // The skirt hangs from the hip and not from the thigh, so it can swing apart from the leg. It
  // starts at half the spread, 5.5 from the middle.
  const leg = (side: string, x: number) => [
    { name: `${side}Thigh`, parent: 'hip', x },
    { name: `${side}Shin`, parent: `${side}Thigh`, y: limbs.thigh },
    { name: `${side}Foot`, parent: `${side}Shin`, y: limbs.shin },
    { name: `${side}Skirt`, parent: 'hip', x: x / 2 },
  ];
  // The places are given in the head's own drawing units: the beard's (27, -25) becomes about
  // (31.3, -29).
  const onHead = (name: string, x: number, y: number) => ({
    name,
    parent: 'head',
    x: x * HEAD_SCALE,
    y: y * HEAD_SCALE,
  });
  // y points down, so the hip is 170 above the root. Parents stand before their children in this
  // list. The two strings start at the tips of the bow, and the lower one is turned by 180 degrees
  // so that both can use one picture.
  return [
    { name: 'root' },
    { name: 'hip', parent: 'root', y: -limbs.hipHeight },
    { name: 'torso', parent: 'hip' },
    { name: 'apron', parent: 'hip', x: 5 },
    { name: 'head', parent: 'torso', x: 3, y: look.isLady ? -103 : -99 },
    { name: 'cape', parent: 'torso', x: -12, y: -98 },
    { name: 'beishi', parent: 'torso', x: -10, y: -66 },
    onHead('beard', 27, -25),
    onHead('plumes', 2, -92),
    onHead('streamers', -28, -54),
    ...arm('near', -25),
    ...arm('far', 25),
    { name: 'upperString', parent: 'farGrip', x: -BOW.tipX, y: BOW.tipY },
    { name: 'lowerString', parent: 'farGrip', x: BOW.tipX, y: BOW.tipY, rotation: 180 },
    ...leg('back', -limbs.hipSpread),
    ...leg('front', limbs.hipSpread),
  ];
}

/**
 * The smear that a weapon leaves behind its tip. It is drawn for a weapon with a reach of 100, and scaled for longer or
 * shorter ones.
 */
const trail = (look: Look) =>
  draw(110, 110, (context) => {
    // The hand is at (104, 104), which leaves a margin of 4 beyond the arc of 100. The pivot of
    // the trail's slot repeats this point and must change with it.
    context.translate(104, 104);
    context.fillStyle = linear(context, 0, -90, -100, -10, [
      withAlpha(LAMP, 0.95),
      withAlpha(look.accent, 0.5),
      withAlpha(look.accent, 0),
    ]);
    // A quarter circle from the left to the top, closed by an inner curve, makes a crescent: 42
    // wide at the top, where it is brightest, and running out to a point at the left.
    context.arc(0, 0, 100, Math.PI, Math.PI * 1.5);
    context.lineTo(0, -58);
    context.quadraticCurveTo(-72, -72, -100, 0);
    context.fill();
  });

/** Makes a puppet with this look. Seen from behind, its face is turned away and the cape covers the body. */
export function buildRig(look: Look, fromBehind = false): Rig {
  const pictures: Rig['pictures'] = {};
  type Slot = Rig['slots'][number];

  /** Draws a piece within the given box. Returns a function that makes the slot that hangs the piece on a bone. */
  const piece = (
    picture: string,
    [x, y, width, height]: Box,
    paint: (carver: Carver, look: Look) => void,
    scale = 1,
  ) => {
    // The box is given about the joint, and paint outside it is cut off. The joint's place in the
    // picture becomes the pivot: the head's box starts at -88, so its pivot is 88 * 1.16 = 102.08
    // from the left.
    pictures[picture] = draw(width * scale, height * scale, (context) => {
      context.scale(scale, scale);
      context.translate(-x, -y);
      paint(new Carver(context), look);
    });
    // `more` comes last so that it can replace the name. A hand needs that, as it hangs on the
    // same bone as the forearm.
    return (bone: string, more: Partial<Slot> = {}): Slot[] => [
      { name: bone, bone, picture, pivotX: -x * scale, pivotY: -y * scale, ...more },
    ];
  };
  // Stands in for a missing piece: it adds no slots, so the lists below need no conditions.
  const none = () => [];

  const { main, off, reach } = weapons[look.weapon];
  const weaponBox: Box = [-112, -264, 224, 440];
  const weapon = piece('weapon', weaponBox, main);
  let offhand: typeof weapon = none;
  // Twin weapons are the same drawing, so they share one picture.
  if (off === main) offhand = weapon;
  else if (off) offhand = piece('offhand', weaponBox, off);
  const string = look.weapon === 'bow' ? piece('string', [-3, -3, 98, 6], bowstring) : none;
  const fist = piece('fist', [-16, -16, 32, 32], body.fist);
  const farHand = off ? fist : piece('hand', [-14, -16, 38, 48], body.openHand);
  const upperArm = piece('upperArm', [-38, -24, 76, 96], body.upperArm);
  const forearm = piece('forearm', [-70, -16, 92, 84], body.forearm);
  const thigh = look.isRobed ? none : piece('thigh', [-30, -16, 60, 112], body.thigh);
  const shin = piece('shin', [-28, -16, 56, 94], body.shin);
  const boot = piece('boot', [-18, -10, 62, 38], body.boot);
  const skirt = piece('skirt', [-36, -10, 126, 180], body.skirt);
  const apron = piece('apron', [-26, -4, 52, 132], body.apron);
  const torso = piece('torso', [-58, -118, 120, 140], (carver) => body.torso(carver, look, fromBehind));
  const head = piece('head', [-88, -150, 152, 162], (carver) => profile.head(carver, look, fromBehind), HEAD_SCALE);
  const beard = look.beard && !fromBehind ? piece('beard', [-48, -22, 78, 142], profile.beard, HEAD_SCALE) : none;
  const streamers = piece('streamers', [-66, -14, 82, 136], profile.streamers);
  const ornament = piece('ornament', [-160, -190, 290, 216], body.backOrnament);
  const plumes = look.plumes
    ? piece('plumes', [-170, -124, 196, 130], (carver) => {
        carver.feather([4, 0, 26, -90, -50, -146, -134, -96], look.accent);
        carver.feather([-4, 0, -6, -90, -110, -120, -164, -22], look.accent);
      })
    : none;
  // A constant keeps the narrowed type inside the callback, where TypeScript would again take
  // `look.cape` as possibly undefined.
  const capeColor = look.cape;
  const cape = capeColor ? piece('cape', [-116, -10, 136, 238], (carver) => body.cape(carver, capeColor)) : none;
  pictures.trail = trail(look);

  // The pieces are slightly transparent. Where they overlap, the lower one shows through, as in front of a lamp.
  const sheer = { alpha: 0.95 };
  // The shin comes after the boot so that it covers the top of it.
  const leg = (side: string) => [...thigh(`${side}Thigh`), ...boot(`${side}Foot`), ...shin(`${side}Shin`, sheer)];
  // Hands hang at the wrist but on the forearm's bone, so a weapon can turn in the grip without
  // turning the hand.
  const hand = { y: limbs.forearm };
  const farArm = [...upperArm('farArm'), ...forearm('farForearm', sheer)];
  const farGrip = [
    ...string('upperString'),
    ...string('lowerString'),
    ...offhand('farGrip'),
    ...(look.weapon === 'sabreAndShield' ? [] : farHand('farForearm', { name: 'farHand', ...hand })),
  ];
  // `perform` sets opacities under the names `trail` and `nearGrip`, so these two slots must keep
  // them. The trail starts invisible. Its scale follows the reach: 144 gives 1.5, which puts the
  // outer edge 150 from the grip.
  const nearArm = [
    ...upperArm('nearArm', sheer),
    {
      name: 'trail',
      bone: 'nearGrip',
      picture: 'trail',
      pivotX: 104,
      pivotY: 104,
      scaleX: reach / 96,
      scaleY: reach / 96,
      alpha: 0,
    },
    ...forearm('nearForearm', sheer),
    ...weapon('nearGrip'),
    ...fist('nearForearm', { name: 'nearHand', ...hand }),
  ];
  const lowerBody = [
    ...leg('front'),
    ...leg('back'),
    ...skirt('frontSkirt', sheer),
    ...skirt('backSkirt', { ...sheer, scaleX: -1 }),
    ...(fromBehind ? [] : apron('apron')),
  ];
  // Seen from behind, the order is nearly turned round: arms and weapons come first, and cape and
  // streamers close over the torso. From the front, the far arm lies behind the body, but its hand
  // and weapon come after torso and beard, so they stay in view.
  const slots = fromBehind
    ? [
        ...farArm,
        ...farGrip,
        ...nearArm,
        ...lowerBody,
        ...plumes('plumes'),
        ...head('head'),
        ...torso('torso'),
        ...cape('cape', { x: 34 }),
        ...streamers('streamers', { x: 24 }),
      ]
    : [
        ...ornament('beishi', { scaleX: 1.25, scaleY: 1.25 }),
        ...cape('cape', sheer),
        ...plumes('plumes'),
        ...streamers('streamers'),
        ...farArm,
        ...lowerBody,
        ...head('head'),
        ...torso('torso'),
        ...beard('beard'),
        ...farGrip,
        ...nearArm,
      ];
  return { pictures, bones: bonesOf(look), slots };
}
