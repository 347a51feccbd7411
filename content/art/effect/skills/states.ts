/** What appears on a fighter: buffs, marks, and the effects that the replay refers to by id. */
import { EBuffActType, FightEffect, FightMark } from '#fight/FightConst';
import { bolt, flash, pillar, shockwave, smoke, sparks, splash } from '../bursts';
import { effect } from '../index';
import { at, during, flat, type Layer, once, together } from '../layer';
import { embers, flames, glow, swirl, trigrams, ward } from '../loops';
import { bobbing, chain, flying, sign } from './figures';
import { tints } from './tints';

const { gold, fire, blood, blossom, shadow, thunder, frost, jade, venom } = tints;
const LOOP = { frames: 10, rate: 12 };

const token = (glyph: string, color: string, size: number) =>
  bobbing(together(glow(color, size * 0.75), sign(glyph, color, size)));
/**
 * A badge for a buff. Each kind of buff has its own place beside the body, so that the badges of several buffs don't
 * overlap.
 */
const badge = (x: number, y: number, glyph: string, color: string) => at(x, y, token(glyph, color, 32));
/** A small mark. `rise` lifts it to the life bar, so that the fighter's face stays free. */
const mark = (rise: number, glyph: string, color: string) => at(0, -rise, token(glyph, color, 24));
/** Stops a layer in the middle of its movement, so that it can be shown as long as a buff lasts. */
const held = (layer: Layer) => during(-50, 50, layer);

/**
 * The layers for each `EBuffActType`, drawn around the feet of the fighter. Weakness and increased damage are missing
 * here, because the replay shows its own marks for them.
 */
const buffLayers: Record<number, Layer[]> = {
  [EBuffActType.dizzy]: [at(0, -148, flat(swirl(gold, 60), 0.4))],
  [EBuffActType.benumb]: [
    at(-16, -20, bolt(thunder, 130)),
    during(0.4, 1, at(20, -10, bolt(gold, 110))),
    badge(-56, -130, 'focused-lightning', thunder),
  ],
  [EBuffActType.silent]: [badge(56, -130, 'silenced', shadow)],
  [EBuffActType.confuse]: [at(0, -160, flat(swirl(blossom, 44), 0.4)), badge(0, -80, 'broken-heart', blossom)],
  [EBuffActType.poison]: [embers(venom, 80, 150), badge(-56, -96, 'death-skull', venom)],
  [EBuffActType.burn]: [flames(fire, 76, 70), embers(fire, 80, 150, 8)],
  [EBuffActType.link]: [at(0, -70, held(chain(fire, 110, 16))), at(0, -70, held(chain(fire, 110, -16)))],
  [EBuffActType.redTreat]: [badge(-56, -62, 'bleeding-heart', blood)],
  [EBuffActType.reduceHurt]: [at(0, -85, ward(frost, 88)), badge(56, -96, 'round-shield', frost)],
  [EBuffActType.invincible]: [at(0, -85, ward(gold, 100)), flat(trigrams(gold, 70))],
  [EBuffActType.freeCtl]: [badge(56, -28, 'breaking-chain', gold)],
  [EBuffActType.addHp]: [embers(jade, 90, 150, 8), badge(-56, -28, 'herbs-bundle', jade)],
  [EBuffActType.adAtk]: [badge(56, -62, 'pointy-sword', fire)],
};

const FIRST_BUFF_CLIP = 7190000;

/** The id of the clip that loops on a fighter with this kind of buff, if there is one. */
export const buffClipId = (type: number) => (type in buffLayers ? FIRST_BUFF_CLIP + type : undefined);

export const stateClips = [
  ...Object.entries(buffLayers).map(([type, layers]) => effect(FIRST_BUFF_CLIP + Number(type), layers, LOOP)),
  effect(FightMark.sworn, [mark(14, 'peach', blossom)], LOOP),
  // The replay places this mark 12 lower than the others.
  effect(FightMark.damageUp, [mark(26, 'crossed-swords', blood)], LOOP),
  effect(FightMark.lightning, [mark(14, 'focused-lightning', gold)], LOOP),
  effect(FightMark.weak, [mark(14, 'sword-break', shadow)], LOOP),
  effect(FightEffect.angerGained, [flat(shockwave(fire, 70)), pillar(fire, 80, 180)]),
  effect(FightEffect.angerLost, [at(0, -40, flying(0, -90, once(flat(swirl(frost, 60), 0.4)))), smoke('#8fa3b8', 56)]),
  effect(
    FightEffect.lightningCloud,
    [at(0, -182, smoke('#4a4a68', 80)), during(0.4, 0.9, at(0, -182, flash(thunder, 58)))],
    { frames: 16, rate: 9 },
  ),
  effect(FightEffect.lightningBolt, [flat(shockwave(thunder, 120)), bolt(thunder, 190), at(0, -80, sparks(gold, 110))]),
  effect(FightEffect.feignedLoss, [at(0, -90, together(splash(blood, 70), shockwave(gold, 80)))]),
];
