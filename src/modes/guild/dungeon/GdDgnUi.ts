/*
 * Draws the guild dungeon from three server records and turns taps into calls on the shared
 * dungeon model. EVT50 brings the chapter list and selects the current chapter, EVT51 brings the
 * details of the selected one, and EVT52 brings the player's own state. The last two are kept in
 * fields, because the buttons depend on both and either may arrive first. Timers redraw the
 * countdowns and ask for the details again.
 */
import { type DisplayObject, Ease, Tween } from '#engine';
import { format, getTimeFormat, gLang, RoleCtrl, setComponentGray, ViewMgr, ViewUiBase } from '#framework';
import { TipsCtrl } from '#heroes/tips/TipsCtrl';
import { BASE_ID_GUILD_EXP } from '#items/PropsConst';
import { NetMgr } from '#net/NetMgr';
import type { RecvRecord } from '#net/protocol';
import { AfterBuying, DUNGEON_BUYS, Inspiration } from '../GuildConst';
import { GuildCtrl } from '../GuildCtrl';
import type { DungeonState } from '../GuildEvents';
import { chapters } from '../tables';
import { triesLeft } from './Dungeon';
import { bossOf, type Chapter } from './dungeonRows';
import { skin } from './GdDgnUi.skin';

const PULSE_MS = 200;
const REFRESH_MS = 5000;

function pulse(target: DisplayObject): void {
  // A pulse cut short may leave the target enlarged. The new one still ends at scale 1, and
  // removing the old one keeps the two from fighting over the scale.
  Tween.remove(target);
  Tween.of(target)
    .to({ scaleX: 1.1, scaleY: 1.1 }, PULSE_MS, Ease.backInOut)
    .to({ scaleX: 1, scaleY: 1 }, PULSE_MS, Ease.backInOut);
}

/** The screen of the guild dungeon. */
export class GdDgnUi extends ViewUiBase.of(skin) {
  private readonly dungeon = GuildCtrl.gInst().dungeon;
  private ownState: DungeonState | undefined;
  private chapter: RecvRecord<18051> | undefined;

  constructor() {
    super();
    const { parts, dungeon } = this;
    const ctrl = GuildCtrl.gInst();
    // Reads ownState at the moment of the tap, so the buttons do nothing until the first EVT52.
    const act = (action: (own: DungeonState) => void) => () => this.ownState && action(this.ownState);
    this.tap(parts.backBtn, this.onHide);
    this.tap(parts.ruleBtn, () => TipsCtrl.gInst().showStringTips({ str: gLang(10002) }));
    this.tap(parts.rankBtn, () => dungeon.openGdDgnRkAw(this.ownRank));
    this.tap(
      parts.attackBtn,
      act((own) => dungeon.dgnChallenge(own)),
    );
    this.tap(
      parts.sweepBtn,
      act((own) => dungeon.dgnSweep(own)),
    );
    this.tap(
      parts.rallyBtn,
      act((own) => dungeon.jijie(own)),
    );
    for (const each of [parts.inspireBtn, parts.inspireLab])
      this.tap(
        each,
        act((own) => dungeon.guWu(own)),
      );
    parts.tries.onBuy(act((own) => dungeon.dgnBuyCount(own)));
    parts.chapters.on('itemTap', ({ id, isLocked, isSelected }) => {
      if (isLocked) ViewMgr.gInst().showTips('通关前一章后解锁');
      else if (!isSelected) this.select(parts.chapters.items, id);
    });
    this.aDEvtLit(ctrl, 'EVT50', this.drawChapters);
    this.aDEvtLit(ctrl, 'EVT51', this.drawBoss);
    this.aDEvtLit(ctrl, 'EVT52', this.drawOwn);
    this.aDEvtLit(ctrl, 'EVT57', (after) => {
      if (after === AfterBuying.nothing) pulse(parts.tries);
    });
    this.every(1000, this.drawTimes);
    // The server reports when a boss falls, but not the other members' attacks. So ask regularly.
    this.every(REFRESH_MS, () => dungeon.guildDungeonId && dungeon.selDgItem(dungeon.guildDungeonId));
  }

  /**
   * findIndex gives -1 for a player who is not listed, so 0 means no rank and the second line
   * gives 2.
   */
  private get ownRank(): number {
    const id = RoleCtrl.gInst().getRoleInfo()?.rid.dataNum;
    return (this.chapter?.rank_list ?? []).findIndex(({ role_id }) => role_id.dataNum === id) + 1;
  }

