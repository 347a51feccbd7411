/*
 * Lets players list, wear and take off looks, and grants looks for milestones, items and commands.
 * Heads and figures can be unlocked by a hero, a skin, a level or a grant; titles, borders and
 * bubbles must be held and may run out. Listing looks or putting one on first ends those that are
 * due, so an expired look is neither shown nor worn. The heartbeat does the same for players who
 * ask for nothing, and also grants what has been earned since.
 */
import { ItemGroup } from '#items/PropsConst';
import type { ItemConfig } from '#items/tables';
import { Border, Bubble, Title } from '#looks/lookIds';
import { bubbles, type LikenessRow, titles } from '#looks/tables';
import { DONE, defineFeature, defineState, type Player, refuse, wholeNumber } from '../core';
import { prolonged } from '../heroes/lease';
import { collection } from '../heroes/roster';
import { hasSkinForGood } from '../heroes/skin/skins';
import {
  CATALOGUES,
  endDueLooks,
  grantLook,
  type HonourKind,
  heldLook,
  heldLooks,
  isHonour,
  type LookKind,
  sendBubbles,
  TAKEN_OFF,
  takeLooks,
  tellGains,
  wear,
  wearFirst,
  wornLook,
} from './looks';

/** The values of `cond1`: whether and how a head or a figure was unlocked. */
const Unlocked = { no: 0, byHero: 1, otherwise: 2 } as const;

/** The looks that the player has been given for a level or a recharge. Each is given only once. */
const milestones = defineState('looks.milestones', () => ({ ids: [] as number[] }));

/**
 * Having the hero or skin wins over the other ways in `cond1`, while `cond2` reports the level
 * alone. A new player who owns hero 205020 but is below the row's level gets `cond1` 1 and `cond2`
 * 0 for the hero's figure.
 */
function conditionsOf(player: Player, kind: 'head' | 'figure', { id, hero_id, skin_id, lev }: LikenessRow) {
  // A row with a skin needs that skin for good; having its hero is not enough.
  const hasHero = skin_id
    ? hasSkinForGood(player, hero_id, skin_id)
    : collection.of(player).ids.some(({ base_id }) => base_id === hero_id);
  const hasLevel = player.role.lev >= lev;
  const otherwise = hasLevel || heldLook(player, kind, id) ? Unlocked.otherwise : Unlocked.no;
  return { id, cond1: hasHero ? Unlocked.byHero : otherwise, cond2: Number(hasLevel) };
}

function likenessList(player: Player, kind: 'head' | 'figure') {
  // Must run before `cur_id` is read, since ending a worn head or figure puts the first one back
  // on.
  endDueLooks(player);
  return { cur_id: wornLook(player, kind), arr: CATALOGUES[kind].rows().map((row) => conditionsOf(player, kind, row)) };
}

function wearLikeness(player: Player, kind: 'head' | 'figure', id: number): void {
  endDueLooks(player);
  const row = CATALOGUES[kind].row(id) ?? refuse('没有这个外观');
  if (conditionsOf(player, kind, row).cond1 === Unlocked.no) refuse(`需${row.cond1_txt}，${row.cond2_txt}`);
  player.send(kind === 'head' ? 12232 : 12242, { ...DONE, id });
  wear(player, kind, id);
}

function honourList(player: Player, kind: HonourKind) {
  endDueLooks(player);
  return {
    arr: heldLooks(player, kind).map(({ id, time }) => ({ id, time, state: Number(id === wornLook(player, kind)) })),
  };
}

/**
 * The `wear` function does not check whether the look is held, so that has to happen here. Looks
 * that everybody has from the start pass too, as heldLook includes them. The reply goes out before
 * the message about the changed looks.
 */
function wearHonour(player: Player, kind: HonourKind, id: number, reply: 12213 | 12223 | 12253): void {
  endDueLooks(player);
  if (!heldLook(player, kind, id)) refuse('尚未获得或已过期');
  player.send(reply, { res: 1, msg: '佩戴成功', id });
  wear(player, kind, id);
}

function takeOff(player: Player, kind: keyof typeof TAKEN_OFF, id: number): void {
  // An id of 0 needs its own test: wornLook also gives 0 when nothing is worn, so the comparison
  // alone would let it through.
  if (!id || wornLook(player, kind) !== id) refuse('当前未佩戴');
  player.send(TAKEN_OFF[kind], { ...DONE, id });
  wear(player, kind, 0);
}

/**
 * Grants each look whose conditions are all met; one that a row leaves out counts as 0. The ids of
 * the three kinds share one list, so an id must not occur in two of these tables, or the second
 * look would be skipped.
 */
