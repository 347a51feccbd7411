import { gLang } from '#framework/config/language';
import { HeroConst } from './HeroConst';
import type { HandbookHero, HeroData } from './HeroData';
import { embattleType, TeamTypes } from './lineUpTypes';
import { heroBases } from './tables';

/** The line-up type of the main line-up, as in a hero's `field_list`. */
export const MAIN_LINE = 1;
/** How many roster slots one purchase adds. */
export const SLOTS_PER_PURCHASE = 5;
export const MOST_SLOTS = 300;
export const ALL_SLOTS_BOUGHT = '武将位置已扩充至上限';
export const ROSTER_FULL = { code: 2160001, text: '武将数量已达上限' } as const;

/** The realms' names. Realm 0 has none. */
export const REALM_NAMES = ['', '魏国', '蜀国', '吴国', '群雄'];
const ARENA_LINE = 6;
const LEAGUE_LINE = 20;
const SIEGE_LINES = [41, 42, 43];
/** The tomb's party, as it appears in a hero's `field_list`. It isn't a line-up. */
export const TOMB_PARTY = 44;
/**
 * The contests that can set a hero's `arena_status`. If the hero stands in several of them, the first one is named as
 * the reason why it can't be used up. The guild war comes last, because it only sets the status while the player can
 * attack.
 */
const CONTESTS: readonly { name: string; lines: readonly number[] }[] = [
  { name: '段位赛', lines: TeamTypes.league },
  { name: '剑门论剑', lines: [embattleType.swdDf] },
  { name: '龙战于野', lines: [...TeamTypes.arenaAttack, ...TeamTypes.arenaDefence] },
  { name: '群雄逐鹿', lines: [embattleType.warlords] },
  { name: '大汉皇陵', lines: [TOMB_PARTY] },
  { name: '军团战', lines: [embattleType.gldWr] },
];
const WOKEN_COLOR = 888;

export type HeroUse = Partial<
  Pick<HeroData, 'field_list' | 'lock_status' | 'replace_status' | 'arena_status' | 'isDgn'>
>;

/** Why a hero can't be used up, or undefined if it can. */
export function lockReason(hero: HeroUse): string | undefined {
  const lines = hero.field_list;
  if (!lines) return undefined;
  if (lines.includes(MAIN_LINE)) return '武将处于主线关卡上阵中';
  if (lines.includes(ARENA_LINE)) return '武将处于擂台上阵中';
  if (lines.includes(LEAGUE_LINE)) return '武将处于段位赛上阵中';
  if (lines.some((line) => SIEGE_LINES.includes(line))) return gLang(10650);
  if (hero.lock_status === 1) return '武将处于锁定状态中';
  if (hero.replace_status === 1) return '武将处于置换状态中';
  if (hero.arena_status === 1) {
    const contest = CONTESTS.find(({ lines: own }) => own.some((line) => lines.includes(line)));
    return `武将处于${contest?.name ?? '擂台'}上阵中`;
  }
  return hero.isDgn ? '该武将在龙脉槽位中已上阵' : undefined;
}

export const gLock = (hero: HeroUse | undefined): boolean => hero !== undefined && lockReason(hero) !== undefined;

export const getHName = (wakeLev: number | undefined, name: string): string => (wakeLev === 1 ? `神·${name}` : name);

/** The quality code of a hero's card frame. */
export function heroColor(star: number, wakeLev = 0): number {
  if (wakeLev > 0) return WOKEN_COLOR;
  return star >= 10 ? 7 : Math.min(star, 6);
}

/** The quality code of a small portrait's border. */
export const headColor = (star: number, wakeLev = 0) =>
  wakeLev > 0 ? WOKEN_COLOR : Math.max(1, Math.min(star - 1, 5));

type Ranked = Pick<HeroData, 'star' | 'wakeLev' | 'fc' | 'base_id'>;

/**
 * A hero's rank in the roster, where higher ranks come first. Woken heroes rank by their stars, and all unwoken heroes
 * with ten stars or more rank the same.
 */
function rankOf({ star, wakeLev }: Ranked): number {
  if (star < 10 || wakeLev === 0) return Math.min(star, 10);
  return 1 + (star > 15 ? 10 : star);
}

/** The heroes in roster order, as a new list. */
export const sortHeroList = <Hero extends Ranked>(heroes: Iterable<Hero>): Hero[] =>
  [...heroes]
    .filter(({ star }) => star >= 1)
    .sort((a, b) => rankOf(b) - rankOf(a) || b.fc - a.fc || b.base_id - a.base_id);

/** The gold that the next roster slots cost. */
export const slotPrice = (purchases: number): number =>
  HeroConst.HBUYGMLS_SGC[Math.min(purchases, HeroConst.HBUYGMLS_SGC.length - 1)] ?? 0;

/** A hero's normal, rage and combination skills. Some heroes lack one or two. */
export function gHSkill(baseId: number): number[] {
  const kind = heroBases.row(baseId);
  return kind ? [kind.normal_skill, kind.anger_skill, kind.combo_skill].filter(Boolean) : [];
}

/**
 * A hero for display, by `base_id`. Where a value is 0 or left out, it shows the hero's first star, the stage that goes
 * with the star, or level 1.
 */
export function getHeroInfoDataByParam(baseId: number, star = 0, stage = 0, lev = 0): HandbookHero {
  const kind = heroBases.row(baseId);
  const stars = star || (kind?.star ?? 0);
  return {
    base_id: baseId,
    star: stars,
    stage: stage || Math.min(stars, HeroConst.HSTAGEM_SGC),
    lev: lev || 1,
    career: kind?.career,
  };
}
