import { embattleHelpType } from '#formation/EmbattleConst';
import { GlobalParam, globalParam } from '#framework/global/tables';

/** The power cap for lent heroes in the endless trial, as a multiple of the borrower's strongest hero. */
export const ENDLESS_CAP = 1.2;
const WHOLE = 10_000;

/**
 * The highest power that a lent hero of `realm` may have. `strongestOf` returns the power of the borrower's best hero
 * of a realm, or of all realms for 0.
 */
export function powerCap(helpType: number, realm: number, strongestOf: (realm: number) => number): number {
  if (helpType !== embattleHelpType.singCamp) return strongestOf(0) * ENDLESS_CAP;
  return (strongestOf(realm) * (globalParam(GlobalParam.roadAssistPowerCap) ?? 0)) / WHOLE;
}

/** How many floors of the four-kingdom roads a player can win with lent heroes each day. */
export const roadAssistCount = (): number => globalParam(GlobalParam.roadAssistCount) ?? 0;

/** Sorts heroes by power, the strongest first. The ones that `isPreferred` accepts come before all others. */
export const byPower = <Hero extends { fc: number }>(heroes: readonly Hero[], isPreferred: (hero: Hero) => boolean) =>
  heroes.toSorted((a, b) => Number(isPreferred(b)) - Number(isPreferred(a)) || b.fc - a.fc);
