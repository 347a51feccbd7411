import { VRdBase, Widget } from '#framework';
import { PlayerName } from '#kit/player/PlayerName';
import { type RankLine, write } from '#kit/rank/RankEntry';
import { RankMark } from '#kit/rank/RankMark';
import { card, defineSkin, group, label, panel, row, scrollList, spacer, tabStrip, text, widget } from '#ui';

const lineSkin = defineSkin(
  'guild/ScoreLine',
  { layout: 'row', width: '100%', height: 52, gap: 8, align: 'center', touchable: false },
  widget('mark', RankMark, { scale: 0.8, width: 84 }),
  widget('playerName', PlayerName, { showsTitle: false, server: 'prefix', nameWidth: 220 }),
  label('headingLab', { style: 'strong', fontSize: 22, maxLines: 1 }),
  label('noteLab', { style: 'small' }),
  spacer(),
  label('valueLab', { style: 'accent', fontSize: 22 }),
);

class ScoreLine extends Widget.of(lineSkin) {
  show({ rank, player, heading, note, value }: RankLine): void {
    const { mark, playerName, headingLab, noteLab, valueLab } = this.parts;
    mark.show(rank);
    playerName.visible = Boolean(player);
    if (player) playerName.show(player);
    write(headingLab, heading);
    write(noteLab, note);
    valueLab.text = value;
  }
}

const LOW_CARD = { minHeight: 60, padding: [2, 20, 6, 8] } as const;

const rowSkin = defineSkin('guild/ScoreRow', card(LOW_CARD, widget('line', ScoreLine)));

class ScoreRow extends VRdBase.of(rowSkin)<RankLine> {
  protected override dataChanged(line: RankLine): void {
    this.parts.line.show(line);
  }
}

const skin = defineSkin(
  'guild/ScoreBoard',
  { layout: 'column', width: '100%', height: '100%', align: 'center', gap: 4 },
  tabStrip('tabs', ['军团排名', '个人排名']),
  panel(
    { width: '100%', height: '100%', padding: [12, 10, 10], gap: 2 },
    row(
      { width: '100%', padding: [0, 20], gap: 24 },
      text('排名', { style: 'note' }),
      label('nameTitle', { style: 'note', width: '100%' }),
      label('valueTitle', { style: 'note' }),
    ),
    group(
      { width: '100%', height: '100%' },
      scrollList('list', ScoreRow, { fill: true }),
      label('emptyLab', '暂无排名', { style: 'note', fontSize: 24, center: true, visible: false }),
    ),
    card('ownGroup', { ...LOW_CARD, tone: 'lit', visible: false }, widget('own', ScoreLine)),
  ),
);

/** A ranking of guilds, or with `isSingle` of players, and the player's own line in it. */
export interface Scores {
  isSingle: boolean;
  lines: readonly RankLine[];
  own?: RankLine;
}

/**
 * The rankings of guilds and players under two tabs. The rows are not as high as in other rankings, to leave room for a
 * scene.
 */
export class ScoreBoard extends Widget.of(skin) {
  /** The title of the last column. */
  set valueTitle(title: string) {
    this.parts.valueTitle.text = title;
  }

  /** Whether the ranking of players is shown. */
  get isSingle(): boolean {
    return this.parts.tabs.selectedIndex === 1;
  }

  onTab(ask: () => unknown): void {
    this.parts.tabs.on('change', () => {
      this.parts.list.scrollToIndex(0);
      ask();
    });
  }

  /** Shows a ranking, unless the player has turned to the other tab meanwhile. */
  show({ isSingle, lines, own }: Scores): void {
    const { parts } = this;
    if (isSingle !== this.isSingle) return;
    parts.nameTitle.text = isSingle ? '玩家名字' : '军团名字';
    parts.list.items = lines;
    parts.emptyLab.visible = lines.length === 0;
    parts.ownGroup.visible = Boolean(own);
    if (own) parts.own.show(own);
  }
}
