import { group, tag } from '#ui';
import { HeroCtrl } from '../../roster/HeroCtrl';
import { kindAllows } from '../silkRules';

/** The mark of a scheme's bag that the current hero cannot wear, as part `unsuited`. */
export const unsuitedMark = () =>
  group('unsuited', { left: 0, top: 0, touchable: false }, tag('', '不适用', { height: 28 }));

export function isUnsuited({ base_id, hero_id }: { base_id: number; hero_id: number }): boolean {
  const { curHDt, silk } = HeroCtrl.gInst();
  if (!curHDt || !base_id) return false;
  // A unique bag suits nobody while it is worn, but a scheme takes this very one from its wearer.
  return hero_id ? !kindAllows(curHDt.base_id, base_id) : !silk.isSy(curHDt, base_id, true);
}
