/*
 * Derives the tables of the idle campaign from the campaign data, the balance formulas and the map
 * layouts. The chapters are first flattened into one list of stages, from which the stage, fight
 * and unit rows are built under a common numbering. The stage row and the unit both ask
 * `bossGroup` for the line-up, so the positions on the map agree with the fight. Chapter rows and
 * map effects likewise share the layout and effect ids of their chapter.
 */
import type { Point } from '#content/art/landscape/brush';
import { fill, keyedBy } from '#content/build/tables';
import { texts } from '#content/framework/texts';
import { cast } from '#content/heroes/cast/cast.data';
import { needsItems } from '#content/items/rewards';
import { monsterGroups } from '#content/units/monsters';
import { aniData } from '#framework/anim/tables';
import { GainId } from '#idle/HangupConst';
import { chapters, idleTips, mapEffects, stageFights, stages } from '#idle/tables';
import { mapFilePath } from '#render/map/mapFile';
import * as balance from './balance';
import { campaign, STAGES_PER_CHAPTER } from './campaign.data';
import { CAMP_FIRE, MapEffect, mapLayout } from './mapLayout';
import { rewardColumn } from './rewardColumn';

/**
 * Links a fight to its enemy: `fightRow` and `unitOf` both add this to the stage id. Stage 12 is
 * fought against unit 10012.
 */
const FIRST_UNIT = 10_000;
/**
 * Must equal the number of `STEPS`. The number of places in a chapter times this must also match
 * `STAGES_PER_CHAPTER`, or stage ids would overlap or leave gaps.
 */
const STAGES_PER_PLACE = 5;
/**
 * Each step has exactly two characters. `unitOf` relies on this when it cuts the step off the
 * stage name to get the place.
 */
const STEPS = ['斥候', '前哨', '营寨', '城下', '决战'];
/** The order in which the positions of a boss group are filled. */
const FILLING = [2, 5, 1, 3, 4, 6];
const TANK = 3;

/**
 * One taunt for each of the first four steps. On the fifth the general's own shout is used.
 */
const TAUNTS = ['来者何人，报上名来！', '想过此地，先问问我的刀！', '速去禀报将军！', '休想再进一步！'];

const TIPS = [
  '离线之时，将士们也在为主公征战。',
  '打不过？先给武将升升级吧。',
  '肉盾站前排，谋士弓手藏在后面。',
  '同一阵营的武将上阵，可激活光环。',
  '每天一次免费的快速作战，别忘了。',
  '关卡越靠后，挂机收益越高。',
  '宝箱装满就不再增加，记得来领。',
  '武将到了等级上限，就该进阶了。',
  '带上一位医者，久战也不怕。',
  '集齐碎片，可在背包里合成武将。',
];

const all = campaign.flatMap((chapter, chapterIndex) =>
  chapter.generals.flatMap(([place, general, shout], placeIndex) =>
    STEPS.map((step, stepIndex) => {
      // Ids count from 1 across all chapters. In the second chapter, the fourth step of the third
      // place is `STAGES_PER_CHAPTER` + 2 * 5 + 3 + 1, which is 14 past the end of the first
      // chapter.
      const id = chapterIndex * STAGES_PER_CHAPTER + placeIndex * STAGES_PER_PLACE + stepIndex + 1;
      const hasGeneral = stepIndex === STAGES_PER_PLACE - 1;
      // A general is joined by the generals whom the player has already beaten in this chapter.
      const officers = hasGeneral ? chapter.generals.slice(0, placeIndex + 1).map(([, officer]) => officer) : [];
      // The officers are reversed so that the general of this place comes first and has first
      // choice of position in `bossGroup`. At the third place the order is third, second, first.
      return {
        id,
        chapter,
        chapterId: chapterIndex + 1,
        name: place + step,
        leader: hasGeneral ? general : undefined,
        officers: officers.reverse(),
        shout: hasGeneral ? shout : (TAUNTS[stepIndex] ?? ''),
      };
    }),
  ),
);

type Stage = (typeof all)[number];

/**
 * The base ids of a boss group, by position. Officers get the middle of a row first: tanks in front, the others behind.
 */
function bossGroup({ id, chapter, officers }: Stage): number[] {
  // Index 0 is position 1, and a 0 marks an empty position.
  const heroes = [0, 0, 0, 0, 0, 0];
  // With a count of 3, only positions 2, 5 and 1 are in use.
  const free = FILLING.slice(0, balance.enemyCount(id));
  for (const officer of officers) {
    const isTank = cast.find((member) => member.id === officer)?.career === TANK;
    // The comparison with 3 is evaluated first, so this looks for a front position for a tank and
    // a back one for anyone else. An officer who is not in the cast counts as no tank.
    const wanted = free.findIndex((pos) => pos <= 3 === isTank);
    // If the wanted row is full, index -1 becomes 0 and the officer takes the first free position.
    // If nothing is free, the splice returns nothing and the officer is left out. With six
    // positions, two tanks take 2 and then 1, and an archer takes 5.
    for (const pos of free.splice(Math.max(wanted, 0), 1)) heroes[pos - 1] = officer;
  }
  // The first two troops serve the front row and the next two the back row, alternating by
  // position and stage. In stage 1, position 1 gets `troops[1]`, position 2 `troops[0]` and
  // position 4 `troops[2]`.
  for (const pos of free) heroes[pos - 1] = chapter.troops[(pos <= 3 ? 0 : 2) + ((id + pos + 1) % 2)] ?? 0;
  return heroes;
}

