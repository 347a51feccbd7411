/** Every artifact's item, fragment, icons and figure. */
import { type Context, draw } from '#content/art/canvas';
import { tints } from '#content/art/effect/skills/tints';
import { medallion } from '#content/art/icon';
import { darken } from '#content/art/palette';
import { Carver, LAMP } from '#content/art/puppet/Carver';
import { job, type Output } from '#content/build/assets';
import { fill } from '#content/build/tables';
import { gain, ItemGroup, item, Way } from '#content/items/item';
import { Item } from '#content/items/items.data';
import { casket } from '#content/items/objects';
import type { AnimationData, ArmatureData } from '#engine/formats';
import { artifactCompounds } from '#items/tables';
import { carveArtifact, carveHalo, HALO_REACH } from './figures';
import { colorOf, formsOf, fragmentOf, gradeOf, type Kind, kinds, ofColor } from './kinds.data';
import { ATTACK, skillOf, strikeEffectOf } from './skills.data';

/**
 * Half the side of the body's picture. It exceeds the figures' nominal 100 because some parts go
 * further, such as the sword's point, 106 from the centre.
 */
const REACH = 112;
/** How high an artifact floats: from the point where its model is placed up to the centre of its figure. */
const HOVER = 130;
/**
 * Used both to draw the pictures and to describe them in the skeleton, so the two stay in step.
 */
const DENSITY = 1.75;
const RANDOM_PIECE = { id: Item.artifactFragment, needed: 50 };

const carved = (reach: number, paint: (carver: Carver) => void) =>
  draw(
    2 * reach,
    2 * reach,
    (context) => {
      // Figures are drawn around (0, 0), so the origin moves to the middle of the picture first.
      // The slots rely on this when they use the same reach as their pivot.
      context.translate(reach, reach);
      paint(new Carver(context));
    },
    DENSITY,
  );

// biome-ignore format: keys
const stand: AnimationData = {
  frameRate: 24,
  frames: 288,
  bones: {
    float: { y: [0, 1, 2, 3, 4, 5, 6, 7, 8].map((beat) => [beat * 36, beat % 2 ? -12 : 0, 'inOut']) },
    body: { rotation: [0, 1, 2, 3, 4].map((beat) => [beat * 72, beat % 2 ? 3 : -3, 'inOut']) },
    halo: { rotation: [[0, 0], [288, 360]] },
  },
};

/** The artifact swells out of nothing, draws back, releases its power and vanishes. */
function attack({ rate, frames, effect, blow }: typeof ATTACK, effectId: number, heals: boolean): AnimationData {
  // biome-ignore format: keys
  const size: NonNullable<AnimationData['bones'][string]['scaleX']> =
    [[0, 0.1, 'back'], [6, 1.1], [effect, 1, 'out'], [blow, 1.4, 'inOut'], [frames - 7, 1.2, 'in'], [frames, 0.05]];
  // The events fall on the same frames as the keys of the movement, so the effect starts as the
  // artifact draws back and the blow lands at its largest size, 1.4. A healing artifact sends
  // other event names and does not swing forward at the blow.
  return {
    frameRate: rate,
    frames,
    // biome-ignore format: keys
    bones: {
      float: { scaleX: size, scaleY: size, y: [[0, 40, 'out'], [effect, -40, 'inOut'], [blow, -10], [frames, -50]] },
      body: { rotation: [[0, 0, 'inOut'], [effect, -16, 'in'], [blow, heals ? 0 : 26, 'out'], [frames, 0]] },
      halo: { rotation: [[0, 0, 'inOut'], [frames, 300]] },
    },
    events: [
      { frame: effect, name: heals ? 'tre' : 'hit', strings: [String(effectId)] },
      { frame: blow, name: heals ? 'treat' : 'atk', ints: [1], strings: ['0'] },
    ],
  };
}

interface Form extends Kind {
  isHx: boolean;
  lookId: number;
  action: AnimationData;
}

/**
 * Returns a painter for an icon 100 wide, centred on (50, 50). At the default scale the figure's
 * reach of 112 becomes about 48, which just fits inside the edge.
 */
