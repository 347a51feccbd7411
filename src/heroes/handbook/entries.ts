import type { RecvRecord } from '#net/protocol';
import { levelCapOf } from '../growth/levels';
import { WAKE_STAR } from '../growth/materials';
import { HeroConst } from '../roster/HeroConst';
import type { HandbookHero } from '../roster/HeroData';
import { heroBases, heroStrategies } from '../roster/tables';

/**
 * Besides the card for a hero's first star, the handbook has a card for each of these stars that the hero can reach.
 */
const STEPS = [6, WAKE_STAR];

export interface HandbookEntry extends HandbookHero {
  wakeLev: number;
  /** Whether the player has ever owned the hero at this star or wake level. */
  isActivate: boolean;
}

/** The cards of a realm, sorted by star and then by hero. Woken heroes come last. */
export function handbookEntries(realm: number, owned: RecvRecord<20013>, roleLevel: number): HandbookEntry[] {
  const kinds = heroBases.rows().filter((kind) => kind.manual === 1 && kind.realm === realm);
  const entries = kinds.flatMap(({ base_id, career, star: ownStar, max_star, wake_lev }) => {
    const entry = (star: number, wakeLev = 0): HandbookEntry => {
      const stage = Math.min(star, HeroConst.HSTAGEM_SGC);
      const isActivate = wakeLev
        ? owned.wake_list.some((woken) => woken.base_id === base_id && woken.lev === wakeLev)
        : owned.ids.some((held) => held.base_id === base_id && held.star === star);
      return { base_id, career, star, stage, wakeLev, lev: levelCapOf({ star, stage, wakeLev }) ?? 1, isActivate };
    };
    const woken = wake_lev > 0 && roleLevel >= HeroConst.OPWAKELEV ? [entry(WAKE_STAR, wake_lev)] : [];
    return [entry(ownStar), ...STEPS.filter((star) => star <= max_star).map((star) => entry(star)), ...woken];
  });
  return entries.sort((a, b) => a.wakeLev - b.wakeLev || a.star - b.star || a.base_id - b.base_id);
}

/** One section of a hero's strategy notes. `desc` is markup. */
export interface StrategyRow {
  title: string;
  /** The hero's role. Only the first section contains it. */
  hero_loc?: string;
  desc: string;
  heroList: { base_id: number; name: string }[];
}

/** A hero's strategy notes. Empty if there are none. */
export function strategyRows(baseId: number): StrategyRow[] {
  const notes = heroStrategies.row(baseId);
  if (!notes) return [];
  const rows: StrategyRow[] = [{ title: '武将特色', hero_loc: notes.hero_loc, desc: notes.hero_fea, heroList: [] }];
  for (let advice = notes.bat_1; advice; advice = notes[`bat_${rows.length}`]) {
    const [title = '', heroes = '', desc = ''] = advice.split(';');
    const pairs = heroes.split('|').map((pair) => pair.split(','));
    rows.push({ title, desc, heroList: pairs.map(([kind, name = '']) => ({ base_id: Number(kind), name })) });
  }
  return rows;
}
