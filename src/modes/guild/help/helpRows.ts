/*
 * Draws the two kinds of rows on the help screen from the help state: a place for one of the
 * player's own requests, and a row for somebody else's. Both work out from the counts and ids they
 * are given what to show and whether the button can be used. Taps go on through GuildCtrl, to its
 * help part for claiming and aiding, or to the view where a fragment is chosen.
 */
import { VRdBase, Widget } from '#framework';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { writeName } from '#items/widgets/writeName';
import { write } from '#kit/rank/RankEntry';
import { bar, button, card, column, defineSkin, image, label, picture, pressable, text, widget } from '#ui';
import { GuildCtrl } from '../GuildCtrl';
import type { HelpState } from '../GuildEvents';

/**
 * Both cards fill the same place and show() makes one of them visible. actGp starts hidden, so a
 * place looks empty until it has been drawn.
 */
const slotSkin = defineSkin(
  'guild/OwnPlea',
  { width: '100%' },
  card(
    'noAct',
    { height: 160 },
    pressable('add', { size: 100 }, picture('sys_icon_djbg1'), picture('ui_round_add', { center: true })),
    text('点击加号，向同袍求助武将碎片', { style: 'note', fontSize: 22 }),
  ),
  card(
    'actGp',
    { height: 160, visible: false },
    widget('item', ItemSlot),
    column(
      { width: '100%', align: 'start', gap: 6 },
      label('nameLab'),
      bar('numProgress', { width: '100%', bare: true }),
      label('numLab', { style: 'small' }),
    ),
    column(
      { width: 140 },
      label('stateLab', { style: 'accent', fontSize: 20 }),
      button('hpBtn', '领取', { tone: 'primary', size: 'small' }),
      image('compImg', 'ui_stamp_done'),
    ),
  ),
);

/** One of the player's two requests, or the empty place for one. */
export class OwnPlea extends Widget.of(slotSkin) {
  /**
   * The add button is wired before the early return, because the empty place is the one that needs
   * it. The fragment of the last request goes along to the choice, or undefined when there is
   * none.
   */
  show(pos: number, { my_list }: HelpState): void {
    const { parts } = this;
    const ctrl = GuildCtrl.gInst();
    const plea = my_list.find((each) => each.pos === pos);
    parts.noAct.visible = !plea;
    parts.actGp.visible = Boolean(plea);
    this.tap(parts.add, () => ctrl.showView('gdHpSelUi')?.choose(pos, my_list.at(-1)?.base_id));
    if (!plea) return;
    const { base_id, be_count, max_count, reward_count } = plea;
    // Done means claimed in full, not just received: with 5 of 5 received and 2 claimed, the label
    // offers 3 and the button works. At 2 received and 2 claimed the button is visible but
    // disabled.
    const isDone = reward_count === max_count;
    parts.item.showKind(base_id);
    writeName(parts.nameLab, base_id);
    parts.numProgress.setProgress(be_count, max_count);
    parts.numLab.text = `收到援助：${be_count}/${max_count}`;
    if (be_count > reward_count) write(parts.stateLab, `可领取:${be_count - reward_count}`);
    else write(parts.stateLab, isDone ? '' : '等待援助');
    parts.hpBtn.visible = !isDone;
    parts.hpBtn.enabled = be_count > reward_count;
    parts.compImg.visible = isDone;
    this.tap(parts.hpBtn, () => ctrl.help.claim(pos));
  }
}

const rowSkin = defineSkin(
  'guild/GuildHelpItemSkin',
  card(
    widget('item', ItemSlot, { scale: 0.9 }),
    column(
      { width: '100%', align: 'start', gap: 4 },
      label('whoLab', { style: 'strong', maxLines: 1 }),
      label('nameLab', { fontSize: 20 }),
      bar('progress', { width: '100%' }),
    ),
    button('aidBtn', '', { size: 'small' }),
  ),
);

export type OthersPlea = HelpState['list'][number] & { aid: 'free' | 'vip' | 'none' };

const AID_CAPTIONS = { free: '免费援助', vip: 'VIP援助', none: '不可援助' };

/** Another member's request. */
export class GdHpRdr extends VRdBase.of(rowSkin)<OthersPlea> {
  /**
   * The tap sends both id and pos, since one member can have two requests.
   */
  protected override dataChanged({ id, pos, name, base_id, be_count, max_count, aid }: OthersPlea): void {
    const { item, whoLab, nameLab, progress, aidBtn } = this.parts;
    item.showKind(base_id);
    whoLab.text = name;
    writeName(nameLab, base_id);
    progress.setProgress(be_count, max_count);
    aidBtn.label = AID_CAPTIONS[aid];
    aidBtn.enabled = aid !== 'none';
    this.tap(aidBtn, () => GuildCtrl.gInst().help.aid(id, pos));
  }
}
