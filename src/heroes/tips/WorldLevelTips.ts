/*
 * Shows the world level in a small panel near the tapped button. EVT9 places the panel, shows the
 * level already known and asks the server; EVT10 brings the answer, which overwrites the number.
 */
import { GlobalCtrl, RoleCtrl, ViewUiBase } from '#framework';
import { defineSkin, label, panel, row, text } from '#ui';
import { TipsCtrl } from './TipsCtrl';

const WIDTH = 440;
const MARGIN = 8;

const skin = defineSkin(
  'tips/WorldLevelTipsSkin',
  panel(
    'group',
    { tone: 'dark', width: WIDTH, padding: 28, align: 'start', solid: true },
    row(
      { gap: 8 },
      text('世界等级', { style: 'lightHeading' }),
      label('levLabel', { style: 'lightGood', fontSize: 28 }),
    ),
    text('世界等级随本服主公的成长而提升，部分玩法须达到相应的世界等级方可开启。', {
      style: 'lightSmall',
      width: '100%',
    }),
  ),
);

/** The server's world level, shown below the button that was tapped. */
export class WorldLevelTips extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { group, levLabel } = this.parts;
    const show = (level = 0) => {
      levLabel.text = `${level}级`;
    };
    this.popup({ clear: true });
    this.aDEvtLit(TipsCtrl.gInst(), 'EVT9', ({ x, y }) => {
      // Centres the panel 20 to the right of the point, but keeps it MARGIN away from the edges.
      // At a width of 720, x = 700 gives 500, cut to 272, and x = 100 gives -100, raised to 8.
      group.x = Math.max(MARGIN, Math.min(x - WIDTH / 2 + 20, this.width - WIDTH - MARGIN));
      group.y = y + 150;
      show(GlobalCtrl.gInst().worldLev);
      RoleCtrl.gInst().send12066();
    });
    this.aDEvtLit(TipsCtrl.gInst(), 'EVT10', ({ world_lv }) => show(world_lv));
  }
}
