import { gLang, IEquipAttrType } from '#framework';
import { Quality } from '#items/PropsConst';
import { PropsCtrl } from '#items/PropsCtrl';
import type { SendRecord } from '#net/protocol';
import { HeroConst } from '../roster/HeroConst';
import type { WornItem } from '../roster/HeroData';
import { HeroPart } from '../roster/HeroPart';
import { TipsCtrl } from '../tips/TipsCtrl';
import { askIf, JadeFeed, REFINING, STRENGTHENING } from './JadeFeed';
import {
  ascentOf,
  colorOf,
  isAttributeJade,
  isFresh,
  kindOf,
  refineLevelOf,
  reforgeCostOf,
  rolledAttrs,
  rollsOf,
} from './jadeRules';

/** The tabs of the cultivation window. */
export const JadePage = { strengthen: 0, ascend: 1, refine: 2, reforge: 3 } as const;

/** The id of the help text on the attributes that a reforge can give, by the jade's `type`. */
const ROLL_RULES: Partial<Record<number, number>> = { 1: 11002, 2: 11001, 3: 11001, 4: 11002 };
/** A reforge is lucky if it gives the same attribute at least this many times. */
const LUCKY_REPEATS = 3;

declare module '../roster/HeroEvents' {
  interface HeroEvents {
    /** The strengthen page should show which materials are chosen, and let `words` float up. */
    EVT13: [feed: JadeFeed, words?: string];
    /** The refine page should show which materials are chosen, and let `words` float up. */
    EVT132: [feed: JadeFeed, words?: string];
    /** The ascend page should show this jade. */
    EVT131: [jade: WornItem];
    /** The reforge page should show this jade. */
    EVT133: [jade: WornItem];
    /** The red dots of the cultivation window's tabs, starting with the first. */
    EVT130: [reds: boolean[]];
    /** Which tabs of the cultivation window are shown, starting with the second. */
    EVT136: [shown: boolean[]];
    /** A jade has been strengthened. */
    EVT16: [];
    /** A jade has ascended. */
    EVT137: [];
    /** A jade has been refined. */
    EVT138: [];
    /** A jade has been reforged. */
    EVT139: [];
    /** A jade has taken over the attributes of a reforge. */
    EVT140: [];
  }
}

/** The cultivation window, which strengthens, ascends, refines and reforges one worn jade. */
export class JadeGrowth extends HeroPart {
  /** Whether the player has asked not to be warned again before a reforge replaces a jade's attributes. */
  IsYsXlTip = false;
  /** The hero and the slot that hold the jade in the window. */
  private subject: Pick<WornItem, 'hero_id' | 'pos'> | undefined;
  /** The id of the jade shown, and the page that shows it. */
  private shown: { id: number; page: number } | undefined;
  /** The materials in the pending request. */
  private fed: { feed: JadeFeed; item_list: SendRecord<20054>['item_list'] } | undefined;

  override regNetLit(): void {
    const done = [
      [20070, 'EVT137', JadePage.ascend],
      [20071, 'EVT137', JadePage.ascend],
      [20073, 'EVT139', JadePage.reforge],
      [20074, 'EVT140', JadePage.reforge],
    ] as const;
    for (const [id, event, page] of done) {
      this.onAccepted(id, () => {
        this.sendEvent(event);
        this.setYsDt(page);
      });
    }
    this.onAccepted(20054, () => this.hasEaten('EVT16', JadePage.strengthen));
    this.onAccepted(20072, () => this.hasEaten('EVT138', JadePage.refine));
  }

  override clearCtrlState(): void {
    this.subject = this.shown = this.fed = undefined;
    this.IsYsXlTip = false;
  }

  opHYsQhUi({ hero_id, pos }: WornItem): void {
    this.subject = { hero_id, pos };
    this.showView('hYsQhUi');
  }

