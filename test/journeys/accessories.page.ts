import { ViewMgr } from '#framework';
import { ChoicePage } from '#heroes/choice/ChoiceConst';
import { JadePage } from '#heroes/jade/JadeGrowth';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';

/** No tap opens the refine page. */
export function openRefinePage(): void {
  ViewMgr.gInst().getViewByName('hYsQhUi')?.selectTab(JadePage.refine);
}

/** Visits the choice window's worn tab, and leaves it before the server can answer. */
export function glanceAtWornTab(): void {
  for (const page of [ChoicePage.worn, ChoicePage.bag]) HeroCtrl.gInst().choice.gHCSilkDt(page);
}

export function takeOffThenReforge(pos: number): void {
  const { jade, jadeGrowth, curHDt } = HeroCtrl.gInst();
  jade.takeOff({ hero_id: curHDt?.id ?? 0, pos });
  jadeGrowth.cliXlBtn();
}
