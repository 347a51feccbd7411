import { ModelBase } from '#framework';
import type { EmbattleInfo, EmbattleItem, FormationHero, HaloRow } from './records';
import { type Halo, halos } from './tables';

export interface EmbattleEvents {
  /** The player has left the screen. */
  closed: [];
  /** The idle map is to show the main line: its hero kinds by position. */
  mainLine: [kinds: ReadonlyMap<number, number>];
  /** The halo list opens. */
  EVT1: [rows: HaloRow[]];
  /** The positions are to be laid out anew. */
  EVT2: [items: EmbattleItem[]];
  /** A saved formation has been read. */
  EVT3: [info: EmbattleInfo];
  /** The heroes of a realm tab are ready. */
  EVT4: [heroes: FormationHero[]];
  /** The screen has been created, for the stage boss or for something else. */
  EVT6: [isForBoss: boolean];
  /** A hero has joined the formation. */
  EVT7: [hero: FormationHero];
  /** A hero has left it. */
  EVT8: [hero: FormationHero];
  /** A hero card is to be deleted, for which the formation is saved first. */
  EVT9: [cardId: number];
}

export class EmbattleModel extends ModelBase<EmbattleEvents> {
  /** A halo's row. */
  gMatDt(haloType: number): Halo | undefined {
    return halos.row(haloType);
  }

  /** The rows of the halo list. */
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
