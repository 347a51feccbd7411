// Lets friends lend each other heroes for the endless trial and the four-kingdom road. All loans end at midnight.

import { campRealm, EMBATTLE_MAX_COUNT, embattleHelpType, SAME_KIND_TIP } from '#formation/EmbattleConst';
import { BASE_ID_ENERGY } from '#items/PropsConst';
import { lookType } from '#looks/lookIds';
import { powerCap, roadAssistCount } from '#modes/trials/assists/assistRules';
import { roadLevel } from '#modes/trials/dungeons/dungeonRules';
import { OLV_SGC } from '#modes/trials/endless/ETConst';
import {
  DONE,
  defineDailyState,
  defineFeature,
  defineState,
  HOUR,
  type Player,
  refuse,
  wholeNumber,
} from '#server/core';
import type { Member } from '#server/fight/sides';
import { findHero, type Hero, heroEntry, heroesOf, heroOf, kindOf } from '#server/heroes/roster';
import { onlinePlayers } from '#server/social/contacts';
import { sendMail } from '#server/social/mail';
import { friendsOf, isFriend } from '#server/social/relations';
import { isRoadOpen } from './progress';

const { emdless, singCamp } = embattleHelpType;
const THANKS = [{ base_id: BASE_ID_ENERGY, num: 10 }];
/** At most this many simulated friends use a lent hero. */
const BORROWERS = 3;
/** Simulated friends use a lent hero within this time. */
const BORROWED_WITHIN = 4 * HOUR;

/** A lent hero, identified by its owner's role id and its own id. */
export interface Loan {
  rid: number;
  id: number;
}

interface Lent {
  owner: Player;
  hero: Hero;
}

/** Today's loans: the hero that the player lends, and those that the player has picked and used. */
const today = defineDailyState('assists', () => ({
  /** By help type: the player's hero that friends may borrow. */
  lent: {} as Record<number, number>,
  picked: {} as Record<number, Loan[]>,
  used: {} as Record<number, Loan[]>,
}));

/** When simulated friends will use a lent hero. They do so even if the day of the loan is over by then. */
const plans = defineState('assists.plans', () => ({ list: [] as { borrower: number; hero: number; time: number }[] }));

const usesOf = (player: Player, type: number) => today.of(player).used[type] ?? [];
const isUsed = (player: Player, type: number, { rid, id }: Loan) =>
  usesOf(player, type).some((loan) => loan.rid === rid && loan.id === id);

function isOpen({ role }: Player, type: number): boolean {
  if (type === emdless) return role.lev >= OLV_SGC;
  return type === singCamp && role.lev >= roadLevel();
}

function needOpen(player: Player, type: number): void {
  if (!isOpen(player, type)) refuse('功能暂未开放');
}

export function lentOn(player: Player, { rid, id }: Loan): Lent[] {
  const owner = player.world.player(rid);
  const hero = owner && findHero(owner, id);
  return owner && hero ? [{ owner, hero }] : [];
}

/**
 * The heroes that the player has picked from friends, without those that no longer exist. Their owners may have lent
 * another one instead.
 */
const picksOf = (player: Player, type: number) =>
  (today.of(player).picked[type] ?? []).filter((loan) => lentOn(player, loan).length > 0);

/** Returns a function that tells whether a lent hero is weak enough for the borrower. */
function capOf(borrower: Player, type: number): (lent: Lent) => boolean {
  const own = heroesOf(borrower).map((hero) => heroEntry(borrower, hero));
  const strongestOf = (realm: number) =>
    Math.max(0, ...own.map((hero) => (!realm || hero.realm === realm ? hero.fc : 0)));
  return ({ owner, hero }) => heroEntry(owner, hero).fc <= powerCap(type, kindOf(hero.base_id).realm, strongestOf);
}

/** The hero that a friend lends. Simulated friends offer their best hero that the borrower can use today. */
function offerOf(owner: Player, type: number, fits: (lent: Lent) => boolean): Lent[] {
  if (!owner.simulated) return lentOn(owner, { rid: owner.id, id: today.of(owner).lent[type] ?? 0 });
  const wanted = heroesOf(owner)
    .filter(({ base_id }) => type !== singCamp || isRoadOpen(owner.world, kindOf(base_id).realm))
    .map((hero) => ({ owner, hero }));
  const best = wanted.find(fits) ?? wanted.at(-1);
  return best ? [best] : [];
}

function listed({ owner, hero }: Lent) {
  const { name: role_name, looks } = owner.role;
  const return_end_time = looks.find(({ key }) => key === lookType.back)?.val ?? 0;
  return { ...heroEntry(owner, hero), role_id: owner.id, role_name, return_end_time };
}

function sendLists(player: Player, type: number): void {
  const picks = picksOf(player, type);
  const others = isOpen(player, type) ? friendsOf(player).filter(({ id }) => !picks.some(({ rid }) => rid === id)) : [];
  const fits = others.length > 0 ? capOf(player, type) : () => false;
  const listOf = (loans: readonly Loan[]) => loans.flatMap((loan) => lentOn(player, loan)).map(listed);
  player.send(14020, {
    ...DONE,
    type,
    select_list: listOf(picks),
    friend_list: others.flatMap((friend) => offerOf(friend, type, fits)).map(listed),
    public_list: offerOf(player, type, fits).map(listed),
    use_list: listOf(usesOf(player, type)),
  });
}

/**
 * The hero that the player borrows from the friend `rid`, placed at `pos` next to the heroes in `own`. Empty if `rid`
 * is 0.
 */
