import { FULL_HEALTH } from '#formation/EmbattleConst';
import { ViewUiBase, VRdBase } from '#framework';
import type { HeroData } from '#heroes/roster/HeroData';
import { HIBarSlot } from '#heroes/widgets/HIBarSlot';
import { cardRowSkin } from '#heroes/widgets/heroGrid';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { ItemCost } from '#items/widgets/ItemCost';
import { FriendCtrl } from '#social/friends/FriendCtrl';
import { button, defineSkin, dialog, emptyNote, group, label, type RowClass, row, scrollList, widget } from '#ui';
import { POTION, SWAP_TOKEN } from '../MzConst';
import { MzCtrl } from '../MzCtrl';

/** A dialog with a note above a list of heroes, and below it an item with the button that uses it. */
const heroesSkin = <Item>(title: string, heroRow: RowClass<Item>) =>
  defineSkin(
    'maze/MzCstlSk',
    dialog(
      { title, width: 704, padding: [76, 32, 44] },
      label('noteLab', { style: 'body', maxWidth: 600 }),
      group(
        { width: 640, height: 580 },
        scrollList('list', heroRow, { fill: true, columns: 4, gap: 10, padding: 5 }),
        emptyNote('empty', '没有可置换的武将'),
      ),
      row('useGroup', { gap: 32 }, widget('cost', ItemCost), button('useBtn', '使用', { tone: 'primary' })),
    ),
  );

/** A hero of the maze, with its remaining health. */
class MzHeroRd extends VRdBase.of(
  defineSkin('maze/MzHeroRdSk', { layout: 'row' }, widget('slot', HIBarSlot)),
)<HeroData> {
  protected override dataChanged(hero: HeroData): void {
    const { slot } = this.parts;
    const { heroes } = MzCtrl.gInst();
    slot.updateData({ ...hero, hpValue: heroes.gHeroBl(hero.id), maxHpValue: FULL_HEALTH });
    slot.card.setYuanZhu(heroes.gLeaseLs().includes(hero));
    slot.card.onTap = () => FriendCtrl.gInst().clickHeroItem(hero);
  }
}

/** The remaining health of all heroes. */
export class MzHBag extends ViewUiBase.of(heroesSkin('武将', MzHeroRd)) {
  constructor() {
    super();
    const { window, closeBtn, noteLab, useGroup } = this.parts;
    this.popup({ tween: window, close: closeBtn });
    noteLab.text = '武将的生命在下一轮开始时恢复';
    useGroup.visible = false;
    this.aDEvtLit(MzCtrl.gInst().heroes, 'EVT12', this.draw);
    this.draw();
  }

  private draw(): void {
    this.parts.list.items = MzCtrl.gInst().heroes.gHeroLs();
  }
}

/** The remaining health of all heroes, with the potion that restores it. */
export class MzCstl extends MzHBag {
  constructor() {
    super();
    const { titleLabel, noteLab, useGroup, cost, useBtn } = this.parts;
    titleLabel.text = '神秘药水';
    noteLab.text = '复活所有阵亡的武将，并回满全军生命';
    useGroup.visible = true;
    cost.show({ base_id: POTION, num: 1 });
    this.tap(cost, () => BackpackCtrl.gInst().showItemTips(POTION));
    this.tap(useBtn, () => MzCtrl.gInst().heroes.altCstl());
  }
}

interface Candidate {
  hero: HeroData;
  isPicked: boolean;
  pick(): void;
}

/** A hero that can be chosen for the swap token. */
class CngItemRd extends VRdBase.of(cardRowSkin)<Candidate> {
  protected override dataChanged({ hero, isPicked, pick }: Candidate): void {
    this.parts.card.updateData(hero);
    this.parts.card.setSelect(isPicked);
    this.parts.card.onTap = pick;
  }
}

/**
 * The dialog of the swap token. The view itself holds the choice, so that a player who logs in later doesn't inherit
 * it.
 */
export class CngItem extends ViewUiBase.of(heroesSkin('置换令', CngItemRd)) {
  private picked: number | undefined;

  constructor() {
    super();
    const { window, closeBtn, noteLab, cost, useBtn } = this.parts;
    this.popup({ tween: window, close: closeBtn });
    noteLab.text = '可将五星曹操/张郃/周瑜置换成华雄/黄忠/孙策中的随机一员（概率同限时招募）';
    useBtn.label = '置换';
    cost.show({ base_id: SWAP_TOKEN, num: 1 });
    this.tap(useBtn, () => MzCtrl.gInst().swap.sd30310(this.picked));
    this.clickHeroItem(undefined);
  }

  private clickHeroItem(id: number | undefined): void {
    const { list, empty } = this.parts;
    this.picked = id;
    list.items = MzCtrl.gInst()
      .swap.gZhHeroLs()
      .map((hero) => ({ hero, isPicked: hero.id === id, pick: () => this.clickHeroItem(hero.id) }));
    empty.visible = list.items.length === 0;
  }
}