const portrait =
  ({ shape, dyes }: Kind, isHx: boolean, scale = 0.43) =>
  (context: Context) => {
    const carver = new Carver(context);
    carver.blush(50, 50, scale * 112, LAMP, 0.9);
    carver.at({ x: 50, y: 50, scale }, () => carveArtifact(carver, shape, dyes, isHx));
  };

function writeForm(out: Output, form: Form): void {
  const { shape, dyes, tint, isHx, lookId, action } = form;
  // One name serves as slot, bone and picture, so the keys of `pictures` below must be the same
  // names. The pivot is half the picture's side, which puts its centre on the bone.
  const slot = (name: string, pivot: number) => ({ name, bone: name, picture: name, pivotX: pivot, pivotY: pivot });
  const armature: ArmatureData = {
    name: String(lookId),
    bones: [
      { name: 'float', y: -HOVER },
      { name: 'halo', parent: 'float' },
      { name: 'body', parent: 'float' },
    ],
    slots: [slot('halo', HALO_REACH), slot('body', REACH)],
    animations: { stand, attack: action },
  };
  const pictures = {
    halo: carved(HALO_REACH, (carver) => carveHalo(carver, tints[tint], isHx)),
    body: carved(REACH, (carver) => carveArtifact(carver, shape, dyes, isHx)),
  };
  out.skeleton(
    `assets/model/artifact/${lookId}`,
    pictures,
    { armatures: [armature] },
    { density: DENSITY, indexed: true },
  );

  const skillIcon = (context: Context) => {
    // The transformed form always gets the blood tint here, whatever tint its skill has.
    medallion(context, 100, darken(isHx ? tints.blood : tints[tint], 0.3));
    portrait(form, isHx, 0.33)(context);
  };
  out.image(`assets/icon/skill/${lookId}.png`, draw(100, 100, skillIcon, 1.28), { indexed: true });
  // The plain form needs no icon here, because `jobsOf` already passes its portrait to the item.
  if (isHx) out.image(`assets/icon/item/${lookId}.png`, draw(100, 100, portrait(form, true), 1.28));
}

function jobsOf(kind: Kind) {
  const { id, name, story } = kind;
  const color = colorOf(id);
  const { fragments, iron } = gradeOf(color);
  const art = portrait(kind, false);
  const whole = item(id, name, art, color, ItemGroup.artifact, story);
  // The fragment borrows the whole artifact's icon and sells for its share of the iron: 120 / 20 =
  // 6 for colour 2, and 9600 / 80 = 120 for colour 4. Selling a full set therefore brings as much
  // iron as `gradeOf` gives for the artifact.
  const piece = item(
    fragmentOf(id),
    `${name}碎片`,
    art,
    color,
    ItemGroup.artifactFragment,
    `集齐${fragments}个可合成神器【${name}】。`,
    {
      icon: id,
      sell: gain(Item.ancientIron, iron / fragments),
    },
  );
  // Both forms share this movement, with the effect and the healing flag looked up by the plain
  // id.
  const action = attack(ATTACK, strikeEffectOf(id), skillOf(id, 0).rule.heals);
  return [
    // Without `kind` in the input, the cache would not notice when the artifact's look changes.
    { ...whole, input: [whole.input, kind] },
    { ...piece, rows: [...(piece.rows ?? []), fill(artifactCompounds, { [fragmentOf(id)]: { num: fragments } })] },
    ...formsOf(kind).map((form) => job(`artifact ${form.lookId}`, { ...kind, ...form, action }, writeForm)),
  ];
}

const randomPiece = item(
  RANDOM_PIECE.id,
  '神器随机碎片',
  casket('#3848a0', 'dragon-orb'),
  4,
  ItemGroup.artifactPiece,
  `集齐${RANDOM_PIECE.needed}个可随机合成一件上古神器。`,
  { ways: [Way.event] },
);
/**
 * The pool is computed from `kinds`, so a new artifact of colour 4 joins it without a change here.
 */
const randomCompound = fill(artifactCompounds, {
  [RANDOM_PIECE.id]: { num: RANDOM_PIECE.needed, pool: ofColor(4).map(({ id }) => id) },
});

/**
 * The rows that `item` made have to be kept, so the compound row is appended to them instead of
 * replacing them.
 */
export default [...kinds.flatMap(jobsOf), { ...randomPiece, rows: [...(randomPiece.rows ?? []), randomCompound] }];
