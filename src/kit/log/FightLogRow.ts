import { VRdBase, Widget } from '#framework';
import { HeadSlot } from '#items/widgets/HeadSlot';
import { button, card, column, defineSkin, group, image, label, repeat, row, widget } from '#ui';
import { nameText, type ServerMark, type ShownPlayer } from '../player/looks';
import { verdictPicture } from '../replay/Versus';
import { ChangeMark } from './ChangeMark';

export interface LogSide {
  player: ShownPlayer;
  server?: ServerMark;
  won: boolean;
  /** The text below the name, such as the rank. */
  note?: string;
  /** A picture next to the note; the path is relative to "assets/icon/". */
  icon?: string;
  /** How many points the player has gained or lost. */
  change?: number;
  /** The text for a change of 0 points. */
  same?: string;
}

/** A past challenge. All texts are plain text, not markup. */
export interface LoggedFight {
  time: string;
  /** The result in words, such as "进攻成功". */
  outcome?: { text: string; isGood: boolean };
  sides: readonly (LogSide | undefined)[];
  action: { caption: string; run(): unknown };
}

const sideSkin = defineSkin(
  'kit/FightLogSide',
  { layout: 'row', width: 272, gap: 12, align: 'center', keepSpace: true },
  group(
    { size: 88 },
    widget('head', HeadSlot, { scale: 0.84, left: 4, top: 4 }),
    image('resultImg', { size: 40, left: -6, top: -6, touchable: false }),
  ),
  column(
    { width: '100%', align: 'start', gap: 2 },
    label('nameLab', { style: 'strong', fontSize: 22, width: '100%', maxLines: 1 }),
    row({ gap: 4 }, image('iconImg', { size: 44 }), label('noteLab', { style: 'small' })),
    widget('change', ChangeMark),
  ),
);

class Side extends Widget.of(sideSkin) {
  show({ player, server, won, note = '', icon, change = 0, same }: LogSide): void {
    const { parts } = this;
    parts.head.updateData(player);
    parts.resultImg.source = verdictPicture(won);
    parts.nameLab.text = nameText(player, server);
    parts.iconImg.visible = icon !== undefined;
    this.loadVIcon(icon, parts.iconImg);
    parts.noteLab.text = note;
    parts.noteLab.visible = note !== '';
    parts.change.show(change, same);
  }
}

const skin = defineSkin(
  'kit/FightLogRow',
  card(
    { padding: [10, 18, 16] },
    column(
      { width: '100%', gap: 6 },
      row(
        { width: '100%', gap: 12 },
        label('outcomeLab'),
        label('timeLabel', { style: 'note', width: '100%' }),
        button('actionBtn', '', { size: 'small' }),
      ),
      row(
        { width: '100%', gap: 8 },
        repeat('side', 2, (name) => widget(name, Side)),
      ),
    ),
  ),
);

/** A past challenge in a `LogView`. A view that uses this row has to load `VERSUS_SHEET`. */
export class FightLogRow extends VRdBase.of(skin)<LoggedFight> {
  protected override dataChanged({ time, outcome, sides, action }: LoggedFight): void {
    const { outcomeLab, timeLabel, actionBtn, side } = this.parts;
    outcomeLab.style = outcome?.isGood ? 'good' : 'bad';
    outcomeLab.text = outcome?.text ?? '';
    outcomeLab.visible = Boolean(outcome);
    timeLabel.text = time;
    actionBtn.label = action.caption;
    this.tap(actionBtn, () => action.run());
    for (const [index, place] of side.entries()) {
      const shown = sides[index];
      place.visible = Boolean(shown);
      if (shown) place.show(shown);
    }
  }
}
