/*
 * Draws one group in the server list and passes a tap on to `ServerChoice`, which answers with
 * events for the selection and the rows. The highlight follows `isSelect` in the row's data, so a
 * tap by itself changes nothing here.
 */
import { VRdBase } from '#framework/view/VRdBase';
import { defineSkin, image, label } from '#ui';
import type { ServerGroupRow } from '../LoginConst';
import { LoginCtrl } from '../LoginCtrl';

const skin = defineSkin(
  'login/BigServerItemSkin',
  { width: 184, height: 72, solid: true },
  image('bgImg', 'ui_inner_tab_off', { fill: true }),
  image('selectImg', 'ui_inner_tab_on', { fill: true }),
  label('nameLabel', { center: true }),
);

/** The row of a group of servers. */
export class BigServerRender extends VRdBase.of(skin)<ServerGroupRow> {
  /**
   * The normal background stays visible; selection adds the other picture and changes the label's
   * style.
   */
  protected override dataChanged({ name, index, isSelect }: ServerGroupRow): void {
    const { nameLabel, selectImg } = this.parts;
    nameLabel.text = name;
    nameLabel.style = isSelect ? 'outlinedGold' : 'strong';
    selectImg.visible = isSelect;
    this.addVTapLit(this, () => LoginCtrl.gInst().servers.selectBigServer(index));
  }
}
