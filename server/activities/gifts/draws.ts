/*
 * Builds four draws from one definition and connects each to its own requests. `defineDraw` joins
 * the run's row, the featured candidates and the player's progress into a lottery, which drawing,
 * claiming boxes and replying all use. Draws, claims and choices go through `open` and so need an
 * open run, while `record` can also describe a page without one. When a run closes, the matching
 * draw settles the boxes that were left.
 */
import { GiftActivity } from '#activities/gifts/SwingGiftConst';
import { type DrawKind, drawRows } from '#activities/gifts/tables';
import { poolOf } from '#activities/kinds/drawRows';
import { Quality, SpecialItem } from '#items/PropsConst';
import { ECjType } from '#recharge/RechargeConst';
import { defineRunState, headerOf, needOpen, runOf } from '#server/calendar/calendar';
import type { Run } from '#server/calendar/runs';
import { DONE, defineFeature, type Player, refuse } from '#server/core';
import type { Bout } from '#server/fight/bout';
import { heroShowcase } from '#server/fight/showcases';
import { addHeroes, capacityOf, heroesOf } from '#server/heroes/roster';
import { grant, Notice } from '#server/items/rewards';
import { claimBox, draw, drawItems, drawState, newDrawProgress } from '#server/kit/draws';
import { heraldHeroes } from '#server/shop/recruit';
import { did } from '#server/tasks/deeds';
import { HERO_BAG_FULL } from '#shop/recruit/RecruitConst';
import { lotteryOf, settleBoxes } from '../kinds/runDraws';
import { editionOf, hasClosed, whileOpen } from './editions';

/** The ids of the pages that the links in the notices open. */
const LINK = { limitedRecruit: 9, chosenRecruit: 22 };
const SHOWCASE_HERO = 205010;
const VETERAN_TICKETS = 30;

/**
 * A `chosen` of 0 means that the player has not picked a candidate yet.
 */
const newState = () => ({ ...newDrawProgress(), chosen: 0, hasLooked: false });

/**
 * Defines a draw. With `isChosen`, the player picks one of the candidates to be featured. Otherwise all candidates are
 * featured.
 */
function defineDraw(kind: DrawKind, cap: ECjType, isChosen = false) {
  const ids = GiftActivity[kind];
  const states = defineRunState(`gifts.${kind}`, newState);

  // Everything is worked out afresh from the row and the state, so a changed choice takes effect
  // with the next draw. The default for `state` is evaluated only when the caller passes none or
  // `undefined`.
  function at(player: Player, run: Run, state = states.of(player, run)) {
    const row = editionOf(drawRows[kind], run);
    // Until the player chooses, the first candidate of the row is featured.
    const chosen = state.chosen ? [state.chosen] : row.ups.slice(0, 1);
    const ups = isChosen ? chosen : row.ups;
    return { row, ups, state, lottery: lotteryOf(row, cap, poolOf(row, ups)) };
  }

  const open = (player: Player) => at(player, needOpen(player, ...ids));

  /** All fields that any of the draw's replies needs. */
  function record(player: Player) {
    const header = headerOf(player, ...ids);
    // `undefined` selects the stored state of the run. Without a run, a new blank state is used
    // instead, so the page shows untouched progress and nothing is stored.
    const { row, ups, lottery, state } = at(player, header, runOf(player, ...ids) ? undefined : newState());
    const { pityLeft, goldLeft, ...progress } = drawState(player, lottery, state);
    // The same count is sent under two names below, one for the hero draws and one for the
    // artifact draw.
    const left = pityLeft[0] ?? 0;
    const max_gold_times = row.gold_times ?? 0;
    return {
      ...header,
      ...progress,
      ...DONE,
      left_up_times: left,
      left_artifact_times: left,
      max_gold_times,
      gold_times: max_gold_times - goldLeft,
      red_point: Number(state.hasLooked),
      record_id: ups[0] ?? 0,
      candidates: row.ups.map((base_id) => ({ base_id, status: Number(ups.includes(base_id)), record_id: base_id })),
    };
  }

  return {
    open,
    record,

    claim(player: Player, stage: number): void {
      const { lottery, state } = open(player);
      claimBox(player, lottery, state, stage);
    },

    choose(player: Player, baseId: number): void {
      const { row, state } = open(player);
      // `refuse` throws before the assignment, so an id that is not a candidate leaves the
      // previous choice. Only the choice changes here; the draw's progress is kept.
      state.chosen = row.ups.includes(baseId) ? baseId : refuse('参数错误');
    },

    settle(player: Player, run: Run): void {
      // This is called for changes of any activity, so `hasClosed` must match both the ids of this
      // draw and the closed status.
      if (hasClosed(ids, run)) settleBoxes(player, run, editionOf(drawRows[kind], run), states.of(player, run));
    },
  };
}

/**
 * The first two feature all their candidates. The other two pass `true` and feature only the one
 * that the player chose.
 */
const limited = defineDraw('limitedRecruit', ECjType.xszm);
const newHero = defineDraw('newHeroRecruit', ECjType.xjzm);
const chosenHero = defineDraw('chosenRecruit', ECjType.xbxjzm, true);
const artifact = defineDraw('chosenArtifact', ECjType.xbsqbg, true);

