/*
 * Lists the five talents of the attic that is selected when the tips open. The texts come from the
 * star table, and the attic's star decides which line stands out.
 */
import { ViewUiBase } from '#framework';
import { tipsPanel } from '#items/tips/tipsPanel';
import { defineSkin, image, label, repeat, row } from '#ui';
import { ATTIC_ICONS, ATTIC_TOP_STAR, atticName } from '../HAtticConst';
import { HAtticCtrl } from '../HAtticCtrl';
import { atticKey, atticStars } from '../tables';

const skin = defineSkin(
  'tips/HAtcTipSk',
  tipsPanel(
    row({ gap: 16 }, image('icon', { size: 80 }), label('titleLabel', { style: 'lightHeading' })),
    repeat('line', ATTIC_TOP_STAR, (name) => label(name, { width: 528 })),
  ),
);

/** The talent of each star of the selected attic. */
export class HAtticTips extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { closeBtn, icon, titleLabel, line } = this.parts;
    const { id = 0, star: reached = 0 } = HAtticCtrl.gInst().gViewDt() ?? {};
    this.popup({ close: [closeBtn, icon] });
    icon.source = ATTIC_ICONS[id - 1] ?? '';
    titleLabel.text = atticName(id);
    for (const [index, words] of line.entries()) {
      // Stars count from 1, so the third line of attic 2 reads key 203.
      const talent = atticStars.row(atticKey(id, index + 1));
      words.text = talent ? `【${talent.star}星天赋】${talent.desc}` : '';
      // Only the talent of the exact star reached is highlighted, not those below it. At star 0 no
      // line is.
      words.style = talent?.star === reached ? 'newfontStyle28' : 'newfontStyle85';
    }
  }
}
