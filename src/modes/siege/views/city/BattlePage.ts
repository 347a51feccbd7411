/*
 * Shows a city's battle in tabs of current fights, finished fights and damage rankings. `ask`
 * requests the report for the selected tab, and `show` takes a report, updates the armies and then
 * either lists the fights or requests a ranking, which arrives as an event of its own. Replies may
 * belong to a tab that the player has left, so `show`, `drawRealms` and `drawPlayers` compare them
 * with the current tab first. Fights and damages share one area, where `showList` decides what
 * appears.
 */
import { convertNumber, format, gLang, Widget } from '#framework';
import type { RecvRecord } from '#net/protocol';
import { defineSkin, emptyNote, group, type RowClass, scrollList, tabStrip, widget } from '#ui';
import { FightsOf } from '../../SiegeConst';
import { SiegeCtrl } from '../../SiegeCtrl';
import { ownOf, playerLine, type SiegeLine, SiegeLineCard, SiegeRItem } from '../SiegeRItem';
import { Armies } from './Armies';
import { type ListedFight, SAttBIt, STVsIt } from './rows';

type Battle = RecvRecord<31903>;

/**
 * `shows` picks the content of the tab, and `sequence` is the round that `ask` requests for it.
 */
interface Tab {
  caption: string;
  shows: 'ongoing' | 'results' | 'realms' | 'players';
  sequence: number;
}

/** How often a city's window asks for a new report while it is open, in milliseconds. */
export const REFRESH_MS = 5000;

/**
 * The two tabs of one round. The prefix tells the rounds apart when there are two; a single round
 * needs none.
 */
const fightTabs = (sequence: number, prefix = ''): Tab[] => [
  { caption: `${prefix}战况`, shows: 'ongoing', sequence },
  { caption: `${prefix}战报`, shows: 'results', sequence },
];

function tabsOf({ total_combat_seq }: Battle): Tab[] {
  if (total_combat_seq === 1) return fightTabs(1);
  if (total_combat_seq > 1) return [...fightTabs(1, '首轮'), ...fightTabs(2, '次轮')];
  return [
    ...fightTabs(1),
    { caption: '阵营伤害', shows: 'realms', sequence: 1 },
    { caption: '个人伤害', shows: 'players', sequence: 1 },
  ];
}

const skin = defineSkin(
  'siege/BattlePage',
  { layout: 'column', gap: 6, align: 'center' },
  widget('armies', Armies, { width: '100%' }),
  tabStrip('tabs', []),
  group(
    { width: '100%', height: '100%' },
    scrollList('fights', STVsIt as RowClass<ListedFight>, { fill: true, gap: 2 }),
    scrollList('damages', SiegeRItem, { fill: true, gap: 2 }),
    emptyNote('overNote', '战斗已结束，请查看战报'),
    emptyNote('emptyNote', '暂无交战'),
  ),
  widget('ownLine', SiegeLineCard, { visible: false }),
);

/** The battle for a city: its current and finished fights, and for the capital the ranking by damage. */
export class BattlePage extends Widget.of(skin) {
  private readonly ctrl = SiegeCtrl.gInst();
  /** The `total_combat_seq` for which the tabs were built; 0 before the first report. */
  private sequences = 0;
  private tabs: Tab[] = [];

  constructor() {
    super();
    const { parts, ctrl } = this;
    parts.tabs.on('change', () => {
      // Clear the lists, or they would show the rows of the previous tab until the reply arrives.
      parts.fights.items = [];
      parts.damages.items = [];
      this.ask();
    });
    this.every(REFRESH_MS, () => {
      // While `isBattleOn` is false the timer runs on but asks for nothing.
      if (ctrl.reports.isBattleOn) this.ask();
    });
    this.aDEvtLit(ctrl, 'realmDamage', this.drawRealms);
    this.aDEvtLit(ctrl, 'playerDamage', this.drawPlayers);
  }

