/*
 * Keeps named sets of silk bags for a player and dresses a hero in a whole set at once. A scheme
 * stores only piece ids and positions, so `whereabouts` looks up anew where each piece is whenever
 * a request needs it. Saving a typed list and saving what a hero wears both go through `save`.
 * Applying a scheme strips the hero, then draws each piece from the bag or from whoever wears it.
 * The number of purchases sets both the limit and the next price.
 */
import { assign } from '#engine/assign';
import { GlobalParam, globalParam } from '#framework/global/tables';
import { HeroConst } from '#heroes/roster/HeroConst';
import { emptyEntry, MAX_SCHEME_NAME } from '#heroes/silk/schemeRules';
import { openSilkPositions } from '#heroes/silk/silkRules';
import { DONE, defineFeature, defineState, type Player, refuse } from '#server/core';
import { takePiece } from '#server/items/bag';
import { allWorn } from '../choice/slots';
import { heroOf, pushHeroes } from '../roster';
import { checkSilk, needOpen, silkInBag, stripSilk, wornSilk } from './silk';

const FREE_SCHEMES = 3;
const PRICE_STEP = 50;

/**
 * A saved set of silk bags. It holds the ids of certain pieces, which may be spare or worn by any hero. If one of them
 * is sold, its position stays empty.
 */
interface Scheme {
  /**
   * Starts at 1, because `save` takes 0 to mean a new scheme.
   */
  id: number;
  name: string;
  /** When the scheme was last saved. */
  time: number;
  /**
   * `save` makes sure that the list is not empty and that no position and no kind of silk bag
   * occurs twice.
   */
  bags: { id: number; pos: number }[];
}

const box = defineState('silkSchemes', () => ({ nextId: 1, purchases: 0, schemes: [] as Scheme[] }));

const limitOf = (player: Player) => FREE_SCHEMES + box.of(player).purchases;
/**
 * The price grows by 50 with each purchase: 50, then 100, then 150.
 */
const nextCost = (player: Player) => PRICE_STEP * (box.of(player).purchases + 1);

const schemeOf = (player: Player, id: number) =>
  box.of(player).schemes.find((scheme) => scheme.id === id) ?? refuse('方案不存在');

/** All silk bags of the player by id, each with the place where it is now. */
function whereabouts(player: Player) {
  // `src_type` tells the two sources apart: 0 for a piece in the bag, 1 for a worn one, which also
  // carries its hero and position.
  const spare = silkInBag(player).map(({ id, base_id }) => ({ ...emptyEntry(0), id, base_id, src_type: 0 }));
  const worn = allWorn(player, wornSilk).map((bag) => ({
    ...bag,
    src_type: 1,
    src_hero_id: bag.hero_id,
    src_pos: bag.pos,
  }));
  return new Map([...spare, ...worn].map((bag) => [bag.id, bag]));
}

function checkedName(player: Player, typed: string, own?: Scheme): string {
  const name = typed.trim();
  // Spreading the name counts code points, so a character outside the basic plane counts once.
  // `\p{C}` keeps out control and other invisible characters.
  if (name === '' || [...name].length > MAX_SCHEME_NAME || /\p{C}/u.test(name))
    refuse(`方案名称须为1至${MAX_SCHEME_NAME}个字`);
  // `own` is left out of the comparison, so a scheme may keep its name when it is saved again.
  if (box.of(player).schemes.some((scheme) => scheme !== own && scheme.name === name)) refuse('已有同名的方案');
  return name;
}

/** Overwrites a scheme, or creates one if `schemeId` is 0. Returns its id. */
function save(player: Player, schemeId: number, name: string, bags: readonly { id: number; pos: number }[]): number {
  const state = box.of(player);
  const owned = whereabouts(player);
  const kinds = bags.map(({ id }) => owned.get(id)?.base_id ?? refuse('锦囊不存在'));
  if (bags.length === 0) refuse('至少要有一个锦囊才能保存方案');
  // A set drops duplicates: three bags of two kinds give 2 < 3. This also catches the same piece
  // listed twice.
  if (new Set(kinds).size < bags.length) refuse('武将不可同时穿戴同种锦囊');
  if (new Set(bags.map(({ pos }) => pos)).size < bags.length) refuse('参数错误');
  for (const { pos } of bags) needOpen(player, pos);

  const old = schemeId === 0 ? undefined : schemeOf(player, schemeId);
  const saved = {
    name: checkedName(player, name, old),
    time: player.world.now,
    bags: bags.map(({ id, pos }) => ({ id, pos })),
  };
  // Returns before the limit is checked, so a scheme can be overwritten even when the list is
  // full.
  if (old) return assign(old, saved).id;
  if (state.schemes.length >= limitOf(player)) refuse('方案数量已满，请先扩充或删除方案');
  state.schemes.push({ id: state.nextId, ...saved });
  return state.nextId++;
}

