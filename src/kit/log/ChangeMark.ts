import { Widget } from '#framework';
import { defineSkin, image, label } from '#ui';

const STYLES = {
  paper: { up: 'good', down: 'bad', same: 'note' },
  dark: { up: 'lightGood', down: 'lightBad', same: 'lightNote' },
} as const;

const skin = defineSkin(
  'kit/ChangeMark',
  { layout: 'row', gap: 4, align: 'center', touchable: false },
  label('changeLab'),
  image('arrowImg', { size: 24 }),
);

function directionOf(change: number): 'up' | 'down' | 'same' {
  if (change > 0) return 'up';
  return change < 0 ? 'down' : 'same';
}

/** A gain or a loss: the amount with its sign, and an arrow up or down. */
export class ChangeMark extends Widget.of(skin) {
  ground: keyof typeof STYLES = 'paper';

  /** `same` is the text for a change of 0. */
  show(change: number, same = ''): void {
    const { changeLab, arrowImg } = this.parts;
    changeLab.style = STYLES[this.ground][directionOf(change)];
    const amount = `${change > 0 ? '+' : '-'}${Math.abs(change)}`;
    changeLab.text = change === 0 ? same : amount;
    arrowImg.source = change > 0 ? 'sys_icon_1shang' : 'sys_icon_2shang';
    arrowImg.visible = change !== 0;
    this.visible = changeLab.text !== '';
  }
}
