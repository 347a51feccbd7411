/*
 * Lists guilds that the player can join or apply to, under a banner, with a check box that hides
 * full ones. Opening the view asks the membership for the guilds. They come in with the event
 * `EVT3`, whose handler `draw` keeps the unfiltered array and hands the filtered one to the list.
 * A row then turns its guild's data into texts and into one of two buttons, and both buttons send
 * the same request.
 */
import { assign } from '#engine/assign';
import { RoleCtrl, ViewUiBase, VRdBase } from '#framework';
import { EmptyList } from '#kit/log/EmptyList';
import { write } from '#kit/rank/RankEntry';
import { button, card, checkBox, column, defineSkin, group, label, picture, row, scrollList, widget } from '#ui';
import { JoinType } from '../GuildConst';
import { GuildCtrl } from '../GuildCtrl';
import type { GuildListEntry } from '../GuildEvents';
import { LIST_BANNER, sourceOf } from '../paintings';
import { GuildFlag } from './GuildFlag';

const isFull = ({ mem_num, max_mem_num }: GuildListEntry) => mem_num >= max_mem_num;

const rowSkin = defineSkin(
  'guild/GuildListItemSkin',
  card(
    { padding: [10, 20, 14, 40] },
    widget('flag', GuildFlag),
    column(
      { width: '100%', align: 'start', gap: 4 },
      row({ gap: 12 }, label('nameLab', { style: 'strong' }), label('levLab', { style: 'accent' })),
      label('leaderLab', { style: 'small', maxLines: 1 }),
      label('numLab', { style: 'small' }),
    ),
    column(
      { width: 172, gap: 2 },
      button('applyBtn', '', { size: 'small' }),
      button('joinBtn', '加入', { size: 'small', tone: 'primary' }),
      label('needLab', { style: 'bad', fontSize: 20 }),
    ),
  ),
);

/** A guild in the list of guilds that the player can join. */
class GdListItem extends VRdBase.of(rowSkin)<GuildListEntry> {
  /**
   * The first reason that applies wins: already applied, then level too low, then full. A guild
   * with 30/30 members that wants level 40 tells a player of level 35 that the level is too low,
   * not that it is full. After an application the level is no longer compared, so `needLab` stays
   * empty.
   */
  protected override dataChanged(guild: GuildListEntry): void {
    const { parts } = this;
    const isTooLow = !guild.in_apply && RoleCtrl.gInst().level < guild.join_lev;
    let bar: string | undefined;
    if (guild.in_apply) bar = '已申请';
    else if (isTooLow) bar = '条件不足';
    else if (isFull(guild)) bar = '已满员';
    parts.flag.showOf(guild);
    parts.nameLab.text = guild.name;
    parts.levLab.text = `${guild.lev}级`;
    parts.leaderLab.text = `团长：${guild.leader_name}`;
    parts.numLab.text = `成员：${guild.mem_num}/${guild.max_mem_num}`;
    write(parts.needLab, isTooLow ? `需要达到${guild.join_lev}级` : '');
    // `joinBtn` needs an open guild and no obstacle. `applyBtn` takes the opposite visibility, so
    // the row shows exactly one of them, and a reason in `bar` appears on the disabled `applyBtn`.
    parts.joinBtn.visible = !bar && guild.join_type === JoinType.open;
    assign(parts.applyBtn, { label: bar ?? '申请加入', enabled: !bar, visible: !parts.joinBtn.visible });
    // Set here and not in a constructor, because the handlers need the id of the guild that the
    // row has just received.
    for (const each of [parts.applyBtn, parts.joinBtn])
      this.tap(each, () => GuildCtrl.gInst().send18004Msg(guild.guild_id));
  }
}

const skin = defineSkin(
  'guild/GuildListSkin',
  { layout: 'column', gap: 4, align: 'end' },
  picture(sourceOf(LIST_BANNER), { width: 672, height: 220 }),
  group(
    { width: '100%', height: '100%' },
    scrollList('list', GdListItem, { fill: true, gap: 4 }),
    widget('empty', () => new EmptyList('没有可加入的军团，不如自立一个'), { centerY: -84 }),
  ),
  checkBox('roomBox', '只显示未满员的军团', { visible: false }),
);

/** The guilds that the player can join. */
export class GdListUi extends ViewUiBase.of(skin) {
  /**
   * The guilds as they arrived, before filtering, so that a change of the check box can redraw
   * without a new request.
   */
  private guilds: readonly GuildListEntry[] = [];

  constructor() {
    super();
    this.aDEvtLit(GuildCtrl.gInst(), 'EVT3', this.draw);
    this.parts.roomBox.on('change', () => this.draw(this.guilds));
  }

  override onShow(): void {
    super.onShow();
    GuildCtrl.gInst().membership.askGuilds();
  }

  private draw(guilds: readonly GuildListEntry[]): void {
    const { list, empty, roomBox } = this.parts;
    this.guilds = guilds;
    list.items = guilds.filter((guild) => !roomBox.selected || !isFull(guild));
    empty.showFor(list.items);
    // Depends on the unfiltered count. If the filter has removed every row, the box must stay, or
    // the player could not untick it.
    roomBox.visible = guilds.length > 0;
  }
}
