/*
 * Shows one event and lets the player put together the party for it. The party lives in `chosen`,
 * an array indexed by slot. Changes to it go through `fill` or `seat`, and both end in `draw`,
 * which derives the heads, condition ticks and hero cards from it. `show` must run first, because
 * the event's rarity sets the number of slots. After a successful dispatch, `TravelCtrl` closes
 * the dialog when the reply arrives.
 */
import { getTimeFormat, ViewUiBase, VRdBase } from '#framework';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { sortHeroList } from '#heroes/roster/rosterRules';
import { ComHeroHeadSlot } from '#heroes/widgets/ComHeroHeadSlot';
import { HeroItemSlot } from '#heroes/widgets/HeroItemSlot';
import { RealmTabs } from '#heroes/widgets/RealmTabs';
import { BASE_ID_TRAVEL } from '#items/PropsConst';
import { ItemCost } from '#items/widgets/ItemCost';
import { ItemSlot } from '#items/widgets/ItemSlot';
import {
  button,
  column,
  defineSkin,
  dialog,
  image,
  label,
  nested,
  panel,
  picture,
  repeat,
  row,
  scrollList,
  widget,
} from '#ui';
import { isMet, type Traveller } from '../dispatchRules';
import { TravelCtrl, type TravelEvent } from '../TravelCtrl';

/**
 * The skin builds this many heads and condition plates up front, and `draw` hides those that the
 * event doesn't use. It matches the four condition pools of a `RarityRow`.
 */
const MOST_SLOTS = 4;

/**
 * What a hero card needs to draw itself. `choose` carries the tap's effect, so the card needs no
 * knowledge of slots or of the dialog.
 */
interface Candidate {
  hero: Traveller;
  isAway: boolean;
  isChosen: boolean;
  choose(): void;
}

const cardSkin = defineSkin('travel/TravelHeroSkin', widget('card', HeroItemSlot, { scale: 0.94 }));

class CandidateCard extends VRdBase.of(cardSkin)<Candidate> {
  protected override dataChanged({ hero, isAway, isChosen, choose }: Candidate): void {
    const { card } = this.parts;
    card.updateData(hero);
    card.setSelect(isChosen);
    card.setExcute(Number(isAway));
    // The handler is replaced together with the data, so a tap acts on the slots as they stood at
    // the latest draw.
    card.onTap = choose;
  }
}

/**
 * A plate shows either a star count or a realm icon, with a tick in the corner once the party
 * meets the condition. The type parameter keeps the literal name, so that the part stays typed
 * under it.
 */
const condition = <Name extends string>(name: Name) =>
  nested(
    name,
    { width: 96, height: 48 },
    picture('ui_panel_shade', { fill: true }),
    row({ center: true }, label('starLab', { style: 'outlinedGold' }), image('icon', { size: 38 })),
    image('gou', 'ui_tick', { size: 34, right: -10, top: -10 }),
  );

const skin = defineSkin(
  'travel/TravelDispatchSkin',
  dialog(
    { name: 'group', title: '派遣武将', width: 680, gap: 10 },
    row(
      { width: '100%', gap: 16 },
      widget('award', ItemSlot),
      column(
        { width: '100%', gap: 10, align: 'start' },
        label('nameLab', { style: 'strong', fontSize: 28 }),
        label('timeLab'),
      ),
      widget('cost', ItemCost),
    ),
    panel(
      { tone: 'well', width: '100%', gap: 14 },
      row(
        { gap: 16 },
        repeat('head', MOST_SLOTS, (name) => widget(name, () => new ComHeroHeadSlot(false))),
      ),
      row({ gap: 20 }, repeat('condition', MOST_SLOTS, condition)),
    ),
    widget('realms', RealmTabs),
    scrollList('heroList', CandidateCard, { width: 592, height: 440, columns: 4, gap: 8 }),
    row({ gap: 40 }, button('oneKeyBtn', '一键上阵'), button('excuteBtn', '出发', { tone: 'primary' })),
  ),
);

/** Lets the player choose the heroes for an event. */
export class TravelDispatchUi extends ViewUiBase.of(skin) {
  private readonly ctrl = TravelCtrl.gInst();
  private event: TravelEvent | undefined;
  /** The chosen heroes by slot. The next hero fills the first empty slot. */
  private chosen: (Traveller | undefined)[] = [];

