import { Widget } from '#framework';
import { titleIcon } from '#looks/catalogues';
import { defineSkin, image, label, row } from '#ui';
import { nameText, officeOf, type ServerMark, type ShownPlayer, titleOf } from './looks';

/** For each background, the number of the text style for VIP level 0. Those of the other levels follow it. */
const STYLES = { paper: 119, dark: 162 };

const skin = defineSkin(
  'kit/PlayerNameSkin',
  { layout: 'column', align: 'start', touchable: false },
  row({ gap: 5 }, image('officeImg', { size: 30 }), label('nameLab', { maxLines: 1 })),
  image('titleImg', { width: 150, height: 40, visible: false }),
);

/**
 * A player's name in the colour of the VIP level, with a badge, and the player's title below. The name is always plain
 * text.
 */
export class PlayerName extends Widget.of(skin) {
  ground: keyof typeof STYLES = 'paper';
  server: ServerMark | undefined;
  showsBadge = true;
  showsTitle = true;
  /** The maximum width. A longer name is shortened. */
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