export const silkSchemes = defineFeature({
  name: 'silkSchemes',

  requests: {
    12901(player) {
      const owned = whereabouts(player);
      // Lists one place for each position open at the player's level. A saved piece that is gone
      // shows as an empty place, and `pos` is set last because the piece may now be worn
      // elsewhere.
      const scheme_list = box.of(player).schemes.map(({ id, name, time, bags }) => ({
        id,
        name,
        time: String(time),
        use_hero_id: 0,
        jinnang_list: openSilkPositions(player.role.lev).map((pos) => ({
          ...(owned.get(bags.find((bag) => bag.pos === pos)?.id ?? 0) ?? { ...emptyEntry(pos), src_type: 0 }),
          pos,
        })),
      }));
      player.send(12901, { limit: limitOf(player), scheme_list, next_cost: nextCost(player) });
    },

    12903(player, { scheme_id, name, jinnang_list }) {
      player.send(12903, { ...DONE, scheme_id: save(player, scheme_id, name, jinnang_list) });
    },

    12904(player, { name, hero_id }) {
      save(player, 0, name, wornSilk.of(player, heroOf(player, hero_id)));
      player.send(12904, DONE);
    },

    12905(player, { scheme_id }) {
      const { schemes } = box.of(player);
      // `schemeOf` refuses an unknown id first. Otherwise `indexOf` would give -1 and `splice`
      // would remove the last scheme.
      schemes.splice(schemes.indexOf(schemeOf(player, scheme_id)), 1);
      player.send(12905, { ...DONE, scheme_id });
    },

    12906(player, { scheme_id, hero_id }) {
      const hero = heroOf(player, hero_id);
      // A set, so that a hero who gives up several pieces is sent only once.
      const changed = new Set([hero]);
      // Must come before `whereabouts`, so that the hero's own pieces are found as spare ones and
      // not at places it has just left.
      stripSilk(player, hero);
      // Looking once is enough: a scheme holds each piece only once, so moving one does not
      // outdate the place of another.
      const owned = whereabouts(player);
      for (const { id, pos } of schemeOf(player, scheme_id).bags) {
        const bag = owned.get(id);
        if (!bag) continue;
        const wearer = bag.hero_id ? heroOf(player, bag.hero_id) : undefined;
        if (wearer) changed.add(wearer);
        // A piece worn by another hero is exchanged for nothing, which empties that position. A
        // spare one is taken out of the bag.
        wornSilk.put(
          player,
          hero,
          pos,
          wearer ? wornSilk.exchange(player, wearer, bag.src_pos, undefined) : takePiece(player, id),
        );
        // Runs after `put`, because `checkSilk` counts the piece among those already worn.
        checkSilk(player, hero, wornSilk.at(player, hero, pos));
      }
      if (wornSilk.of(player, hero).length === 0) refuse('方案中的锦囊已不存在');
      pushHeroes(player, [...changed]);
      player.send(12906, { ...DONE, scheme_id });
    },

    12907(player) {
      const { schemes } = box.of(player);
      const jinnang_list = [...whereabouts(player).values()].map((bag) => ({
        ...bag,
        apply_list: schemes.filter(({ bags }) => bags.some(({ id }) => id === bag.id)),
      }));
      player.send(12907, { jinnang_list });
    },

    12909(player) {
      player.needLevel(HeroConst.HSLIKOPLV_SGC);
      // If the parameter is missing, the maximum is 0 and no purchase is possible.
      if (limitOf(player) >= (globalParam(GlobalParam.maxSilkBagSchemes) ?? 0)) refuse('方案数量已扩充至上限');
      // Pay before counting the purchase, since `nextCost` depends on the count: the first one
      // costs 50, not 100.
      player.pay('gold', nextCost(player));
      box.of(player).purchases++;
      player.send(12909, DONE);
    },

    12910(player, { scheme_id, name }) {
      const scheme = schemeOf(player, scheme_id);
      scheme.name = checkedName(player, name, scheme);
      player.send(12910, DONE);
    },
  },
});
