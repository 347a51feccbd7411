import { VRdBase } from '#framework';
import { defineSkin, image, label } from '#ui';

/** A province or a city to choose from. `cid` is the home city that this choice sets. */
interface Place {
  cid: number;
  name: string;
  isHome: boolean;
}

const skin = defineSkin(
  'setting/SettingPlaceItemSkin',
  { height: 64, solid: true },
  label('nameTxt', { style: 'light', x: 12, centerY: 0 }),
  image('selectImg', 'ui_tick', { right: 8, centerY: 0 }),
);

export class PlaceRow extends VRdBase.of(skin)<Place> {
  protected override dataChanged({ name, isHome }: Place): void {
    this.parts.nameTxt.text = name;
    this.parts.selectImg.visible = isHome;
  }
}
