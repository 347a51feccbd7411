/*
 * Shows the banner for a new star and then hands over to the master popup if the star raised that
 * level too. The constructor only prepares the window and listens; the contents arrive with EVT5,
 * which carries the attic and the master flag. The flag is kept until the window hides.
 */
import { SoundMgr, ViewUiBase } from '#framework';
import { defineSkin, heading, image, label, picture, row, widget } from '#ui';
import { bannerPanel, unfold } from '../../equipment/widgets/bannerPanel';
import { ATTIC_ICONS, type Attic, atticName } from '../HAtticConst';
import { HAtticCtrl } from '../HAtticCtrl';
import { atticKey, atticStars } from '../tables';
import { AtticStars } from './AtticStars';

const skin = defineSkin(
  'heroAttic/HAtticStarSk',
  bannerPanel(
    '升星成功',
    image('icon', { size: 112 }),
    label('nameLabel', { style: 'heading' }),
    row(
      { gap: 16 },
      widget('lastStars', AtticStars),
      picture('ui_arrow', { size: 36 }),
      widget('curStars', AtticStars),
    ),
    heading('talentTitle'),
    label('talentLabel', { style: 'accent' }),
  ),
);

/** Announces an attic's new star. The master level that it brings follows. */
export class HAtticStarUi extends ViewUiBase.of(skin) {
  private raisesMaster = false;

  constructor() {
    super();
    this.popup({ black: true });
    unfold(this.parts);
    this.aDEvtLit(HAtticCtrl.gInst(), 'EVT5', this.fill);
  }

  override onHide(): void {
    super.onHide();
    // The master popup opens only on hiding, so the two announcements don't cover each other. If
    // EVT5 never came, the flag is still false and nothing follows.
    if (this.raisesMaster) HAtticCtrl.gInst().opHaDsSu();
  }

  private fill({ id, star }: Attic, raisesMaster: boolean): void {
    const { icon, nameLabel, lastStars, curStars, talentTitle, talentLabel } = this.parts;
    this.raisesMaster = raisesMaster;
    SoundMgr.gInst().playSound('ui/gainsound1');
    icon.source = ATTIC_ICONS[id - 1] ?? '';
    nameLabel.text = atticName(id);
    // The attic already has its new star here. For a first star, the left row shows none lit and
    // the right row one.
    lastStars.show(star - 1);
    curStars.show(star);
    talentTitle.text = `【${star}星天赋】`;
    talentLabel.text = atticStars.row(atticKey(id, star))?.desc ?? '';
  }
}