function grantEarned(player: Player): void {
  const { ids } = milestones.of(player);
  const { role } = player;
  for (const kind of ['title', 'headBorder', 'bubble'] as const) {
    for (const { id, earned } of CATALOGUES[kind].rows()) {
      if (!earned || ids.includes(id)) continue;
      if (role.lev < (earned.lev ?? 0) || role.vip_lev < (earned.vip_lev ?? 0) || role.money < (earned.money ?? 0))
        continue;
      // The id stays listed after the look runs out, which keeps a timed look from being granted
      // again at the next heartbeat.
      ids.push(id);
      grantLook(player, kind, id);
    }
  }
}

/**
 * Items of the title group may hold a bubble or a title, and only a lookup of `extra` among the
 * bubbles tells which. Items of other groups give undefined and are left to other handlers.
 */
function kindOfItem({ group, extra }: ItemConfig): LookKind | undefined {
  if (group === ItemGroup.portrait) return 'head';
  if (group === ItemGroup.portraitBorder) return 'headBorder';
  if (group === ItemGroup.title) return bubbles.row(extra) ? 'bubble' : 'title';
  return undefined;
}

function wearFirstLooks(player: Player): void {
  wearFirst(player, 'head');
  wearFirst(player, 'figure');
}

export const appearance = defineFeature({
  name: 'appearance',

  requests: {
    12211: (player) => player.send(12211, honourList(player, 'title')),
    12212: (player, { id }) => takeOff(player, 'title', id),
    12213: (player, { id }) => wearHonour(player, 'title', id, 12213),
    12221: (player) => player.send(12221, honourList(player, 'headBorder')),
    12222: (player, { id }) => takeOff(player, 'headBorder', id),
    12223: (player, { id }) => wearHonour(player, 'headBorder', id, 12223),
    12231: (player) => player.send(12231, likenessList(player, 'head')),
    12232: (player, { id }) => wearLikeness(player, 'head', id),
    12241: (player) => player.send(12241, likenessList(player, 'figure')),
    12242: (player, { id }) => wearLikeness(player, 'figure', id),
    12251(player) {
      endDueLooks(player);
      sendBubbles(player);
    },
    12253: (player, { id }) => wearHonour(player, 'bubble', id, 12253),
  },

  commands: {
    /** Arguments: the title, and optionally how many seconds it lasts. */
    激活称号(player, [id, seconds]) {
      // Without seconds, `until` stays undefined and grantLook uses the duration in the title's
      // row.
      const until = seconds === undefined ? undefined : player.world.now + wholeNumber(seconds, 1);
      grantLook(player, 'title', wholeNumber(id, 1), until);
    },
    清空称号: (player) => takeLooks(player, ({ kind }) => kind === 'title'),
  },

  on: {
    created: wearFirstLooks,
    named: wearFirstLooks,
    entered: endDueLooks,

    heartbeat(player) {
      endDueLooks(player);
      grantEarned(player);
      // Catches up on looks gained while the player was offline, which grantLook could not
      // announce at the time.
      tellGains(player);
    },

    useItem(player, use) {
      const kind = kindOfItem(use.config);
      if (!kind) return;
      const id = use.config.extra;
      // A result of 0 means for good, as with every head and figure.
      const seconds = isHonour(kind) ? (CATALOGUES[kind].row(id)?.time ?? 0) : 0;
      const held = heldLook(player, kind, id);
      // Refuses before anything is granted, so the items are kept. For a look that lasts for good,
      // a second item would be wasted, hence the limit of one at a time.
      if (held?.time === 0 || (seconds === 0 && use.quantity > 1)) refuse('已永久拥有该外观，多余的可以出售');
      // The time of all items used is added up. With 7 days each, one item and then two more give
      // 21 days from the first use.
      grantLook(player, kind, id, prolonged(player, held && { expire: held.time }, seconds * use.quantity));
      use.done = true;
    },

    heroAttrs(player, _entry, bonuses) {
      // Only the title that is worn strengthens the heroes, not every title held. When it changes,
      // `wear` pushes the heroes again.
      const title = titles.row(wornLook(player, 'title'));
      if (title) bonuses.push(title.attr);
    },

    veteran(player) {
      grantEarned(player);
      grantLook(player, 'title', Title.arena1);
      grantLook(player, 'headBorder', Border.festival);
      grantLook(player, 'bubble', Bubble.festival);
      wear(player, 'headBorder', Border.tiger);
    },
  },
});
