/*
 * Runs the developer panel: it shows the commands of the chosen tab, finds item ids by name and
 * sends typed commands. Commands go out through `GmCtrl`, which calls `genHistory` once it has
 * sent one to the server and `showAnswer` when the reply arrives. Commands that the client carries
 * out itself therefore leave no history. `GmCtrl` keeps the panel after closing it, so the tab and
 * the history are still there the next time.
 */
import { Widget } from '#framework';
import { itemConfigs } from '#items/tables';
import { GmCtrl } from '../GmCtrl';
import { byTab, type HistoryEntry, remembered } from '../gmRules';
import { gmCommands } from '../tables';
import { skin } from './GmUi.skin';

/** The panel for developer commands. It lies above all views, and is created only once. */
export class GmUi extends Widget.of(skin) {
  private readonly ctrl = GmCtrl.gInst();
  private readonly tabs = byTab(gmCommands.rows());
  private tabIndex = 0;
  private history: readonly HistoryEntry[] = [];

  constructor() {
    super();
    const { parts } = this;
    this.name = 'gmUi';
    parts.tabs.on('itemTap', (_, index) => this.selectTab(index));
    for (const list of [parts.results, parts.history]) list.on('itemTap', (line) => line.pick());
    parts.searchInput.on('change', (text) => this.search(text));
    this.tap(parts.sendBtn, this.send);
    parts.commandInput.on('submit', this.send, this);
    this.tap(parts.historyBtn, () => this.showPopups(false, !parts.historyGroup.visible));
    this.tap(parts.minimiseBtn, () => {
      parts.body.visible = !parts.body.visible;
    });
    this.tap(parts.closeBtn, () => this.ctrl.closeUi());
    this.selectTab(0);
  }

  /** Shows the server's answer to the latest command. */
  showAnswer(answer: string): void {
    this.parts.answerLab.text = answer;
  }

  /**
   * Clears the previous answer, so that it is not mistaken for the answer to this command. An
   * entry holds the complete text, parameter included. Picking it reopens its tab and goes through
   * `ctrl.pick`, which asks again before a command that wipes something.
   */
  genHistory(text: string): void {
    this.parts.answerLab.text = '';
    this.history = remembered(this.history, { tabIndex: this.tabIndex, showStr: text });
    this.parts.history.items = this.history.map(({ tabIndex, showStr }) => ({
      showStr,
      pick: () => {
        this.selectTab(tabIndex);
        this.ctrl.pick(showStr);
      },
    }));
  }

  /**
   * Rebuilds all tab rows, so that exactly the row at `index` is marked. An index without a tab,
   * as when the table is empty, gives an empty command list.
   */
  private selectTab(index: number): void {
    this.tabIndex = index;
    this.parts.tabs.items = this.tabs.map(([first], each) => ({
      tabName: first?.type ?? '',
      isSelect: each === index,
    }));
    this.parts.commands.items = this.tabs[index] ?? [];
  }

  private search(text: string): void {
    const { results, resultGroup, searchInput } = this.parts;
    // Every name includes the empty string, so without this check an emptied input would list all
    // items.
    const found = text ? itemConfigs.rows().filter(({ name }) => name.includes(text)) : [];
    resultGroup.visible = text !== '';
    results.items = found.map(({ name, base_id }) => ({
      showStr: name,
      pick() {
        searchInput.text = String(base_id);
        resultGroup.visible = false;
      },
    }));
  }

  /**
   * Sends the typed text as it is. Unlike `ctrl.pick`, this path shows no confirmation first.
   */
  private send(): void {
    const { text } = this.parts.commandInput;
    if (!text) return;
    this.showPopups(false, false);
    this.ctrl.send10110Msg(text);
  }

  private showPopups(results: boolean, history: boolean): void {
    this.parts.resultGroup.visible = results;
    this.parts.historyGroup.visible = history;
  }
}
