import { EFuncType } from './NCityConst';

/** The size of the picture of the city. */
export const CITY_SIZE = { width: 1640, height: 1124 } as const;

export interface Plot {
  name: string;
  /** The middle of the building's lower edge, in the picture of the city. */
  x: number;
  y: number;
  width: number;
  height: number;
  /** The position of the name board, relative to the building's top left corner. */
  board: readonly [x: number, y: number];
}

/** The position and size of each building. The picture of the city leaves these places free. */
export const cityPlan: Record<EFuncType, Plot> = {
  [EFuncType.generalOffice]: { name: '将军府', x: 360, y: 520, width: 400, height: 270, board: [372, 24] },
  [EFuncType.recruit]: { name: '客栈', x: 135, y: 722, width: 250, height: 230, board: [238, 44] },
  [EFuncType.shop]: { name: '商店', x: 590, y: 910, width: 230, height: 176, board: [-2, 10] },
  [EFuncType.heroresolve]: { name: '太庙', x: 900, y: 520, width: 250, height: 236, board: [232, 30] },
  [EFuncType.heroFuse]: { name: '铜雀台', x: 1130, y: 712, width: 150, height: 340, board: [154, 130] },
  [EFuncType.market]: { name: '集市', x: 140, y: 910, width: 270, height: 160, board: [252, -6] },
  [EFuncType.adventure]: { name: '探险', x: 1500, y: 548, width: 230, height: 200, board: [4, 4] },
  [EFuncType.combEquip]: { name: '铁匠铺', x: 930, y: 910, width: 230, height: 176, board: [226, 6] },
  [EFuncType.warlords]: { name: '群雄逐鹿', x: 925, y: 716, width: 220, height: 176, board: [0, -10] },
  [EFuncType.arena]: { name: '竞技场', x: 590, y: 716, width: 240, height: 186, board: [0, 24] },
  [EFuncType.crossFight]: { name: '跨服战场', x: 1440, y: 770, width: 280, height: 206, board: [270, 10] },
  [EFuncType.key12]: { name: '司天台', x: 1230, y: 910, width: 160, height: 176, board: [166, 30] },
};