export function borrow(player: Player, type: number, rid: number, pos: number, own: readonly Member[]): Member[] {
  if (rid === 0) return [];
  // Refuse if the friend has used the hero up since the player picked it.
  const loan = picksOf(player, type).find((each) => each.rid === rid) ?? refuse('援助武将已离去，请换人上阵');
  const [lent = refuse('援助武将已离去，请换人上阵')] = lentOn(player, loan);
  if (!capOf(player, type)(lent)) refuse('该武将战力超出上限');
  if (own.some((member) => member.pos !== pos && member.hero.base_id === lent.hero.base_id)) refuse(SAME_KIND_TIP);
  if (type === singCamp && isUsed(player, type, loan)) refuse('该武将已出战');
  if (type === singCamp && usesOf(player, type).length >= roadAssistCount()) refuse('今日援助次数已用完');
  return [{ ...lent, pos: wholeNumber(pos, 1, EMBATTLE_MAX_COUNT) }];
}

function thank(owner: Player, hero: Hero, borrower: Player): void {
  const content = `${borrower.role.name}借主公的${kindOf(hero.base_id).name}助战，特备薄礼致谢。`;
  sendMail(owner, { subject: '助战谢礼', content, rewards: THANKS });
}

/** Notes that a borrowed hero has fought. The first time each day, its owner gets a mail with thanks. */
export function noteUse(player: Player, type: number, { owner, hero }: Member): void {
  const loan = owner && { rid: owner.id, id: hero.id };
  if (!loan || isUsed(player, type, loan)) return;
  today.of(player).used[type] = [...usesOf(player, type), loan];
  thank(owner, hero, player);
  sendLists(player, type);
}

function planLoans(owner: Player, type: number, hero: Hero): void {
  const { world } = owner;
  const dice = world.diceFor(`loans ${owner.id} ${type} ${world.today}`);
  const friends = friendsOf(owner).filter(({ simulated }) => simulated);
  const count = Math.min(dice.int(1, BORROWERS), friends.length);
  for (let loans = 0; loans < count; loans++) {
    const [friend] = friends.splice(dice.int(0, friends.length - 1), 1);
    if (!friend) continue;
    const time = world.now + dice.int(1, BORROWED_WITHIN);
    plans.of(owner).list.push({ borrower: friend.id, hero: hero.id, time });
  }
}

/**
 * Carries out the loans to simulated friends whose planned time has come. The owner gets a mail with thanks for each.
 */
function lendToSimulated(owner: Player): void {
  const { world } = owner;
  const { list } = plans.of(owner);
  for (const plan of list) plan.time = world.endOfWait(plan.time, BORROWED_WITHIN);
  const due = list.filter(({ time }) => time <= world.now);
  if (due.length === 0) return;
  plans.of(owner).list = list.filter((plan) => !due.includes(plan));
  for (const plan of due) {
    const borrower = world.player(plan.borrower);
    const hero = findHero(owner, plan.hero);
    if (borrower && hero) thank(owner, hero, borrower);
  }
}

function sendAllLists(player: Player): void {
  for (const type of [emdless, singCamp]) if (isOpen(player, type)) sendLists(player, type);
}

/** If the owner has used up a lent hero, removes it from everybody's lists. */
function withdrawGone(owner: Player): void {
  const { lent } = today.of(owner);
  const gone = Object.keys(lent)
    .map(Number)
    .filter((type) => !findHero(owner, lent[type] ?? 0));
  if (gone.length === 0) return;
  const readers = onlinePlayers(owner.world).filter((player) => player === owner || isFriend(player, owner.id));
  for (const type of gone) {
    delete lent[type];
    for (const player of readers) sendLists(player, type);
  }
}

export const assists = defineFeature({
  name: 'assists',

  requests: {
    14020: (player, { type }) => sendLists(player, wholeNumber(type, emdless, singCamp)),

    14021(player, { type, hero_id }) {
      needOpen(player, type);
      if (offerOf(player, type, () => true).length > 0) refuse('今日已派遣武将');
      const hero = heroOf(player, hero_id);
      today.of(player).lent[type] = hero.id;
      planLoans(player, type, hero);
      player.send(14021, { ...DONE, type });
    },

    14022(player, { type, role_id }) {
      needOpen(player, type);
      const friend = friendsOf(player).find(({ id }) => id === role_id.dataNum) ?? refuse('对方不是您的好友');
      const fits = capOf(player, type);
      const [offer = refuse('对方尚未派遣武将')] = offerOf(friend, type, fits);
      if (picksOf(player, type).some(({ rid }) => rid === friend.id)) refuse('已选择该武将');
      if (!fits(offer)) refuse('该武将战力超出上限');
      today.of(player).picked[type] = [...picksOf(player, type), { rid: friend.id, id: offer.hero.id }];
      player.send(14022, { ...DONE, type, role_id });
    },

    14023(player, { type, role_id }) {
      needOpen(player, type);
      const picks = picksOf(player, type);
      const returned = picks.find(({ rid }) => rid === role_id.dataNum);
      if (returned && isUsed(player, type, returned)) refuse('该武将已出战');
      today.of(player).picked[type] = picks.filter((loan) => loan !== returned);
      player.send(14023, { ...DONE, type, role_id });
    },
  },

  commands: {
    助战0点处理(player) {
      today.reset(player);
      sendAllLists(player);
    },
  },

  on: {
    newDay: sendAllLists,
    entered: lendToSimulated,
    heartbeat: lendToSimulated,
    heroesChanged: withdrawGone,

    /** Marks the borrowed heroes that have already fought on the road today. */
    formation(player, reply) {
      if (campRealm(reply.type)) reply.hp_list = usesOf(player, singCamp).map((loan) => ({ ...loan, hp: 1 }));
    },
  },
});
