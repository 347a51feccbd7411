/** Turns a record's statistics into the rows that the statistics view shows. */
import { getHName } from '#heroes/roster/rosterRules';
import { heroBases } from '#heroes/roster/tables';
import { EPlayerType } from '#render/EntityConst';
import type { ArtifactStat, FightStats, HeroStat } from './record';

export interface HeroStatRow {
  isLeft: boolean;
  heroHeadData: { base_id: number; star: number; lev: number; wakeLev: number };
  heroName: string;
  isDead: boolean;
  /** Damage and healing together. */
  hurtValue: number;
  /** The hero's damage and healing, as a share (0 to 1) of what the best hero of the fight achieved. */
  hurtPrecent: number;
  /** Markup lines: the rage that the hero gave and took, and the control effects that it caused. */
  contentGroup: string[];
}

export interface ArtifactStatRow {
  name: string;
  lv: number;
  star: number;
  baseId: number;
  quality: number;
  /** What the artifact has achieved, as markup. Only the first result is shown, such as the rage that it gave. */
  content: string;
}

export interface SideStatistics {
  name: string;
  heroes: HeroStatRow[];
  artifacts: ArtifactStatRow[];
}

type Count = [caption: string, count: number, unit: string];

const isLeftSide = ({ group }: { group: number }) => group === EPlayerType.attack;
const hurtOf = ({ total_dmg, total_heal }: HeroStat) => total_dmg + total_heal;

function lines(stat: HeroStat | ArtifactStat, more: Count[]): string[] {
  const color = isLeftSide(stat) ? '#448822' : '#ce4848';
  const counts: Count[] = [['加怒', stat.add_anger, '点'], ['减怒', stat.dec_anger, '点'], ...more];
  return counts
    .filter(([, count]) => count > 0)
    .map(([caption, count, unit]) => `${caption}<font color='${color}' size=20>${count}</font>${unit}`);
}

const heroRow = (stat: HeroStat, best: number): HeroStatRow => ({
  isLeft: isLeftSide(stat),
  heroHeadData: { base_id: stat.base_id, star: stat.star, lev: stat.lev, wakeLev: stat.wake_lev },
  heroName: getHName(stat.wake_lev, stat.name),
  isDead: stat.is_die === 1,
  hurtValue: hurtOf(stat),
  hurtPrecent: best > 0 ? hurtOf(stat) / best : 0,
  contentGroup: lines(stat, [
    ['麻痹', stat.palsy_count, '次'],
    ['眩晕', stat.stun_count, '次'],
    ['沉默', stat.silence_count, '次'],
  ]),
});

function artifactRow(stat: ArtifactStat): ArtifactStatRow {
  const transformed = Number(stat.change_lev > 0);
  const [content = ''] = lines(stat, [
    ['放逐', stat.exile_count, '次'],
    ['击中', stat.light_count, '次'],
    ['斩杀', stat.kill_count, '次'],
  ]);
  const { name, lev, star, base_id, color } = stat;
  return { name, lv: lev, star, baseId: base_id + transformed, quality: color + 1 + transformed, content };
}

/** The statistics of one side. Heroes with an unknown `base_id` are left out. */
export function sideStatistics({ hero_stat, ga_stat, role_list }: FightStats, isLeft: boolean): SideStatistics {
  const known = hero_stat.filter(({ base_id }) => heroBases.row(base_id));
  const best = Math.max(0, ...known.map(hurtOf));
  const isOurs = (entry: { group: number }) => isLeftSide(entry) === isLeft;
  return {
    name: role_list.find(isOurs)?.name ?? '',
    heroes: known.filter(isOurs).map((stat) => heroRow(stat, best)),
    artifacts: ga_stat.filter(isOurs).map(artifactRow),
  };
}