  /** Shows the jade's current state on a page. No materials are chosen, except those taken over from `former`. */
  setYsDt(page: number, former?: JadeFeed): void {
    const { jade } = this;
    this.shown = { id: jade?.id ?? 0, page };
    if (!jade) return;
    if (page === JadePage.ascend) this.sendEvent('EVT131', jade);
    else if (page === JadePage.reforge) this.sendEvent('EVT133', jade);
    else {
      const [kind, event] =
        page === JadePage.refine ? ([REFINING, 'EVT132'] as const) : ([STRENGTHENING, 'EVT13'] as const);
      this.sendEvent(event, new JadeFeed(jade, kind, (feed, words) => this.sendEvent(event, feed, words), former));
    }
    const color = this.roleLevel >= HeroConst.HYS_SGC && isAttributeJade(jade) ? colorOf(jade) : 0;
    this.sendEvent('EVT136', [color >= Quality.red, color > Quality.red, color > Quality.red]);
    this.sendEvent('EVT130', [this.heroes.jade.gYsQhRed(jade), this.heroes.jade.gYsSjRed(jade)]);
  }

  /** Updates the page if the hero has put on another jade since the window was opened. */
  followHero(): void {
    const { jade, shown } = this;
    if (jade && shown && jade.id !== shown.id) this.setYsDt(shown.page);
  }

  /** Strengthens (20054) or refines (20072) with the chosen materials, unless the same request is still pending. */
  sendFeed(command: 20054 | 20072, feed: JadeFeed): void {
    if (this.isUnderWay(command)) return;
    const { hero_id, pos } = feed.jade;
    feed.submit((item_list) => {
      if (this.snMsg(command, { hero_id, pos, item_list })) this.fed = { feed, item_list };
    });
  }

  /** Handles the ascend button. If jade that has been strengthened would be used up, the player must confirm first. */
  cliSjBtn(): void {
    const { jade } = this;
    const cost = jade && ascentOf(jade)?.cost;
    if (!jade || !cost) return;
    const held = PropsCtrl.gInst().findGoodsByBaseId(cost.base_id);
    if (held.length < cost.num) this.shLang(11006);
    else
      askIf(held.filter(isFresh).length < cost.num, gLang(11012), () =>
        this.request(colorOf(jade) === Quality.red ? 20070 : 20071),
      );
  }

  /**
   * Handles the reforge button. If the lucky result of the last reforge would be lost, the player must confirm first.
   */
  cliXlBtn(): void {
    const { jade } = this;
    const cost = jade && reforgeCostOf(jade);
    if (!jade || !cost) return;
    const offered = rolledAttrs(rollsOf(jade, IEquipAttrType.ysAttr1_t), refineLevelOf(jade));
    const isLucky = offered.some(({ key }) => offered.filter((other) => other.key === key).length >= LUCKY_REPEATS);
    if (PropsCtrl.gInst().findLacking([cost])) this.shLang(11009);
    else askIf(isLucky, gLang(11013), () => this.request(20073));
  }

  /**
   * Handles the replace button. Does nothing while a reforge is pending, since the player hasn't seen its result yet.
   */
  cliXlChangeBtn(): void {
    if (!this.jade || this.isUnderWay(20073)) return;
    if (rollsOf(this.jade, IEquipAttrType.ysAttr1_t).length === 0) this.shLang(11008);
    else if (this.IsYsXlTip) this.request(20074);
    else this.showView('hYsXlAlertUi');
  }

  /**
   * Replaces the jade's attributes with those of the last reforge, and closes the confirmation. Call it when the player
   * has agreed.
   */
  cloYsXlAlertUi(): void {
    this.closeView('hYsXlAlertUi');
    this.request(20074);
  }

  /** Shows the help for the ascend and reforge pages. */
  showSjTip(): void {
    const text = this.jade && ROLL_RULES[kindOf(this.jade)];
    if (text) TipsCtrl.gInst().showStringTips({ str: gLang(text) });
  }

  private get jade(): WornItem | undefined {
    const { subject } = this;
    return subject && this.heroes.getHeroDataByHeroId(subject.hero_id)?.ysList.find(({ pos }) => pos === subject.pos);
  }

  /**
   * Removes the used-up materials from the choice, but keeps what the player has chosen since the request. Does nothing
   * if the window shows another jade by now.
   */
  private hasEaten(event: 'EVT16' | 'EVT138', page: number): void {
    const { fed } = this;
    this.fed = undefined;
    if (!fed || fed.feed.jade.id !== this.jade?.id) return;
    fed.feed.spend(fed.item_list);
    this.sendEvent(event);
    this.setYsDt(page, fed.feed);
  }

  private request(command: 20070 | 20071 | 20073 | 20074): void {
    const { jade } = this;
    if (jade) this.snMsg(command, { hero_id: jade.hero_id, pos: jade.pos });
  }
}
