/*
 * Lets the player put together a party from the roster, one tab at a time, and sends it off to
 * enter the tomb. The choice lives in slots alone: taps change it and then call draw, which
 * rebuilds the places, the total power and the marks in the list. Heroes chosen on one tab
 * therefore stay chosen when another tab is opened.
 */
import { ViewMgr, ViewUiBase, VRdBase } from '#framework';
import { isSecondTap } from '#framework/util/doubleTap';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import type { HeroData } from '#heroes/roster/HeroData';
import { sortHeroList } from '#heroes/roster/rosterRules';
import { ComHeroHeadSlot } from '#heroes/widgets/ComHeroHeadSlot';
import { RealmTabs } from '#heroes/widgets/RealmTabs';
import { button, defineSkin, dialog, label, picture, repeat, row, scrollList, widget } from '#ui';
import { PARTY_SIZE, tombBanner } from '../AdvConst';
import { AdvCtrl } from '../AdvCtrl';
import { joinRefusal, PARTY_FULL } from '../tombRules';

interface Candidate {
  hero: HeroData;
  isChosen: boolean;
}

const rowSkin = defineSkin('tomb/AdvHeroItemRndrSk', { size: 100, solid: true }, widget('head', ComHeroHeadSlot));

/** A hero who can join the party. */
class AdvHeroItemRndr extends VRdBase.of(rowSkin)<Candidate> {
  protected override dataChanged({ hero, isChosen }: Candidate): void {
    this.parts.head.updateData(hero);
    this.parts.head.setSelect(isChosen);
  }
}

const skin = defineSkin(
  'tomb/AdvHeroMainUiSk',
  dialog(
    { title: '大汉皇陵', gap: 10 },
    picture(tombBanner('party'), { width: 552, height: 200 }),
    row(
      'itemGroup',
      { gap: 10 },
      repeat('item', PARTY_SIZE, (name) => widget(name, () => new ComHeroHeadSlot(false)), 0),
    ),
    label('powerLabel', { style: 'accent' }),
    widget('typeGroup', RealmTabs),
    scrollList('heroList', AdvHeroItemRndr, { width: 540, height: 380, columns: 5, gap: 10 }),
    row({ gap: 40 }, button('buzhenBtn', '一键上阵'), button('enterBtn', '进入皇陵', { tone: 'primary' })),
  ),
);

/** Lets the player choose the party for a cycle. */
export class AdvHeroMainUi extends ViewUiBase.of(skin) {
  /** The chosen heroes by place. When one is taken out, the others stay where they are. */
  private readonly slots = Array.from<HeroData | undefined>({ length: PARTY_SIZE });

  constructor() {
    super();
    const { window, closeBtn, item, typeGroup, heroList, buzhenBtn, enterBtn } = this.parts;
    this.popup({ tween: window, close: closeBtn, isForm: true });
    // The place is read at the time of the tap, so the handler takes out whoever is there by then.
    // An empty place passes undefined, which clkCzItem ignores.
    for (const [index, head] of item.entries()) head.onTap = () => this.clkCzItem(this.slots[index]);
    // A tap that counts as a second one is dropped, since clkCzItem is a toggle and would undo the
    // first.
    heroList.on('itemTap', ({ hero }) => isSecondTap(hero) || this.clkCzItem(hero));
    typeGroup.onSelect = () => {
      this.draw();
      heroList.scrollToIndex(0);
    };
    this.tap(buzhenBtn, this.clkAtBattle);
    this.tap(enterBtn, () => AdvCtrl.gInst().send11065(this.chosen));
    // No event feeds this view, so the first drawing has to be made here.
    this.draw();
  }

  /** Keeps the chosen heroes, unless the party has entered the tomb meanwhile. */
  override onReconnect(): void {
    if (AdvCtrl.gInst().mainUiDt) {
      this.onHide();
      return;
    }
    // Each hero is looked up again by id, so that slots refers to the roster's present objects.
    // Empty places stay empty.
    for (const [place, hero] of this.slots.entries())
      this.slots[place] = hero && HeroCtrl.gInst().getHeroDataByHeroId(hero.id);
    this.draw();
  }

  private get chosen(): HeroData[] {
    // Leaves out the empty places, so an index here need not match one in slots: A, empty, B
    // becomes A, B.
    return this.slots.filter((hero) => hero !== undefined);
  }

  private get listed(): HeroData[] {
    return sortHeroList(HeroCtrl.gInst().getHeroDataByRealm(this.parts.typeGroup.realm));
  }

  /** Adds a hero to the party, or returns the reason why it can't join. */
  private add(hero: HeroData): string | undefined {
    const refusal = joinRefusal(this.chosen, hero.base_id);
    // The hero takes the first free place: with A, empty, B, empty that is index 1. A full party
    // must have been refused above, as indexOf would give -1. The search also relies on Array.from
    // having made real undefined elements, because indexOf skips holes.
    if (!refusal) this.slots[this.slots.indexOf(undefined)] = hero;
    return refusal;
  }

  /** Adds a hero to the party, or takes it out again. */
  private clkCzItem(hero: HeroData | undefined): void {
    if (!hero) return;
    const place = this.slots.findIndex((each) => each?.id === hero.id);
    // A hero who is already in gives false here, so no tip appears. The place was found before
    // adding, so the next line can't remove a newcomer.
    const refusal = place < 0 && this.add(hero);
    if (place >= 0) this.slots[place] = undefined;
    if (refusal) ViewMgr.gInst().showTips(refusal);
    this.draw();
  }

  /** Fills the free places with heroes from the current tab. */
  private clkAtBattle(): void {
    if (this.chosen.length === PARTY_SIZE) ViewMgr.gInst().showTips(PARTY_FULL);
    // Refusals are ignored on purpose of filling up: a hero who can't join is passed over, and the
    // next in sorted order is tried.
    for (const hero of this.listed) this.add(hero);
    this.draw();
  }

  private draw(): void {
    const { parts, chosen } = this;
    for (const [index, head] of parts.item.entries()) head.updateData(this.slots[index]);
    parts.powerLabel.text = `战力：${chosen.reduce((sum, { fc }) => sum + fc, 0)}`;
    // Heroes are compared by id, so the mark doesn't depend on both lists holding the same object.
    parts.heroList.items = this.listed.map((hero) => ({ hero, isChosen: chosen.some(({ id }) => id === hero.id) }));
  }
}