  private drawChapters({ cur_id, list }: RecvRecord<18050>): void {
    const isKilled = (id: number) => list.some((each) => each.id === id && each.is_fin === 1);
    // With cur_id 3, chapters 4 and 5 are locked.
    const all = chapters
      .rows()
      .map((row) => ({ ...row, isLocked: row.id > cur_id, isKilled: isKilled(row.id), isSelected: false }));
    this.select(all, cur_id);
    // Chapter ids count from 1 and list indexes from 0.
    this.parts.chapters.scrollToIndex(cur_id - 1);
  }

  /**
   * Replaces the items with copies, so that just the chapter with this id is marked, then makes it
   * the dungeon's chosen chapter.
   */
  private select(all: readonly Chapter[], id: number): void {
    this.parts.chapters.items = all.map((chapter) => ({ ...chapter, isSelected: chapter.id === id }));
    this.dungeon.selDgItem(id);
  }

  private drawBoss(chapter: RecvRecord<18051>): void {
    const { parts } = this;
    const { id, hp, hp_max, is_fin, rank_list } = chapter;
    const row = chapters.row(id);
    // Details can arrive after the player has moved to another chapter; those are dropped.
    if (!row || id !== this.dungeon.guildDungeonId) return;
    // Set the pictures only when the chapter has changed. Setting them at each refresh would make them flicker.
    if (id !== this.chapter?.id) {
      parts.boss.show({ base_id: bossOf(row) });
      parts.hurtRewards.show(row.hurt_award);
      parts.killRewards.show([...row.kill_award, { base_id: BASE_ID_GUILD_EXP, num: row.kill_guild_exp }]);
    }
    // Must come after the comparison above, or a new chapter would look unchanged and keep the old
    // pictures.
    this.chapter = chapter;
    parts.killedGroup.visible = is_fin === 1;
    parts.hpBar.visible = is_fin === 0;
    // Rounding up keeps a living boss above zero: 1 of 1000 shows 1%. The fallback to 1 avoids a
    // division by zero.
    parts.hpBar.labelFunction = (value, whole) => `${Math.ceil((100 * value) / (whole || 1))}%`;
    parts.hpBar.setProgress(hp.dataNum, hp_max.dataNum);
    parts.ranks.items = rank_list.map((line, index) => ({
      ...line,
      rank: index + 1,
      top: rank_list[0]?.total_hurt.dataNum ?? 0,
    }));
    parts.empty.showFor(rank_list);
    this.drawButtons();
  }

  private drawOwn(own: DungeonState): void {
    // The old count is needed here, so ownState is replaced afterwards. The first draw has no old
    // count and does not pulse.
    if (this.ownState && this.ownState.gw_count !== own.gw_count) pulse(this.parts.inspireLab);
    this.ownState = own;
    this.parts.tries.show(format(gLang(10016), triesLeft(own)), format(gLang(10015), DUNGEON_BUYS - own.buy_count));
    this.drawButtons();
    this.drawTimes();
  }

  private drawButtons(): void {
    const isAlive = this.chapter?.is_fin === 0;
    this.parts.attackBtn.enabled = isAlive;
    // A sweep also needs damage from an earlier fight; a missing state or a max_hurt of 0 disables
    // it.
    this.parts.sweepBtn.enabled = isAlive && Boolean(this.ownState?.max_hurt.dataNum);
  }

  private drawTimes(): void {
    if (!this.ownState) return;
    const { inspireBtn, inspireLab, rallyLab } = this.parts;
    const { gw_count, gw_end_time, next_mass_time } = this.ownState;
    const now = NetMgr.gInst().getTime();
    const isInspired = gw_count > 0 && gw_end_time > now;
    // Despite the function's name, true leaves the button in colour: the page test finds it dull
    // without an inspiration and bright with one.
    setComponentGray(inspireBtn, isInspired);
    inspireLab.markup = isInspired
      ? format(gLang(10018), Inspiration.percent * gw_count, getTimeFormat(gw_end_time - now))
      : gLang(10017);
    rallyLab.visible = next_mass_time > now;
    if (rallyLab.visible) rallyLab.text = format(gLang(10019), getTimeFormat(next_mass_time - now));
  }
}