  constructor() {
    super();
    const { parts } = this;
    this.popup({ tween: parts.group, close: parts.closeBtn, isForm: true });
    // Changing the realm filters only the list. Heroes chosen under another tab keep their slots.
    parts.realms.onSelect = () => {
      this.draw();
      parts.heroList.scrollToIndex(0);
    };
    // Emptying a slot leaves a gap and doesn't shift the other heroes.
    for (const [slot, head] of parts.head.entries()) head.onTap = () => this.seat(slot, undefined);
    // Remove the heroes who have been sent to another event: the reply to that dispatch may arrive only now.
    this.aDEvtLit(this.ctrl, 'SCMD_30202', () =>
      this.fill(this.chosen.map((hero) => (hero && this.ctrl.isAway(hero) ? undefined : hero))),
    );
  }

  show(event: TravelEvent): void {
    const { parts, ctrl } = this;
    this.event = event;
    parts.award.updateData(event.reward);
    parts.nameLab.text = event.name;
    parts.timeLab.text = `耗时：${getTimeFormat(60 * event.rarity.time)}`;
    parts.cost.show({ base_id: BASE_ID_TRAVEL, num: event.cost });
    this.tap(parts.oneKeyBtn, () => this.fill(ctrl.getHeroList(event.conditions)));
    // `party` is read when the button is tapped, so the request carries the choice as it stands
    // then.
    this.tap(parts.excuteBtn, () => ctrl.send30202(event.id, this.party));
    // `fill` takes the slot count from `this.event`, so this must follow the assignment above. For
    // an event with two slots it yields two empty ones.
    this.fill([]);
  }

  /** Keeps the chosen heroes, unless some of them are away by now or the event is gone. */
  override onReconnect(): void {
    // `chosen` is taken before `show` runs, because `show` empties the slots.
    const { chosen, ctrl } = this;
    const event = ctrl.travelInfo?.events.find(({ id }) => id === this.event?.id);
    // The optional chaining makes one test cover two cases: an event that no longer exists gives
    // `undefined`, and one already dispatched gives its finish time. Neither equals 0.
    if (event?.finish_time !== 0) {
      this.onHide();
      return;
    }
    this.show(event);
    this.fill(chosen.map((hero) => hero && HeroCtrl.gInst().getHeroDataByHeroId(hero.id)));
  }

  /**
   * The chosen heroes without the gaps. Positions are lost here, so the heads are drawn from
   * `chosen` instead.
   */
  private get party(): Traveller[] {
    return this.chosen.flatMap((hero) => hero ?? []);
  }

  private fill(heroes: readonly (Traveller | undefined)[]): void {
    // The result has exactly one entry per slot: a shorter list is padded and a longer one cut.
    // With two slots, `[A]` becomes `[A, undefined]`. `Array.from` stores real `undefined` values,
    // which `indexOf(undefined)` finds; it would skip the holes of a sparse array.
    this.chosen = Array.from({ length: this.event?.rarity.number ?? 0 }, (_, slot) => heroes[slot]);
    this.draw();
  }

  private seat(slot: number, hero: Traveller | undefined): void {
    // `indexOf` gives -1 when no slot is empty, and the tap is then ignored.
    if (slot < 0) return;
    this.chosen[slot] = hero;
    this.draw();
  }

  private draw(): void {
    const { parts, party, chosen } = this;
    for (const [slot, head] of parts.head.entries()) {
      head.updateData(chosen[slot]);
      head.visible = slot < chosen.length;
    }
    for (const [index, plate] of parts.condition.entries()) {
      const need = this.event?.conditions[index];
      plate.visible = need !== undefined;
      if (!need) continue;
      plate.parts.starLab.text = need.star > 0 ? String(need.star) : '';
      plate.parts.icon.source = need.star > 0 ? 'sys_icon_star1' : `sys_icon_zy${need.realm}`;
      plate.parts.gou.visible = isMet(need, party);
    }
    // Heroes who are away go last, then lower realms come first, then more stars. The sort is
    // stable, so heroes equal in all three keep the order from `sortHeroList`.
    parts.heroList.items = sortHeroList(HeroCtrl.gInst().getHeroDataByRealm(parts.realms.realm))
      .map((hero) => {
        const isAway = this.ctrl.isAway(hero);
        const isChosen = party.some(({ id }) => id === hero.id);
        return {
          hero,
          isAway,
          isChosen,
          choose: () => isAway || isChosen || this.seat(chosen.indexOf(undefined), hero),
        };
      })
      .sort((a, b) => Number(a.isAway) - Number(b.isAway) || a.hero.realm - b.hero.realm || b.hero.star - a.hero.star);
  }
}
