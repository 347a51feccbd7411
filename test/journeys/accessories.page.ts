import { ViewMgr } from '#framework';
import { ChoicePage } from '#heroes/choice/ChoiceConst';
import { JadePage } from '#heroes/jade/JadeGrowth';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';

/** Opens the refine page, to which no tap leads. */
export function openRefinePage(): void {
  ViewMgr.gInst().getViewByName('hYsQhUi')?.selectTab(JadePage.refine);
}

/** Opens the choice window's tab of worn bags, and leaves it before the server can answer. */
export function glanceAtWornTab(): void {
  for (const page of [ChoicePage.worn, ChoicePage.bag]) HeroCtrl.gInst().choice.gHCSilkDt(page);
}

export function takeOffThenReforge(pos: number): void {
  const { jade, jadeGrowth, curHDt } = HeroCtrl.gInst();
  jade.takeOff({ hero_id: curHDt?.id ?? 0, pos });
  jadeGrowth.cliXlBtn();
}