function recruit(player: Player, { open }: typeof limited, times: number, link: number) {
  const { lottery, state } = open(player);
  const { prizes, bonus } = draw(player, lottery, state, times);
  // The whole batch must fit: with 95 heroes and room for 100, ten draws are refused rather than
  // cut to five. The draw has already been made and charged at this point, so the check relies on
  // a refusal undoing the request's changes.
  if (heroesOf(player).length + times > capacityOf(player)) refuse(HERO_BAG_FULL);
  const drawn = prizes.map(({ item_id }) => item_id);
  addHeroes(player, drawn);
  grant(player, bonus, Notice.float);
  // Counts heroes, not requests, so a batch of ten adds ten.
  did(player, 'recruit', times);
  heraldHeroes(player, drawn, link);
  return { times, hero_list: drawn.map((base_id) => ({ base_id })) };
}

function sendLimited(player: Player): void {
  const record = limited.record(player);
  player.send(19036, { ...record, hero_ids: record.candidates });
}

const sendNewHero = (player: Player) => player.send(19078, newHero.record(player));

function sendChosenHero(player: Player): void {
  const record = chosenHero.record(player);
  player.send(19340, { ...record, up_list: record.candidates });
}

function sendArtifact(player: Player): void {
  const record = artifact.record(player);
  player.send(19380, { ...record, artifact_list: record.candidates });
}

/** A showcase fight with one of the artifacts on offer. */
function artifactShowcase(base_id: number): Bout | undefined {
  // Only artifacts that some edition of the draw offers have a showcase. For other ids the result
  // is `undefined`.
  if (!drawRows.chosenArtifact.rows().some(({ ups }) => ups.includes(base_id))) return undefined;
  const bout = heroShowcase(SHOWCASE_HERO);
  const artifacts = [{ id: 0, base_id, color: Quality.orange, lev: 30, star: 5, isHx: false }];
  // Copies the bout and its attacker, so that the artifact is added without changing the objects
  // that `heroShowcase` returned.
  return { ...bout, attacker: { ...bout.attacker, artifacts } };
}

/** The three draws for heroes that are open during events, and the draw for a chosen artifact. */
export const eventDraws = defineFeature({
  name: 'eventDraws',

  requests: {
    19036: sendLimited,
    19078: sendNewHero,
    19340: sendChosenHero,
    19380: sendArtifact,

    19037(player, { times }) {
      const drawn = recruit(player, limited, times, LINK.limitedRecruit);
      // This comes on top of the general `recruit` deed that `recruit` has already counted, so
      // limited recruits advance both kinds of goal.
      did(player, 'limitedRecruit', times);
      player.send(19037, { ...limited.record(player), ...drawn });
    },

    19079(player, { times }) {
      const { lottery, state } = newHero.open(player);
      // Unlike the two draws that use `recruit`, this one hands the whole result to `drawItems`.
      // The deed therefore has to be counted here.
      drawItems(player, lottery, state, times, Notice.festival2);
      did(player, 'recruit', times);
      player.send(19079, { ...newHero.record(player), times });
    },

    19341(player, { times }) {
      const drawn = recruit(player, chosenHero, times, LINK.chosenRecruit);
      // The record is built after the draw, so it holds the new progress.
      player.send(19341, { ...chosenHero.record(player), ...drawn });
      player.send(19344, chosenHero.record(player));
    },

    19382(player, { times }) {
      const { lottery, state } = artifact.open(player);
      // No deed is counted, because artifacts are not recruits.
      const item_list = drawItems(player, lottery, state, times, Notice.festival3);
      player.send(19382, { ...artifact.record(player), times, item_list });
      player.send(19384, artifact.record(player));
    },

    19039(player, { stage }) {
      limited.claim(player, stage);
      player.send(19039, limited.record(player));
    },

    19080(player, { stage }) {
      newHero.claim(player, stage);
      player.send(19080, newHero.record(player));
    },

    19343(player, { stage }) {
      chosenHero.claim(player, stage);
      player.send(19343, DONE);
      player.send(19344, chosenHero.record(player));
    },

    19383(player, { stage }) {
      artifact.claim(player, stage);
      player.send(19383, DONE);
      player.send(19384, artifact.record(player));
    },

    19342(player, { base_id }) {
      chosenHero.choose(player, base_id);
      player.send(19342, { ...DONE, base_id });
    },

    19381(player, { base_id }) {
      artifact.choose(player, base_id);
      player.send(19381, { ...DONE, base_id });
    },

    19385(player) {
      artifact.open(player).state.hasLooked = true;
      player.send(19385, DONE);
    },
  },

  showcase: artifactShowcase,

  on: {
    newDay(player) {
      // Each page is checked by itself, since any number of the draws may be open on the same day.
      whileOpen(GiftActivity.limitedRecruit, sendLimited)(player);
      whileOpen(GiftActivity.newHeroRecruit, sendNewHero)(player);
      whileOpen(GiftActivity.chosenRecruit, sendChosenHero)(player);
      whileOpen(GiftActivity.chosenArtifact, sendArtifact)(player);
    },

    activityChanged(player, run) {
      // Each draw ignores runs that are not its own, so at most the matching one pays out.
      for (const { settle } of [limited, newHero, chosenHero, artifact]) settle(player, run);
    },

    veteran(player) {
      const { BASE_ID_HERO_RECRUIT_ID, BASE_ID_RAIN_WINE, BASE_ID_GODANIMAL_NUGGET } = SpecialItem;
      const tickets = [BASE_ID_HERO_RECRUIT_ID, BASE_ID_RAIN_WINE, BASE_ID_GODANIMAL_NUGGET];
      // Gives 30 of each of the three tickets.
      grant(
        player,
        tickets.map((base_id) => ({ base_id, num: VETERAN_TICKETS })),
        Notice.silent,
      );
    },
  },
});
