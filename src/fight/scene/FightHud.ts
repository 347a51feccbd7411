import { Ease, type Point, Tween } from '#engine';
import { assign } from '#engine/assign';
import { discardChildren, ResMgr, SoundMgr, Widget } from '#framework';
import { Image } from '#ui';
import { HEAL_FONT, LOSS_FONT } from '../floats/NFightFloatConst';
import { skin } from './FightHud.skin';

/** If a skill name's picture takes longer than this to load, the name is not shown. */
const NAME_PATIENCE_MS = 1000;

export interface HudActions {
  pass(): void;
  showHalo(isLeft: boolean): void;
}

/** What the top bar shows for one side. */
export interface SideBadge {
  name: string;
  /** The side's halo; 0 for none. */
  haloId: number;
  artifactIcons: readonly number[];
}

/** The controls and captions over a fight. This widget fills the window. */
export class FightHud extends Widget.of(skin) {
  private speedStep = 1;
  private speedSteps = 1;
  private total = 0;
  /** Counts the skill names that were to be shown, so that a picture that arrives too late can be ignored. */
  private nameShow = 0;

  constructor(actions: HudActions) {
    super();
    const { passBtn, speedBtn, leftSignBtn, rightSignBtn } = this.parts;
    this.tap(passBtn, actions.pass);
    this.tap(speedBtn, this.nextSpeed);
    this.addVTapLit(leftSignBtn, () => actions.showHalo(true));
    this.addVTapLit(rightSignBtn, () => actions.showHalo(false));
  }

  showSide(isLeft: boolean, { name, haloId, artifactIcons }: SideBadge): void {
    const side = isLeft ? 'left' : 'right';
    const sign = this.parts[`${side}Sign`];
    const icons = this.parts[`${side}Artifacts`];
    this.parts[`${side}Name`].text = name;
    this.loadVIcon(haloId ? `matrix/halo${haloId}.png` : undefined, sign);
    if (!sign.texture) sign.source = 'nonematrix';
    discardChildren(icons);
    for (const id of artifactIcons)
      icons.addChild(assign(new Image(`assets/icon/skill/${id}.png`), { width: 40, height: 40 }));
  }

  setRoundText(round: number, maxRound: number): void {
    this.parts.roundText.text = `第 ${round}/${maxRound} 回合`;
  }

  setPassBtnVisible(visible: boolean): void {
    this.parts.passBtn.visible = visible;
  }

  /**
   * Shows a lock on the skip button while the player may not skip yet. A tap on the button then says what the player
   * needs for it.
   */
  setPassBtnLocked(locked: boolean): void {
    this.parts.passLock.visible = locked;
  }

  /** Labels the skip button "leave" or "skip". A tap does the same either way. */
  setPassBtnLeaves(leaves: boolean): void {
    this.parts.passIcon.source = leaves ? 'zz_icon_tuichu' : 'y_yh_tb2';
  }

  setPlayScale(step: number, steps: number): void {
    this.speedStep = step;
    this.speedSteps = steps;
    this.parts.speedStep.source = `zz_icon_sudu${step}`;
  }

  setMaxPlayScale(steps: number): void {
    this.speedSteps = steps;
  }

  /** The number of the speed that the player has chosen, counted from 1. The next fight starts with it. */
  getCurPlayScale(): number {
    return this.speedStep;
  }

  setLoading(loading: boolean): void {
    const { spinner } = this.parts;
    if (spinner.visible === loading) return;
    Tween.remove(spinner);
    spinner.visible = loading;
    spinner.rotation = 0;
    if (loading) Tween.of(spinner, { loop: true }).to({ rotation: 360 }, 1200);
  }

  /** Shows the words that open a fight. They land like a seal and are gone after `ms`. */
  showStartWord(ms: number): void {
    const word = assign(this.parts.startWord, { visible: true, alpha: 0, scale: 2.6 });
    Tween.of(word)
      .to({ alpha: 1, scale: 1 }, ms * 0.2, Ease.cubicIn)
      .to({ scale: 1.08 }, ms * 0.6)
      .to({ alpha: 0, scale: 1.4 }, ms * 0.2)
      .set({ visible: false });
  }

  /**
   * Shows a rage skill's name over a point, measured from the window's centre. If the picture is missing, `onEnd` is
   * called at once.
   */
  showSkillNameEffect(path: string, point: Point, sound: string, onEnd: () => void): void {
    const show = ++this.nameShow;
    const giveUp = () => {
      if (show !== this.nameShow) return;
      this.nameShow++;
      onEnd();
    };
    const stopWaiting = this.after(NAME_PATIENCE_MS, giveUp);
    ResMgr.gInst().loadUrlRes(path, 'image', (texture) => {
      stopWaiting();
      if (show !== this.nameShow) return;
      if (!texture) return onEnd();
      const banner = assign(this.parts.skillName, { texture, visible: true, scale: 0.8 });
      // The picture of a skill's name has twice the size at which it is shown.
      const width = texture.width / 2;
      const height = texture.height / 2;
      const reach = (this.width - width) / 2;
      const x = this.width / 2 + Math.min(Math.max(point.x, -reach), reach);
      assign(banner, { width, height, x, y: this.height / 2 + point.y - height / 2 - 24 });
      Tween.of(banner).to({ scale: 1 }, 100, Ease.backOut).wait(300).set({ visible: false }).call(onEnd);
      SoundMgr.gInst().playSkillSound(sound);
    });
  }

  addToTotal(isDamage: boolean, amount: number): void {
    const { total, totalCaption, totalLabel } = this.parts;
    if (amount === 0) return;
    this.total += amount;
    total.visible = true;
    totalCaption.source = isDamage ? 'txt_zongshanghai' : 'txt_zongzhiliao';
    assign(totalLabel, { font: isDamage ? LOSS_FONT : HEAL_FONT, text: String(this.total), scale: 0.5 });
    Tween.remove(totalLabel);
    Tween.of(totalLabel).to({ scale: 2 }, 100).to({ scale: 1 }, 100);
  }

  hideTotal(): void {
    this.total = 0;
    this.parts.total.visible = false;
    Tween.remove(this.parts.totalLabel);
  }

  /** Hides the captions that appear only for a moment, and removes the names and icons of both sides. */
  clear(): void {
    this.nameShow++;
    this.hideTotal();
    this.setLoading(false);
    for (const part of [this.parts.skillName, this.parts.startWord, this.parts.speedTip]) {
      Tween.remove(part);
      part.visible = false;
    }
    for (const isLeft of [true, false]) this.showSide(isLeft, { name: '', haloId: 0, artifactIcons: [] });
  }

  private nextSpeed(): void {
    const hasChoice = this.speedSteps > 1;
    if (hasChoice) this.setPlayScale((this.speedStep % this.speedSteps) + 1, this.speedSteps);
    const text = hasChoice ? '设置成功，将会在下次战斗起效' : '达到vip1后可开启2倍速率';
    const tip = assign(this.parts.speedTip, { text, visible: true, alpha: 1 });
    Tween.remove(tip);
    Tween.of(tip).wait(500).to({ alpha: 0 }, 200).wait(30).set({ visible: false });
  }
}
