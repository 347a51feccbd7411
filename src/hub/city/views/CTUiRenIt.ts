import { VRdBase } from '#framework';
import { button, defineSkin } from '#ui';
import { CityCtrl } from '../CityCtrl';
import type { Prompt } from '../NCityConst';

const skin = defineSkin('city/CTUiRenSk', button('cp1', '', { size: 'small', tone: 'primary' }));

/** A prompt of the server, as a button that opens its feature. */
export class CTUiRenIt extends VRdBase.of(skin)<Prompt> {
  protected override dataChanged({ type, msg }: Prompt): void {
    this.parts.cp1.label = msg;
    this.tap(this.parts.cp1, () => CityCtrl.gInst().cTsBtn(type));
  }
}