  show(battle: Battle): void {
    const { tabs, armies } = this.parts;
    if (battle.total_combat_seq !== this.sequences) {
      // A decided battle opens on its results, an undecided one on its current fights.
      const wanted = battle.win_realm ? 'results' : 'ongoing';
      this.sequences = battle.total_combat_seq;
      this.tabs = tabsOf(battle);
      tabs.labels = this.tabs.map(({ caption }) => caption);
      // With two rounds and the second one undecided, this selects index 2, because the first
      // round's tabs take 0 and 1.
      tabs.selectedIndex = this.tabs.findIndex((tab) => tab.sequence === battle.combat_seq && tab.shows === wanted);
    }
    // The server reports on the tab that was asked for. If the player has changed tabs since, ask for the new one.
    if (this.tab?.sequence !== battle.combat_seq) {
      this.ask();
      return;
    }
    armies.show(battle);
    const { shows } = this.tab ?? {};
    // A ranking takes a second request after the report, so each periodic report renews the
    // ranking too.
    if (shows === 'realms' || shows === 'players') this.ctrl.reports.askDamage(shows);
    else this.drawFights(battle, shows === 'ongoing');
  }

  private get tab(): Tab | undefined {
    return this.tabs[this.parts.tabs.selectedIndex];
  }

  /**
   * Asks for the report of the current tab. If the tab shows a damage ranking, that is asked for when the report
   * arrives.
   */
  private ask(): void {
    if (this.tab) this.ctrl.reports.askBattle(this.tab.sequence);
  }

  private drawFights(battle: Battle, isOngoing: boolean): void {
    const { fights } = this.parts;
    // The realm that `Armies` shows first. Each row receives it along with its fight; it is
    // `undefined` if the report lists no realm.
    const leftRealm = battle.realm_num_list[0]?.realm;
    const listed = (list: Battle['combat_list'], state: ListedFight['state']) =>
      list.map((fight) => ({ ...fight, state, leftRealm }));
    fights.rowClass = battle.total_combat_seq > 0 ? STVsIt : SAttBIt;
    // Fights in progress come before those still waiting. The results come from a separate list of
    // the same report.
    fights.items = isOngoing
      ? [...listed(battle.combating_list, 'fighting'), ...listed(battle.not_combattle_list, 'waiting')]
      : listed(battle.combat_list, 'finished');
    // Only the tab of current fights can say that the battle is over and point to the results; an
    // empty list of results gets the plain note.
    this.showList(fights, isOngoing && battle.win_realm !== 0);
  }

  private drawRealms({ realm_list, my_rank, my_realm, my_dmg }: RecvRecord<31904>): void {
    // The player may have changed tabs while the ranking was on its way, and drawing it now would
    // cover the fights.
    if (this.tab?.shows !== 'realms') return;
    const lines = realm_list.map(({ rank, realm, role_num, dmg }) => ({
      rank,
      realm,
      isRealm: true,
      name: format(gLang(10621), role_num),
      value: convertNumber(dmg.dataNum, 1),
    }));
    // This line needs no name, since the flag and the name picture already tell the realm.
    this.drawDamages(lines, {
      rank: my_rank,
      realm: my_realm,
      isRealm: true,
      name: '',
      value: `总伤害 : ${my_dmg.dataStr}`,
    });
  }

  private drawPlayers(reply: RecvRecord<31905>): void {
    if (this.tab?.shows !== 'players') return;
    const lines = reply.role_list.map((line) => ({
      ...playerLine(line, convertNumber(line.dmg.dataNum, 1)),
      // Only listed players get a `look`. Realm lines and the player's own line have none, so
      // `SiegeLineCard` hides their button.
      look: () => this.ctrl.reports.askParticipants(line.role_id, FightsOf.player),
    }));
    this.drawDamages(lines, playerLine(ownOf(reply), `伤害 : ${reply.my_dmg.dataStr}`));
  }

  private drawDamages(lines: SiegeLine[], own: SiegeLine): void {
    const { damages, ownLine } = this.parts;
    damages.items = lines;
    ownLine.show({ ...own, isOwn: true });
    this.showList(damages, false);
  }

  /**
   * Shows one of the two lists and hides the other; the own line goes with the damages. Both notes
   * need an empty list and `isOver` chooses between them, so they can't appear together. Call it
   * after the items are set, because it counts them.
   */
  private showList(shown: { items: readonly unknown[] }, isOver: boolean): void {
    const { fights, damages, ownLine, overNote, emptyNote } = this.parts;
    for (const list of [fights, damages]) if (list.scroller) list.scroller.visible = list === shown;
    ownLine.visible = shown === damages;
    overNote.visible = isOver && shown.items.length === 0;
    emptyNote.visible = !isOver && shown.items.length === 0;
  }
}
