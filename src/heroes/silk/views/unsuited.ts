import { group, tag } from '#ui';
import { HeroCtrl } from '../../roster/HeroCtrl';
import { kindAllows } from '../silkRules';

/**
 * The label that marks a scheme's silk bag as one that the current hero can't wear. The skin part is named `unsuited`.
 */
export const unsuitedMark = () =>
  group('unsuited', { left: 0, top: 0, touchable: false }, tag('', '不适用', { height: 28 }));

export function isUnsuited({ base_id, hero_id }: { base_id: number; hero_id: number }): boolean {
  const { curHDt, silk } = HeroCtrl.gInst();
  if (!curHDt || !base_id) return false;
  // If the scheme takes this very bag from another hero, it doesn't matter that only one hero at a time may wear a
  // unique silk bag.
  return hero_id ? !kindAllows(curHDt.base_id, base_id) : !silk.isSy(curHDt, base_id, true);
}
