import { embattleHelpType } from '#formation/EmbattleConst';
import { GlobalParam, globalParam } from '#framework/global/tables';

/** Of the borrower's strongest hero. */
export const ENDLESS_CAP = 1.2;
const WHOLE = 10_000;

/** The most power that a lent hero of `realm` may have. `strongestOf` gives that of the borrower's best; 0 is any realm. */
export function powerCap(helpType: number, realm: number, strongestOf: (realm: number) => number): number {
  if (helpType !== embattleHelpType.singCamp) return strongestOf(0) * ENDLESS_CAP;
  return (strongestOf(realm) * (globalParam(GlobalParam.roadAssistPowerCap) ?? 0)) / WHOLE;
}

/** How many lent heroes may win a road floor in a day. */
export const roadAssistCount = (): number => globalParam(GlobalParam.roadAssistCount) ?? 0;

/** The strongest first, but those that `isPreferred` holds for before all others. */
export const byPower = <Hero extends { fc: number }>(heroes: readonly Hero[], isPreferred: (hero: Hero) => boolean) =>
  heroes.toSorted((a, b) => Number(isPreferred(b)) - Number(isPreferred(a)) || b.fc - a.fc);
