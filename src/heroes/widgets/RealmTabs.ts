import { assign } from '#engine/assign';
import { EBtnSoundType, Widget } from '#framework';
import { defineSkin, image, nested, picture, repeat } from '#ui';
import { HeroConst } from '../roster/HeroConst';

const skin = defineSkin(
  'hero/RealmTabsSkin',
  { layout: 'row', gap: 4 },
  repeat(
    'item',
    HeroConst.HBARTICLS_SGC.length,
    (name, realm) =>
      nested(
        name,
        { size: 76, solid: true },
        image('selectImg', 'wj_pic_xuanzhong', { center: true, visible: false }),
        picture(HeroConst.HBARTICLS_SGC[realm] ?? '', { center: true }),
      ),
    0,
  ),
);

/**
 * The five round buttons that filter heroes by realm. Realm 0 stands for all. The buttons are named "item0" to "item4".
 */
export class RealmTabs extends Widget.of(skin) {
  realm = 0;
  onSelect: ((realm: number) => unknown) | undefined;

  constructor() {
    super();
    for (const [realm, button] of this.parts.item.entries()) {
      this.tap(button, () => this.select(realm), undefined, EBtnSoundType.voice2);
    }
    this.select(0);
  }

  /** Hides the button that stands for all realms. */
  hideAll(): void {
    assign(this.parts.item[0], { visible: false });
  }

  /** Selects a realm, and calls `onSelect`. */
  select(realm: number): void {
    this.realm = realm;
    for (const [each, button] of this.parts.item.entries()) {
      button.parts.selectImg.visible = each === realm;
      button.alpha = each === realm ? 1 : 0.75;
    }
    this.onSelect?.(realm);
  }
}