function monsterCounts(id: number): string {
  if (id < 5) return '1:3;2:2';
  return id < 15 ? '2:3;3:3;4:1' : '2:1;3:3;4:3;5:2;6:1';
}

function stageRow(stage: Stage) {
  const { id, chapter } = stage;
  const rates = balance.idleRates(id);
  // The column tells which rewards are possible, not how many, so each entry later gets a `num` of
  // 1.
  const shown = [...Object.values(GainId), ...balance.idleDrops(id).map(({ base_id }) => base_id)];
  // Empty positions are skipped without renumbering the rest: a lone hero 7 in the second position
  // gives "2#7".
  const positions = bossGroup(stage).flatMap((hero, index) => (hero ? `${index + 1}#${hero}` : []));
  return {
    chapter: stage.chapterId,
    name: stage.name,
    lev_limit: balance.levelNeeded(id),
    mon_warehouse: chapter.troops.join(';'),
    monster_count: monsterCounts(id),
    mon_dmg: 20 + 5 * id,
    ...rates,
    show_reward: rewardColumn(shown.map((base_id) => ({ base_id, num: 1 }))),
    we_shout: chapter.cry,
    enemy_shout: stage.shout,
    city_mon: positions.join(';'),
  };
}

const fightRow = ({ id, leader }: Stage) => ({
  unit: FIRST_UNIT + id,
  reward: rewardColumn(balance.winReward(id, leader !== undefined)),
  drops: balance.idleDrops(id),
});

function unitOf(stage: Stage) {
  // The bonus applies only to the last stage of a place, the one with a leader. The factor is
  // rounded only after it is multiplied with the build's strength and life.
  const percent = balance.enemyStrength(stage.id) * (stage.leader ? balance.GENERAL_BONUS : 1);
  return {
    id: FIRST_UNIT + stage.id,
    name: `${stage.name.slice(0, -2)}守军`,
    heroes: bossGroup(stage),
    leader: stage.leader,
    lev: balance.enemyLevel(stage.id),
    star: balance.enemyStar(stage.id),
    strength: Math.round(percent * balance.ENEMY_BUILD.strength),
    life: Math.round(percent * balance.ENEMY_BUILD.life),
  };
}

/** A chapter's map effects by id. They are the fires of its camps. */
function effectsOf(chapterId: number) {
  const fires = mapLayout(chapterId).camps.map(([x, y], index) => {
    const place = { offsetX: x + CAMP_FIRE[0], offsetY: y + CAMP_FIRE[1] };
    const row = { ani_id: MapEffect.campFire, ...place, scaleX: 1, scaleY: 1, angle: 0, blend_type: 1 };
    // The second camp of chapter 3 gets id 302. The ids of different chapters stay apart as long
    // as a chapter has fewer than 100 effects.
    return [chapterId * 100 + index + 1, row] as const;
  });
  return Object.fromEntries(fires);
}

function chapterRow(name: string, id: number) {
  const { points, neighbours, bornPoint, cityPath } = mapLayout(id);
  // Points are written as x#y. Neighbours are indexes from 0 in the layout but count from 1 in the
  // text, like the points themselves: if the first point has neighbours 1 and 2, the entry reads
  // "1:2#3".
  const written = (point: Point) => point.join('#');
  return {
    scene: id,
    name,
    bg_index: id,
    list: all.flatMap((stage) => (stage.chapterId === id ? stage.id : [])).join(','),
    born_point: bornPoint,
    mon_point: points.map((point, index) => `${index + 1}:${written(point)}`).join(';'),
    adj_point: neighbours.map((near, index) => `${index + 1}:${near.map((point) => point + 1).join('#')}`).join(';'),
    atk_city_points: cityPath.map(written).join(';'),
    scene_effect: Object.keys(effectsOf(id)).join(';'),
  };
}

const byStage = <Row>(rowOf: (stage: Stage) => Row) => Object.fromEntries(all.map((stage) => [stage.id, rowOf(stage)]));

/**
 * The functions passed along with the rows name what a row depends on: its reward items, the map
 * file of its scene or the animation of its effect.
 */
export default [
  fill(stages, byStage(stageRow), (row, needs) => needsItems(needs, Object.values(row.show_reward))),
  fill(stageFights, byStage(fightRow), (row, needs) => needsItems(needs, Object.values(row.reward))),
  ...monsterGroups(all.map(unitOf)),
  fill(
    chapters,
    keyedBy(
      campaign.map(({ name }, index) => chapterRow(name, index + 1)),
      ({ scene }) => scene,
    ),
    ({ scene }, needs) => needs.file(mapFilePath(scene)),
  ),
  ...campaign.map((_, index) =>
    fill(mapEffects, effectsOf(index + 1), ({ ani_id }, needs) => needs.row(aniData, ani_id)),
  ),
  fill(idleTips, Object.fromEntries(TIPS.map((describe, key) => [key, { describe }]))),
  texts({
    8600: '再通[0]关可得[1]',
    8601: '奖励已备好，点击领取',
    8602: '通关[0]关',
    8603: '有奖励可领',
    8604: '再通[0]关',
    8610: '攻城拔寨，名将来投',
    8611: '剩余时间：[0]',
    8612: '领取',
    8613: '请先领取上一档',
    8614: '尚未达成，继续征战吧',
    8615: '通关即送[0]',
    8616: '尚未通关',
  }),
];
