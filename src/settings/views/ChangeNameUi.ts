/*
 * Lets the player type a new name and sends it as request 12072, from either the button or the
 * input's submit event. The dialog says whether this rename is free or what it costs.
 */
import { GlobalCtrl, RoleCtrl, ViewUiBase } from '#framework';
import { cancelOr, defineSkin, dialog, image, input, label, row } from '#ui';
import { FREE_RENAMES, RENAME_GOLD } from '../SettingConst';

const skin = defineSkin(
  'setting/ChangeNameSkin',
  dialog(
    { title: '更改名字' },
    input('nameInput', { prompt: '请输入新的名字', textAlign: 'center' }),
    row({ gap: 4, height: 48 }, label('costTxt'), image('costImg', { size: 36 })),
    cancelOr('确定'),
  ),
);

export class ChangeNameUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { window, closeBtn, cancelBtn, okBtn, nameInput, costTxt, costImg } = this.parts;
    const roles = RoleCtrl.gInst();
    const rename = () => roles.send12072(nameInput.text);
    // This is worked out once, when the dialog is built. Without role data the count is 0, as for
    // a player who has never renamed.
    const isFree = (roles.getRoleInfo()?.rename_cnt ?? 0) < FREE_RENAMES;
    this.popup({ tween: window, close: [closeBtn, cancelBtn] });
    this.tap(okBtn, rename);
    nameInput.on('submit', rename, this);
    costTxt.text = isFree ? '首次更改免费哦~' : `改名需消耗${RENAME_GOLD}`;
    costTxt.style = isFree ? 'newfontStyle30' : 'newfontStyle36';
    costImg.source = GlobalCtrl.gInst().getAssetsImgByLabel('gold');
    costImg.visible = !isFree;
  }
}
