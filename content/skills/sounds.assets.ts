/** The game asks for sounds by skill and by model. Fighters with the same weapons or voices share one recording. */
import type { Family } from '#content/art/puppet/recipe';
import { FIGHT_SPEEDS } from '#content/fight/speeds';
import { modelIdOf } from '#content/heroes/cast/addresses';
import { cast, skins } from '#content/heroes/cast/cast.data';
import type { CastMember } from '#content/heroes/cast/member';
import { sharedSound, sound } from '#content/sound/record';
import type { Tape } from '#content/sound/Tape';
import { LIGHTNING_SOUND } from '#fight/FightConst';
import { skillList } from './skillList.data';
import { familyOf } from './staging.data';
import { blowTimes } from './timing';

/**
 * `at` is the second at which the blow lands. Whooshes and plucks that start before it are the
 * swing or the shot, and sounds at `at` are the impact. `index` counts the blows from 0 and varies
 * the pitch.
 */
const BLOWS: Record<Family, (tape: Tape, at: number, index: number) => unknown> = {
  sweep: (tape, at) =>
    tape
      .whoosh(Math.max(0, at - 0.16), 0.2, 1, 250, 1200)
      .clang(at, 0.7, 760)
      .drum(at, 0.7, 0.7),
  thrust: (tape, at) =>
    tape
      .whoosh(at - 0.08, 0.1, 0.8, 900, 3000)
      .woodblock(at, 0.6, 520)
      .clang(at, 0.4, 1700),
  // Alternates two pitches, so quick cuts stay distinct: blows 0 and 2 ring at 1250, blow 1 at
  // 1470.
  blade: (tape, at, index) => tape.whoosh(at - 0.1, 0.12, 0.8).clang(at, 0.9, 1250 + (index % 2) * 220),
  twin: (tape, at, index) => tape.clang(at, 0.6, 950 + (index % 2) * 300).drum(at, 0.6, 0.5),
  bow: (tape, at) =>
    tape
      .pluck(at - 0.12, -6, 0.8)
      .whoosh(at - 0.1, 0.12, 0.7, 3200, 1400)
      .woodblock(at, 0.7, 380),
  fan: (tape, at, index) => tape.whoosh(at - 0.12, 0.18, 0.7, 700, 2000).pluck(at, 3 + index, 0.5),
  // The bell climbs with each blow: 3, 5, 7.
  spell: (tape, at, index) =>
    tape
      .whoosh(at - 0.2, 0.24, 0.7, 300, 1500)
      .bell(at, 3 + index * 2)
      .drum(at, 0.4, 0.6),
};

/**
 * Groups the items by key, in the order in which the keys first appear. The single item in each
 * result is the last one added, not the first: a, b, c under one key give c and [a, b, c]. So
 * callers should read from it only what the key makes equal or nearly equal.
 */
function grouped<Item>(items: readonly Item[], keyOf: (item: Item) => string): [string, Item, Item[]][] {
  const groups = new Map<string, [string, Item, Item[]]>();
  for (const item of items) {
    const key = keyOf(item);
    groups.set(key, [key, item, [...(groups.get(key)?.[2] ?? []), item]]);
  }
  return [...groups.values()];
}

/**
 * All healing skills share one group, because `blowTimes` ignores the family and the action when
 * it heals.
 */
const actionSounds = grouped(skillList, ({ member, action, rule }) =>
  rule.heals ? 'healing' : `${familyOf(member)} ${action}`,
).flatMap(([title, { member, action, rule }, alike]) =>
  FIGHT_SPEEDS.map((speed, step) => {
    // Turns milliseconds at speed 1 into seconds at this speed: a blow at 600 ms lands at 0.3 s
    // when the speed is 2.
    const times = blowTimes(familyOf(member), action, rule.heals).map((time) => time / speed / 1000);
    const last = times.at(-1) ?? 0;
    const names = alike.map(({ id }) => `skill/${id}_${step + 1}`);
    // The recording runs on after the last blow so that it can fade: 0.35 s for the first attack,
    // 0.9 s for the second with its drum and gong.
    return sharedSound(`${title} ${step + 1}`, names, last + (action === 'attack1' ? 0.35 : 0.9), (tape) => {
      if (rule.heals)
        return tape
          .sweep(0, 0, 7, last / 8, 0.5)
          .bell(last, 10)
          .bell(last + 0.1, 12, 0.6);
      for (const [index, at] of times.entries()) BLOWS[familyOf(member)](tape, at, index);
      return action === 'attack2' && tape.drum(last, 1.2).gong(last, 0.8);
    });
  }),
);

/** The pitch of a fighter's voice in hertz. Fighters of the same build have one of two pitches. */
const voiceOf = ({ id, recipe }: CastMember) =>
  ({ burly: 98, sturdy: 124, slim: 156, lady: 270 })[recipe.build] * (1 + (Math.floor(id / 10) % 2) * 0.12);

/**
 * Pitches are grouped by whole hertz. A burly fighter with the id 12 has 98 × 1.12 = 109.76 and
 * falls into the group 110.
 */
const voices = grouped(cast, (member) => voiceOf(member).toFixed()).flatMap(([title, first, alike]) => {
  const hertz = voiceOf(first);
  // Skins have models of their own but speak with their hero's voice.
  const models = alike.flatMap(({ id }) => [
    id,
    ...skins.filter(({ heroId }) => heroId === id).map(({ skin }) => modelIdOf(id, skin)),
  ]);
  // `includes` compares objects, which works because each skill holds the very member from `cast`.
  const cries = skillList.filter(({ type, member }) => type === 2 && alike.includes(member));
  return [
    sharedSound(
      `cry ${title}`,
      cries.map(({ id }) => `skill/${id}_0`),
      0.9,
      (tape) =>
        tape
          .gong(0, 0.6, 0.5)
          .drum(0, 0.6)
          .call(0.05, 0.55, hertz * 1.15),
    ),
    sharedSound(
      `voice ${title}`,
      models.map((id) => `hero/${id}_f`),
      1.8,
      (tape) =>
        tape
          .woodblock(0, 0.4)
          .call(0.1, 0.25, hertz, 0.7)
          .call(0.4, 0.75, hertz * 1.12)
          .gong(1.1, 0.5, 0.5),
    ),
  ];
});

const thunder = FIGHT_SPEEDS.map((speed, step) => {
  // The strike at 1.45 s is the bolt's delay of 1350 ms plus the 100 ms until it lands, as set in
  // skills.tables.ts. Change both together, or the thunder and the flash drift apart.
  const strike = 1.45 / speed;
  return sound(`skill/${LIGHTNING_SOUND}_${step + 1}`, strike + 1, (tape) =>
    tape.whoosh(0, strike, 0.6, 80, 240).clang(strike, 1, 420).drum(strike, 1.4).whoosh(strike, 0.8, 1, 900, 70),
  );
});

export default [...actionSounds, ...voices, ...thunder];
