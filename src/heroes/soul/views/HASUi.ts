/*
 * Lets the player try souls on a hero and activate, wear or take off the selected one. A tap
 * changes the selection in the soul controller, which answers with EVT93, and `draw` then rebuilds
 * the view from that event. EVT64 asks for the same redraw.
 */
import { gLang, ViewUiBase } from '#framework';
import { AttrNameConst } from '#framework/role/AttrNameConst';
import { itemConfigs } from '#items/tables';
import { defineSkin, emptyNote, label, scrollList } from '#ui';
import { attrText } from '../../equipment/pieces';
import { HeroCtrl } from '../../roster/HeroCtrl';
import type { HeroData } from '../../roster/HeroData';
import { fitToStage } from '../../roster/views/showOnStage';
import { dressingRoom } from '../../skin/views/dressingRoom.skin';
import type { SoulState } from '../HeroSoul';
import { soulLevel } from '../tables';
import { HASItem } from './HASItem';

/** How long new souls keep their red dots once they are visible. */
const SEEN_MS = 1000;

const skin = defineSkin(
  'hero/animalSoul/HASSk',
  dressingRoom(
    label('hintLabel', { style: 'note', centerX: 0, top: 2 }),
    scrollList('list', HASItem, { direction: 'horizontal', fill: true, top: 30, gap: 8, padding: 8 }),
    emptyNote('empty', '尚未开启'),
  ),
);

/**
 * Follows the same cases as `asBtnClk`, so change both together. The hero's own soul must be
 * tested before `hId > 0`: for hero 7, a wearer 7 gives 10408, a wearer 9 gives 10409 and 0 gives
 * 10410.
 */
function captionOf({ eTime, hId }: SoulState, hero: HeroData): number {
  if (eTime === undefined) return 10416;
  if (hId === hero.id) return 10408;
  return hId > 0 ? 10409 : 10410;
}

/** The animal souls, to try on and to wear, with the hero that the view was opened for. */
export class HASUi extends ViewUiBase.of(skin) {
  private readonly soul = HeroCtrl.gInst().soul;

  constructor() {
    super();
    const { closeBtn, list, titleLabel, hintLabel } = this.parts;
    titleLabel.text = gLang(10405);
    hintLabel.text = gLang(10406);
    this.tap(closeBtn, this.onHide);
    list.on('itemTap', this.tryOn, this);
    this.aDEvtLit(this.soul, 'EVT93', this.draw);
    this.aDEvtLit(this.soul, 'EVT64', () => this.soul.exeASUi());
  }

  override resize(width: number, height: number): void {
    super.resize(width, height);
    fitToStage(this.parts);
  }

  /**
   * Covers a view that closes before the delay is over. If nothing is unseen, the call does
   * nothing.
   */
  protected override onDestroy(): void {
    this.soul.rmASRed();
  }

  private tryOn(soul: SoulState, index: number): void {
    const { list, figure } = this.parts;
    // A tap on the selected card would only repeat the redraw and the flourish.
    if (index === list.selectedIndex) return;
    this.soul.clkASItem(soul);
    figure.flourish();
  }

  private draw(souls: SoulState[], selected: SoulState | undefined, hero: HeroData): void {
    const { list, figure, attrLabel, btn, linkGroup, linkLabel, empty } = this.parts;
    const attrs = AttrNameConst.GETATTRLISTBYATTR(selected?.cfg.attr ?? {}, true).map((attr) => attrText(attr, '+'));
    list.items = souls;
    // Searches by identity, so `selected` must be an element of this very array, as `exeASUi`
    // takes care of.
    list.selectedIndex = selected ? souls.indexOf(selected) : -1;
    fitToStage(this.parts);
    // Replaces the hero's own soul in a copy, so trying one on changes neither the hero's data nor
    // anything on the server.
    figure.show({ ...hero, asEId: selected?.cfg.ani_id }, hero.id);
    attrLabel.text = selected ? gLang(10407) + attrs.join(',') : '';
    empty.visible = !selected;
    // The button needs something to do: the soul is activated, where 0 counts too, or the bag
    // holds an item for it. Otherwise the link row tells how to get the soul, or which level opens
    // the feature.
    btn.visible = selected?.eTime !== undefined || selected?.aItem !== undefined;
    linkGroup.visible = !btn.visible;
    linkLabel.text = selected
      ? (itemConfigs.row(selected.cfg.soul_id)?.desc_output ?? '')
      : `主公${soulLevel()}级开启兽魂`;
    // Redraws within the delay may start several timers. The first one to fire clears the marks,
    // the others find nothing left, and the redraw that follows starts no new one.
    if (souls.some(({ wRed }) => wRed)) this.after(SEEN_MS, () => this.soul.rmASRed());
    // Without a selection, as before the server has sent the souls, the button is hidden and needs
    // no handler.
    if (!selected) return;
    btn.label = gLang(captionOf(selected, hero));
    this.tap(btn, () => this.soul.asBtnClk(selected));
  }
}
