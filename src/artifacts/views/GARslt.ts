/*
 * Fills the popup that confirms an artifact's rebirth. `show` writes the explanation, lists the
 * goods that `rebirthReward` works out, and ties the confirm button to the request for that one
 * artifact.
 */
import { gLang, ViewUiBase } from '#framework';
import { GoodsRndr } from '#items/widgets/GoodsRndr';
import { cancelOr, defineSkin, dialog, label, list, panel } from '#ui';
import { GAText } from '../GAConst';
import { GACtrl } from '../GACtrl';
import { type Artifact, rebirthReward } from '../growth';

const skin = defineSkin(
  'godanimal/GARsltSk',
  dialog(
    { title: '神器重生', gap: 24 },
    label('descLabel'),
    panel({ tone: 'well', width: '100%' }, list('goods', GoodsRndr, { direction: 'horizontal', gap: 24 })),
    cancelOr('重生', 'danger'),
  ),
);

/** Shows what the rebirth of an artifact gives back, and asks for confirmation. */
export class GARslt extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { window, closeBtn, cancelBtn } = this.parts;
    this.popup({ tween: window, close: [closeBtn, cancelBtn] });
  }

  show(artifact: Artifact): void {
    const { descLabel, goods, okBtn } = this.parts;
    descLabel.markup = gLang(GAText.rebirth);
    // Each reward is copied before `showName` is added, so the objects from `rebirthReward` stay
    // unchanged.
    goods.items = rebirthReward(artifact).map((reward) => ({ ...reward, showName: true }));
    // The request carries only the id, not the goods listed above.
    this.closingTap(okBtn, () => GACtrl.gInst().growth.send31306(artifact.id));
  }
}
