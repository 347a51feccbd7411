import type { RecvRecord } from '#net/protocol';

/** Items and names of the attic. */
export const HAtticConst = {
  /** The item that the player pays to raise one of an attic's attributes. */
  HAITEM_SGC: 8001001,
  /** The item that the player pays for an attic's next star. */
  HAITEM2_SGC: 8001002,
  /**
   * The names of the hero roles that attics 1 to 4 strengthen, in this order. An attic's id is also the `career` of the
   * heroes with its role.
   */
  HaType: ['输出', '控制', '肉盾', '辅助'],
};

export const ATTIC_IDS = [1, 2, 3, 4];
export const ATTIC_TOP_STAR = 5;
export const MOST_RAISES = 10;
/** The player level at which the attic opens. */
export const ATTIC_LEVEL = 100;
/**
 * For attics 1 to 4: the attribute with which a star of the attic grants a passive skill. Its value is the skill's id.
 */
export const TALENT_ATTRS = [134, 135, 132, 133];

/** The attic's sprite sheet, as a path below "assets/ui/". */
export const ATTIC_SHEET = 'heroAttic.json';
export const ATTIC_SCENE = 'heroattic/wg_bg_tu.webp';
export const ATTIC_ICONS = ['wg_icon_1sc', 'wg_icon_2kz', 'wg_icon_3rd', 'wg_icon_4fz'];
export const ATTIC_TITLES = ['wg_art_sc', 'wg_art_kz', 'wg_art_rd', 'wg_art_fz'];

export const AtticEffect = { critical: 1000325, raised: 1000326 } as const;
export const AtticText = { raiseHint: 10700, starItemHint: 10701, starHint: 10702, closed: 10703 } as const;

export const atticName = (id: number) => `${HAtticConst.HaType[id - 1] ?? ''}武将武阁`;

/** An attic as the server sends it. */
export type Attic = RecvRecord<12801>['hero_attic_list'][number];

/** An attic that has gained a star: its id `bId` (1 to 4), and the talent of the new star. */
export interface AtticStar {
  bId: number;
  cur_star: number;
  tx_desc: string;
}

export interface HAtticEvents {
  /** The attics' state has arrived, or the player has selected another attic. */
  EVT0: [];
  /** An attic's attributes have been raised. */
  EVT1: [result: Pick<RecvRecord<12803>, 'crit' | 'add_list'>];
  /**
   * An attic has gained a star, and the player is still on its page. `raisesMaster` tells whether that has raised the
   * master level.
   */
  starred: [star: AtticStar, raisesMaster: boolean];
}
