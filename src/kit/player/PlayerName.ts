import { Widget } from '#framework';
import { titleIcon } from '#looks/catalogues';
import { defineSkin, image, label, row } from '#ui';
import { nameText, officeOf, type ServerMark, type ShownPlayer, titleOf } from './looks';

/** The first of the VIP styles for each ground. */
const STYLES = { paper: 119, dark: 162 };

const skin = defineSkin(
  'kit/PlayerNameSkin',
  { layout: 'column', align: 'start', touchable: false },
  row({ gap: 5 }, image('officeImg', { size: 30 }), label('nameLab', { maxLines: 1 })),
  image('titleImg', { width: 150, height: 40, visible: false }),
);

/** A player's name in the colour of its VIP level, with the badge, and the title beneath. It never takes markup. */
export class PlayerName extends Widget.of(skin) {
  ground: keyof typeof STYLES = 'paper';
  server: ServerMark | undefined;
  showsBadge = true;
  showsTitle = true;
  /** A longer name is cut short. */
  nameWidth = 240;

  show(player: ShownPlayer): void {
    const { officeImg, nameLab, titleImg } = this.parts;
    const office = officeOf(player);
    const title = this.showsTitle ? titleOf(player) : 0;
    nameLab.text = nameText(player, this.server);
    nameLab.style = `newfontStyle${STYLES[this.ground] + office}`;
    nameLab.maxWidth = this.nameWidth;
    officeImg.visible = this.showsBadge;
    titleImg.visible = title !== 0;
    this.loadVIcon(this.showsBadge ? `office/${office}.png` : undefined, officeImg);
    this.loadVIcon(titleIcon(title), titleImg);
  }
}
