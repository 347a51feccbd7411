import { GlobalCtrl } from '#framework';
import type { TextStyleName } from '#ui';
import type { HandbookHero, HeroData } from '../roster/HeroData';
import { getHeroInfoDataByParam } from '../roster/rosterRules';
import { heroQualities } from '../roster/tables';

/** What a card or a portrait can show: a `HeroData`, or just a `base_id` and a star. */
export type CardRecord = Pick<HeroData, 'base_id' | 'star'> &
  Partial<HeroData> & {
    /** The id of a hero card in the limited-time league. The hero card is empty while `base_id` is 0. */
    card_id?: number;
  };

/** The text style of a hero's level. A level that a dragon vein lends has a colour of its own. */
export function levelStyle({ isDgn, dragon_slot }: CardRecord): TextStyleName {
  if (!isDgn) return 'newfontStyle4';
  return dragon_slot === 1 ? 'newfontStyle166' : 'newfontStyle91';
}

/** The number in the names of a hero's pictures, below "hero/" and "herocard/". */
export const heroIcon = ({ base_id, star, skin_id = 0 }: CardRecord): number =>
  heroQualities.row(GlobalCtrl.gInst().res.getHeroSkinId(base_id, star, skin_id))?.icon ?? base_id;

export const asHandbookHero = ({ base_id, star, stage, lev, wakeLev }: CardRecord): HandbookHero => ({
  ...getHeroInfoDataByParam(base_id, star, stage, lev),
  wakeLev,
});
