import { discardChildren, GlobalCtrl, RoleCtrl, setComponentGray, ViewMgr, Widget } from '#framework';
import { lookOf } from '#looks/catalogues';
import { lookType } from '#looks/lookIds';
import { heads } from '#looks/tables';
import { NetMgr } from '#net/NetMgr';
import type { int64 } from '#net/protocol';
import { defineSkin, group, image, label, picture, row, tag } from '#ui';
import { EHeadWayType } from '../tips/TipsConst';

/** The portrait of a player who hasn't chosen one. */
const DEFAULT_ICON = 205010;
const WARLORDS_FORMATION = 13;

/** A record that describes a player, from any message. */
export interface HeadInfo {
  lev?: number;
  level?: number;
  /** The portrait, used if `looks` has none. */
  icon?: number;
  looks?: readonly { key: number; val: number }[];
  role_id?: int64;
  id?: int64;
}

const skin = defineSkin(
  'compentex/HeadSkin',
  { size: 100 },
  group(
    'headGroup',
    { size: 100, solid: true, touchChildren: false },
    picture('item_head_ground', { size: 100 }),
    image('iconImg', { x: 8, y: 8, size: 84 }),
    image('iconMask', 'item_head_ground', { size: 100 }),
    picture('item_head_ring', { size: 100 }),
    group('borderGroup', { x: 50, y: 50 }),
    row(
      'levGroup',
      { centerX: 0, bottom: -2, minWidth: 48, height: 26, padding: [0, 8], justify: 'center', visible: false },
      picture('ui_panel_shade', { fill: true }),
      label('levTxt', { style: 'outlinedSmall' }),
    ),
    group('back', { left: -8, top: -4, visible: false }, tag('', '回归', { tone: 'gold' })),
    group('usingGroup', { left: -8, top: -4, visible: false }, tag('', '使用中', { tone: 'green' })),
    image('selectGroup', 'ui_selection', { fill: -6, visible: false }),
  ),
);

/** A player's portrait, 100 pixels square. A tap opens the player's card, unless the view sets `onTap`. */
export class HeadSlot extends Widget.of(skin) {
  wayType: EHeadWayType = EHeadWayType.normal;
  isUseClick = true;
  /** Called on a tap, instead of opening the player's card. */
  onTap: (() => void) | undefined;
  /** Whether the portrait is selected, as last set by `setSelectStatus`. */
  getStatus = false;
  private record: HeadInfo | undefined;

  constructor(noClick = false) {
    super();
    this.parts.iconImg.mask = this.parts.iconMask;
    if (!noClick) this.addVTapLit(this.parts.headGroup, this.itemClick);
  }

  /** Shows a player. Without a record the portrait is hidden, except for the top places of the warlords tournament. */
  updateData(record: HeadInfo | null | undefined): void {
    const { iconImg, borderGroup, back } = this.parts;
    const look = (key: number) => lookOf(record?.looks, key);
    this.record = record ?? undefined;
    this.visible = Boolean(record) || this.wayType === EHeadWayType.warlordsFirst;
    this.updateLev(record?.level || record?.lev || 0);
    const icon = heads.row(look(lookType.head))?.icon ?? (record?.icon || DEFAULT_ICON);
    this.loadVIcon(record ? `hero/${icon}.png` : undefined, iconImg);
    discardChildren(borderGroup);
    const border = GlobalCtrl.gInst().res.getAnimation(look(lookType.headBorder));
    if (border) borderGroup.addChild(border).playAni(-1);
    back.visible = look(lookType.back) > NetMgr.gInst().getTime();
  }

  /** Shows the player's level; 0 hides it. */
  updateLev(level: number): void {
    this.parts.levTxt.text = String(level);
    this.parts.levGroup.visible = level > 0;
  }

  /** Greys out the portrait if `inColor` is false. */
  setGray(inColor: boolean): void {
    setComponentGray(this, inColor);
  }

  setUseStatus(inUse: boolean): void {
    this.parts.usingGroup.visible = inUse;
  }

  setSelectStatus(selected: boolean): void {
    this.getStatus = selected;
    this.parts.selectGroup.visible = selected;
  }

  itemClick(): void {
    const { record, wayType } = this;
    if (!record || !this.isUseClick) return;
    const id = record.role_id ?? record.id;
    if (this.onTap) this.onTap();
    else if (wayType === EHeadWayType.chat_province) ViewMgr.gInst().showTips('同省频道中无法查看');
    else if (id)
      RoleCtrl.gInst().Send12064(id, wayType === EHeadWayType.warlordsGuess ? WARLORDS_FORMATION : undefined);
  }
}
