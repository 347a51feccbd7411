/*
 * Draws one record as a row of the replay lists. `dataChanged` fills the whole row from the
 * record, and taps go to `VdoCtrl`; the row does not alter its own counts or marks, which change
 * when it is drawn again. The red dot also depends on the controller's `likeNums`, so a redraw can
 * matter even for an unchanged record.
 */
import { RoleCtrl, setComponentGray, timeLayout, VRdBase } from '#framework';
import { byPosition } from '#kit/player/LineUpPreview';
import { replayCard } from '#kit/replay/ReplayRow';
import type { ReplaySide } from '#kit/replay/Versus';
import { type Child, defineSkin, label, picture, pressable, redDot, row, spacer, text, widget } from '#ui';
import { getCfgByType } from '../tables';
import { EMchType, EOpClct, REGULAR_SEASON, VdoConst, type VdoRecord } from '../VdoConst';
import { VdoCtrl } from '../VdoCtrl';
import { VdoStanding } from './VdoStanding';

const action = <Name extends string, C extends Child[]>(name: Name, sign: string, ...caption: C) =>
  pressable(name, { layout: 'row', minWidth: 112, height: 64, gap: 4, justify: 'center' }, picture(sign), ...caption);

const skin = defineSkin(
  'video/VdoMchRndrSk',
  { layout: 'column' },
  replayCard(
    84,
    row({ width: '100%' }, widget('leftStanding', VdoStanding), spacer(), widget('rightStanding', VdoStanding)),
    row(
      { width: '100%', height: 52, gap: 8 },
      label('playLabel', { style: 'note' }),
      spacer(),
      action('collectBtn', 'lx_collect', text('收藏')),
      action('uncollectBtn', 'lx_collected', text('已收藏')),
      action('shareBtn', 'lx_share', label('shareLabel')),
      action('likeBtn', 'lx_like', label('likeLabel'), redDot('likeRed', { left: -6, right: undefined, top: 2 })),
    ),
  ),
);

function categoryOf({ type, combat_type, fighter_list: [first] }: VdoRecord): string {
  // Types count from 1 and labels from 0: type 6 takes `SGC0[5]`. A type without a label gives an
  // empty name.
  const name = VdoConst.SGC0[type - 1] ?? '';
  if (type === EMchType.league) return `${name}-${combat_type === REGULAR_SEASON ? '常规赛' : '王者赛'}`;
  // In a warlords record `rank_1` holds the round as the number of players left, so 4 finds the
  // semi-final. If no list fits, the plain category name remains.
  const round = type === EMchType.warlords && getCfgByType(type, first?.rank_1 ?? 0);
  return round ? `${name}-${round.ft_txt}` : name;
}

/**
 * Mirrors the names around the middle: `甲[S3]` on the left, `[S4]乙` on the right. `result` counts
 * sides from 1, so 2 means that the fighter at index 1 has won.
 */
const sidesOf = ({ fighter_list, result }: VdoRecord): ReplaySide[] =>
  fighter_list.map(({ name_1, zone_id_1, lev_1, fc_1, hero_list_1 }, side) => ({
    name: side === 0 ? `${name_1}[S${zone_id_1}]` : `[S${zone_id_1}]${name_1}`,
    note: `${lev_1}级 战力:${fc_1}`,
    won: result === side + 1,
    heroes: byPosition(hero_list_1.map((hero) => ({ ...hero, wakeLev: hero.wake_lev }))),
  }));

/** A row with one record. */
export class VdoMchRndr extends VRdBase.of(skin)<VdoRecord> {
  private readonly ctrl = VdoCtrl.gInst();

  protected override dataChanged(record: VdoRecord): void {
    const { titleLabel, noteLabel, versus, leftStanding, rightStanding, playLabel } = this.parts;
    titleLabel.text = categoryOf(record);
    noteLabel.text = `${record.round_now}/${record.max_round}回合  ${timeLayout(record.time)}`;
    playLabel.text = `播放 ${record.play_num}`;
    versus.show(sidesOf(record), () => this.ctrl.replayGame(record.record_id));
    leftStanding.show(record.fighter_list[0], record.type);
    // With fewer than two fighters this passes undefined, which `VdoStanding` accepts.
    rightStanding.show(record.fighter_list[1], record.type);
    this.offerActions(record);
  }

  private offerActions(record: VdoRecord): void {
    const { ctrl } = this;
    const { collectBtn, uncollectBtn, shareBtn, shareLabel, likeBtn, likeLabel, likeRed } = this.parts;
    // Without role info the comparison yields undefined, so only the record's type can then mark
    // it as the player's own.
    const ownId = RoleCtrl.gInst().getRoleInfo()?.rid;
    const isOwn =
      record.type === EMchType.own || record.fighter_list.some(({ role_id_1 }) => ownId?.isEqual(role_id_1));
    uncollectBtn.visible = record.had_stored === 1;
    collectBtn.visible = !uncollectBtn.visible;
    shareLabel.text = `分享 ${record.share_num}`;
    likeLabel.text = `点赞 ${record.like_num}`;
    likeBtn.enabled = record.had_liked !== 1 && !isOwn;
    setComponentGray(likeBtn, likeBtn.enabled);
    likeRed.visible = likeBtn.enabled && ctrl.likeNums > 0;
    // These handlers hold the record of this draw, so they are set again whenever the row gets
    // other data.
    this.tap(collectBtn, () => ctrl.send14042(record.record_id, EOpClct.add));
    this.tap(uncollectBtn, () => ctrl.send14042(record.record_id, EOpClct.cancel));
    // Sends the button's upper right corner in global coordinates, where `VdoChat` puts the lower
    // right corner of its panel.
    this.tap(shareBtn, () => ctrl.shareFunc(record, shareBtn.localToGlobal(shareBtn.width, 0)));
    this.tap(likeBtn, () => ctrl.send14041(record.record_id));
  }
}
