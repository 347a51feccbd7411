import { ModelBase } from '#framework';
import type { EmbattleInfo, EmbattleItem, FormationHero, HaloRow } from './records';
import { type Halo, halos } from './tables';

export interface EmbattleEvents {
  /** The player has left the formation screen. */
  closed: [];
  /** The idle map should show the main line-up. `kinds` has the heroes' base ids by position. */
  mainLine: [kinds: ReadonlyMap<number, number>];
  /** Fills the halo list. */
  EVT1: [rows: HaloRow[]];
  /** The formation has changed, so the screen should show these heroes on their positions. */
  EVT2: [items: EmbattleItem[]];
  /** A saved formation has arrived. */
  EVT3: [info: EmbattleInfo];
  /** The heroes of the selected realm tab are ready. */
  EVT4: [heroes: FormationHero[]];
  /** The screen has been created. `isForBoss` is true when it was opened to challenge the campaign's stage boss. */
  EVT6: [isForBoss: boolean];
  /** A hero has joined the formation. */
  EVT7: [hero: FormationHero];
  /** A hero has left the formation. */
  EVT8: [hero: FormationHero];
  /** The player deletes a hero card. The screen first has to save the formation. */
  EVT9: [cardId: number];
}

export class EmbattleModel extends ModelBase<EmbattleEvents> {
  /** The row of a halo. */
  gMatDt(haloType: number): Halo | undefined {
    return halos.row(haloType);
  }

  /** The rows of the halo list. The halo with the id `selected` is marked. */
  gMatDtGrp(selected: number): HaloRow[] {
    return halos.rows().map(({ id, name, desc, buff_desc }) => ({
      id,
      name,
      describe: desc,
      buffdescribe: buff_desc,
      isSelect: id === selected,
    }));
  }
}
