/*
 * Lets the player pick a sex and a name, and sends both to the server through `GuideCtrl`.
 * Choosing a sex can also replace the name, because `suggestName` draws a random one for the
 * current `sex`. An animation widens a mask over the panel to reveal it.
 */
import { Tween } from '#engine';
import { GlobalCtrl, ViewUiBase } from '#framework';
import { LoginCtrl } from '#platform/login/LoginCtrl';
import { GuideCtrl } from '../GuideCtrl';
import { skin } from './GuideNameUi.skin';

const MAN = 1;
const WOMAN = 0;

/** Asks a new player for a name. It only closes once the server has accepted one. */
export class GuideNameUi extends ViewUiBase.of(skin) {
  private sex = MAN;
  /**
   * The last random name put into the field. While the field still equals it, `choose` may
   * overwrite the text.
   */
  private suggestion = '';

  constructor() {
    super();
    const { cp0: panel, cp2: man, cp3: woman, cp4: confirm, cp5: name, cp6: random, cp7: reveal } = this.parts;
    this.popup({ modal: true });
    man.on('change', () => this.choose(MAN));
    woman.on('change', () => this.choose(WOMAN));
    this.tap(random, this.suggestName);
    this.tap(confirm, this.submit);
    name.on('submit', this.submit, this);
    // This needs the handlers' state only, and if the field starts out empty, it matches the empty
    // `suggestion` and gets a first random name.
    this.choose(MAN);
    panel.mask = reveal;
    Tween.of(reveal)
      .to({ width: 706 }, 500)
      .call(() => {
        panel.mask = undefined;
        reveal.visible = false;
      });
  }

  private choose(sex: number): void {
    this.sex = sex;
    this.parts.cp2.selected = sex === MAN;
    this.parts.cp2.enabled = sex !== MAN;
    this.parts.cp3.selected = sex === WOMAN;
    this.parts.cp3.enabled = sex !== WOMAN;
    // Only replace a suggested name, not one that the player has typed.
    if (this.parts.cp5.text === this.suggestion) this.suggestName();
  }

  private suggestName(): void {
    this.suggestion = LoginCtrl.gInst().getRandomName(this.sex);
    this.parts.cp5.text = this.suggestion;
  }

  private submit(): void {
    // A name of nothing but spaces becomes empty here, so it brings up the message instead of
    // being sent.
    const name = this.parts.cp5.text.trim();
    if (name) GuideCtrl.gInst().send12071(name, this.sex);
    else GlobalCtrl.gInst().showErrorMsg('请输入您的名字');
  }
}
