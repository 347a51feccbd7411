/*
 * Lets the player browse a hero's skins and wear, activate or obtain the selected one. The
 * controller sends the entries, and `draw` rebuilds the list, the figure, the texts and the button
 * from them. Taps and bag changes go to the skin controller instead of changing the view directly.
 */
import { setComponentGray, ViewUiBase } from '#framework';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { defineSkin, scrollList } from '#ui';
import { HeroCtrl } from '../../roster/HeroCtrl';
import { fitToStage } from '../../roster/views/showOnStage';
import type { SkinEntry } from '../HeroSkin';
import { dressingRoom } from './dressingRoom.skin';
import { HSkinItem } from './HSkinItem';

const skin = defineSkin(
  'hero/HSkUiSk',
  dressingRoom(
    scrollList('list', HSkinItem, {
      direction: 'horizontal',
      maxWidth: 672,
      height: 288,
      center: true,
      gap: 20,
      padding: 8,
      virtual: false,
    }),
  ),
);

/** A hero's skins, to try on and to wear. */
export class HSkinUi extends ViewUiBase.of(skin) {
  private readonly ctrl = HeroCtrl.gInst();

  constructor() {
    super();
    this.tap(this.parts.closeBtn, this.onHide);
    this.parts.list.on('itemTap', (entry) => this.ctrl.skin.skItemClick(entry), this);
    this.aDEvtLit(this.ctrl, 'EVT2', this.draw);
    this.aDEvtLit(BackpackCtrl.gInst(), 'change', () => this.ctrl.skin.exeSkinUi());
  }

  override resize(width: number, height: number): void {
    super.resize(width, height);
    fitToStage(this.parts);
  }

  private draw(entries: SkinEntry[]): void {
    const { list, figure, titleLabel, attrLabel, btn, linkGroup, linkLabel } = this.parts;
    const selected = entries.find(({ isCur }) => isCur);
    list.items = entries;
    // With no current entry the list is still refreshed, but the stage and the button keep what
    // they showed.
    if (!selected) return;
    const { skinCfg, isWear, item } = selected;
    // Compares with undefined because a permanent skin has time 0, which is owned too.
    const isOwned = selected.time !== undefined;
    fitToStage(this.parts);
    figure.show({ base_id: skinCfg.hero_id, skin_id: skinCfg.skin_id, wakeLev: this.ctrl.curHDt?.wakeLev }, true);
    titleLabel.text = skinCfg.title_name;
    attrLabel.text = skinCfg.att_txt;
    linkLabel.text = skinCfg.link;
    // The link takes the button's place only if the skin is neither owned nor activatable from the
    // bag and has a link text. With an empty text the button stays and leads to the shop.
    linkGroup.visible = !isOwned && !item && skinCfg.link !== '';
    btn.visible = !linkGroup.visible;
    setComponentGray(btn, !(isOwned && isWear));
    const { skin } = this.ctrl;
    // Ownership is checked before the bag item, so an owned skin offers wearing even if an item
    // for it is left.
    if (isOwned) {
      btn.label = isWear ? '穿戴中' : '更 换';
      this.tap(btn, () => skin.send20046(skinCfg));
    } else if (item) {
      btn.label = '激 活';
      this.tap(btn, () => skin.clickUseBtn(item));
    } else {
      btn.label = '前往获取';
      this.tap(btn, () => skin.onOpenShop());
    }
  }
}
