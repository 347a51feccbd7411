/*
 * One dialog serves both the tavern and the lair, told apart by `isLair`, while the stage decides
 * which button is visible. Each `EVT8` brings the entries, which become hero data for the rows.
 * `picked` links the rows to the rent button, which sends its id. In a lair it is the first hero;
 * in a tavern the player sets it through a row.
 */
import { ViewMgr, ViewUiBase, VRdBase } from '#framework';
import type { HeroData } from '#heroes/roster/HeroData';
import { get20001Data } from '#heroes/roster/heroRecord';
import { ComHeroHeadSlot } from '#heroes/widgets/ComHeroHeadSlot';
import { FriendCtrl } from '#social/friends/FriendCtrl';
import { button, card, column, defineSkin, dialog, label, list, picture, widget } from '#ui';
import { EEvtOp, mazeBanner } from '../MzConst';
import { MzCtrl, type Stage } from '../MzCtrl';

interface Guest {
  hero: HeroData;
  /**
   * Stays false in a lair, although the view does hold a picked hero there.
   */
  isPicked: boolean;
  /** Picks the hero; absent while it can't be picked. */
  pick?(): void;
}

const rowSkin = defineSkin(
  'maze/MzPubRdSk',
  card(
    widget('head', () => new ComHeroHeadSlot(false), { scale: 0.9 }),
    column(
      { width: '100%', align: 'start' },
      label('nameLab', { style: 'strong' }),
      label('powerLab', { style: 'accent' }),
    ),
    button('pickBtn', '选择', { size: 'small' }),
  ),
);

/** A hero for rent in the tavern. */
class MzPubRd extends VRdBase.of(rowSkin)<Guest> {
  protected override dataChanged({ hero, isPicked, pick }: Guest): void {
    const { head, nameLab, powerLab, pickBtn } = this.parts;
    head.updateData(hero);
    head.setSelect(isPicked);
    head.onTap = () => FriendCtrl.gInst().clickHeroItem(hero);
    nameLab.text = hero.name;
    powerLab.text = `战力：${hero.fc}`;
    // The button disappears from the picked row, and from all rows when picking isn't possible.
    pickBtn.visible = pick !== undefined && !isPicked;
    this.tap(pickBtn, () => pick?.());
  }
}

const skin = defineSkin(
  'maze/MzPubSk',
  dialog(
    { gap: 10 },
    picture(mazeBanner('tavern'), { width: 552, height: 200 }),
    label('noteLab', { style: 'body' }),
    list('guests', MzPubRd, { width: '100%', gap: 4 }),
    button('rentBtn', '', { tone: 'primary' }),
    button('fightBtn', '战 斗', { tone: 'primary' }),
  ),
);

/** A tavern with heroes for rent, or the lair of a hero who joins once beaten. */
export class MzPub extends ViewUiBase.of(skin) {
  private readonly ctrl = MzCtrl.gInst();
  /**
   * The hero whose id the rent button sends. Without one, the button only shows a tip.
   */
  private picked: HeroData | undefined;

  constructor() {
    super();
    const { window, closeBtn, rentBtn, fightBtn } = this.parts;
    this.popup({ tween: window, close: closeBtn });
    this.closingTap(fightBtn, () => this.ctrl.opBtle());
    this.closingTap(rentBtn, () => {
      if (this.picked) this.ctrl.sd20202(EEvtOp.lease, this.picked.id);
      else ViewMgr.gInst().showTips('未选择租赁的武将');
    });
  }

  show(isLair: boolean, stage: Stage): void {
    const { titleLabel, noteLab, rentBtn, fightBtn } = this.parts;
    titleLabel.text = isLair ? '魔王酒馆' : '酒馆';
    noteLab.text = isLair ? '胜过此人，他便愿随您同行' : '可请一名武将在本轮随军出战';
    rentBtn.label = isLair ? '前 往' : '确 定';
    rentBtn.visible = stage === 'choose';
    fightBtn.visible = stage === 'act';
    // A new list drops the player's earlier pick in a tavern, so a hero has to be picked again
    // before renting.
    this.aDEvtLit(this.ctrl, 'EVT8', (entries) => {
      const heroes = entries.map((entry) => get20001Data(entry, false));
      this.picked = isLair ? heroes[0] : undefined;
      this.offer(heroes, !isLair && stage === 'choose');
    });
  }

  /**
   * Builds all row items anew. A pick calls this again with the same `heroes`, so the comparison
   * by identity finds the picked hero, and the mark moves from the old row to the new one.
   */
  private offer(heroes: readonly HeroData[], canPick: boolean): void {
    this.parts.guests.items = heroes.map((hero) => {
      const pick = () => {
        this.picked = hero;
        this.offer(heroes, canPick);
      };
      return { hero, isPicked: canPick && hero === this.picked, pick: canPick ? pick : undefined };
    });
  }
}
