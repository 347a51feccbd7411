/*
 * Shows the worn piece of one gear slot above the candidates for it, or a link to a source if
 * there is neither. HeroEquipment sends the content with EVT38, and fill() draws it. On EVT64 the
 * view asks for the same slot again, and the answer comes back through EVT38. fill() skips content
 * whose slot and ids are the same as before.
 */
import { openPlace, type Place, ViewUiBase } from '#framework';
import { button, column, defineSkin, dialog, group, heading, label, list, picture, row, scrollList, text } from '#ui';
import { equipTypeList } from '../../roster/HeroConst';
import { HeroCtrl } from '../../roster/HeroCtrl';
import type { EquipChoiceData } from '../HeroEquipment';
import { HEqRen } from './HEqRen';

/**
 * The texts and the link for one kind of gear, chosen by slot in fill().
 */
interface GearKind {
  title: string;
  /** What the view says when nothing fits. */
  none: string;
  /** The name of the place where the player gets such gear. */
  source: string;
  /** What the player does at the `source`, in a word. */
  verb: string;
  /** Where the link to the `source` leads: one place, or one for each realm that the hero may belong to. */
  places: readonly Place[];
}

/**
 * Used for each slot that has no entry in KINDS, which covers the four equipment slots.
 */
const EQUIPMENT: GearKind = {
  title: '装备更换',
  none: '当前没有空闲可穿戴的装备',
  source: '神秘集市',
  verb: '购买',
  places: ['market'],
};
/**
 * The order of the places matters, because fill() picks one by the hero's realm. Both treasure
 * slots share these values and add their own title.
 */
const TREASURE = {
  none: '当前没有空闲可穿戴的宝器',
  source: '九州秘境',
  verb: '获得',
  places: ['weiSecretRealm', 'shuSecretRealm', 'wuSecretRealm', 'qunSecretRealm'],
} as const;
const KINDS: Record<number, GearKind> = {
  [equipTypeList.shenbing]: {
    title: '神兵更换',
    none: '当前没有该武将的专属神兵',
    source: '神兵集市',
    verb: '购买',
    places: ['weaponMarket'],
  },
  [equipTypeList.seal1]: { title: '宝器更换', ...TREASURE },
  [equipTypeList.seal2]: { title: '战鼓更换', ...TREASURE },
};

const skin = defineSkin(
  'hero/HEqUiSk',
  dialog(
    { height: 940, gap: 8 },
    list('wornList', HEqRen, { width: '100%' }),
    heading('', '可穿戴'),
    group(
      { width: '100%', height: '100%' },
      scrollList('equipList', HEqRen, { fill: true, gap: 4 }),
      column(
        'gotoGroup',
        { center: true, gap: 16 },
        picture('ui_empty'),
        label('noneLabel', { style: 'large' }),
        row(
          { gap: 12 },
          text('前往', { style: 'large' }),
          button('gotoBtn', '', { size: 'small' }),
          label('verbLabel', { style: 'large' }),
        ),
      ),
    ),
  ),
);

/** The change view, which offers pieces for one gear slot. */
export class HEqUi extends ViewUiBase.of(skin) {
  /**
   * The slot on offer, or 0 before the first EVT38. No gear slot is 0, so EVT64 asks for nothing
   * until then.
   */
  private slot = 0;
  /**
   * The slot and ids that were drawn last, as fill() joins them.
   */
  private shown = '';

  constructor() {
    super();
    this.popup({ tween: this.parts.window, close: this.parts.closeBtn });
    this.aDEvtLit(HeroCtrl.gInst(), 'EVT38', this.fill);
    this.aDEvtLit(HeroCtrl.gInst(), 'EVT64', () => {
      if (this.slot) HeroCtrl.gInst().equipment.offer(this.slot);
    });
  }

  private fill({ slot, putOnData, equipList }: EquipChoiceData): void {
    const { parts } = this;
    const heroes = HeroCtrl.gInst();
    // Slot 2 with piece 31 worn and candidates 40 and 41 gives "2,31,40,41". With nothing worn it
    // gives "2,,40,41", so a worn piece can't be mistaken for a candidate. A new order of the
    // candidates also counts as a change.
    const shown = [slot, putOnData?.id, ...equipList.map(({ item }) => item.id)].join();
    if (shown === this.shown) return;
    this.slot = slot;
    this.shown = shown;
    const { title, none, source, verb, places } = KINDS[slot] ?? EQUIPMENT;
    parts.titleLabel.text = title;
    parts.wornList.items = putOnData ? [{ item: putOnData }] : [];
    parts.equipList.items = equipList;
    // A worn piece alone keeps the link hidden, even if the bag has nothing to offer.
    parts.gotoGroup.visible = !putOnData && equipList.length === 0;
    parts.noneLabel.text = none;
    parts.verbLabel.text = verb;
    parts.gotoBtn.label = source;
    // Realms count from 1, so realm 3 takes index 2, 'wuSecretRealm'. Gear with a single place has
    // nothing at that index and falls back to the first. Without a current hero, realm 1 is
    // assumed.
    this.tap(parts.gotoBtn, () =>
      openPlace(places[(heroes.curHDt?.realm ?? 1) - 1] ?? places[0], () =>
        heroes.equipment.closeHeroChoiceEquipUiFunc(),
      ),
    );
  }
}
