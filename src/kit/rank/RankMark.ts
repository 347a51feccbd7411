import { Widget } from '#framework';
import { defineSkin, image, label } from '#ui';

export const UNRANKED = '未上榜';
const MEDALS = 3;

const skin = defineSkin(
  'kit/RankMarkSkin',
  { width: 68, height: 64, touchable: false },
  image('rankImg', { center: true, visible: false }),
  label('rankLab', { style: 'strong', center: true }),
);

/**
 * A rank or a range of ranks. The first three places have medals, all others are written as numbers, and 0 as "未上榜".
 */
export class RankMark extends Widget.of(skin) {
  /** Outlines the numbers, for use on a dark background or a scene. */
  outlined = false;

  show(rank: number, last = rank): void {
    const { rankImg, rankLab } = this.parts;
    const hasMedal = rank === last && rank >= 1 && rank <= MEDALS;
    rankImg.visible = hasMedal;
    rankImg.source = hasMedal ? `sys_icon_pm0${rank}` : '';
    rankLab.visible = !hasMedal;
    const numbers = rank === last ? String(rank) : `${rank}-${last}`;
    rankLab.text = rank <= 0 ? UNRANKED : numbers;
    rankLab.style = this.outlined ? 'outlined' : 'strong';
    rankLab.fontSize = rank <= 0 ? 20 : 26;
  }
}
