import { ViewUiBase } from '#framework/view/ViewUiBase';
import { LoginCtrl } from '../LoginCtrl';
import { skin } from './GgUi.skin';

/** One notice, as a page of the notice window. */
export class GgUi extends ViewUiBase.of(skin) {
  set content(markup: string) {
    this.parts.contentLabel.markup = markup;
  }

  protected override onCreate(): void {
    this.tap(this.parts.okBtn, () => LoginCtrl.gInst().closeView('ggSysUi'));
  }
}
