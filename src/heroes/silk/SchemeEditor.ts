import { escapeMarkup } from '#engine';
import { AlertCtrl, gLang } from '#framework';
import type { RecvRecord } from '#net/protocol';
import { ChoicePage, type ChoiceSource, type WornChoiceRow } from '../choice/ChoiceConst';
import { ICType } from '../roster/HeroConst';
import { HeroPart } from '../roster/HeroPart';
import { TipsCtrl } from '../tips/TipsCtrl';
import { candidateOrder, emptyEntry, filled, type SilkScheme, type SilkSchemeEntry, sameBags } from './schemeRules';
import { oneOfEachKind, openSilkPositions } from './silkRules';
import { silkInfos } from './tables';

declare module '../roster/HeroEvents' {
  interface HeroEvents {
    /** The scheme editor should show these positions under this title. */
    EVT122: [positions: SilkSchemeEntry[], title: string];
  }
}

/** The editor in which a scheme of silk bags is put together, position by position. */
export class SchemeEditor extends HeroPart implements ChoiceSource {
  /** The silk-bag scheme that is being edited, or undefined for a new one. */
  private scheme: SilkScheme | undefined;
  private before: SilkSchemeEntry[] = [];
  private positions: SilkSchemeEntry[] = [];
  /** The silk bags that could fill a position of the scheme. Undefined until the server has answered. */
  private candidates: WornChoiceRow[] | undefined;
  /** The position for which the choice window is open. */
  private chosenPos = 0;

  override regNetLit(): void {
    this.onAccepted(12903, this.schemeSaved);
    this.onReply(12907, this.keepCandidates);
  }

  override clearCtrlState(): void {
    this.scheme = undefined;
    this.before = this.positions = [];
    this.candidates = undefined;
    this.chosenPos = 0;
  }

  /** Opens the editor on a scheme, or on a new one. */
  opNewSche(scheme?: SilkScheme): void {
    const hero = this.heroes.curHDt;
    if (!hero) return;
    if (!scheme && this.heroes.schemes.isFull) {
      this.shLang(10807);
      return;
    }
    this.scheme = scheme;
    this.candidates = undefined;
    this.before = openSilkPositions(this.roleLevel).map(
      (pos) => scheme?.jinnang_list.find((entry) => entry.pos === pos) ?? emptyEntry(pos),
    );
    this.positions = this.before;
    this.showView('hsBEditUi');
  }

  /** Fills `hsBEditUi`. Call it once the view has been created. */
  exeEdit(): void {
    this.askCandidates();
    this.show(this.positions);
  }

  /** Asks which silk bags could fill a position of the scheme. Ask again whenever the bag or a wearer has changed. */
  askCandidates(): void {
    const hero = this.heroes.curHDt;
    if (hero) this.snMsg(12907, { hero_id: hero.id });
  }

  /**
   * Closes the editor if what it shows is already saved as a scheme. That happens if the scheme was saved, but the
   * server's reply was lost.
   */
  closeIfSaved(schemes: readonly SilkScheme[]): void {
    if (sameBags(this.before, this.positions)) return;
    if (schemes.some(({ jinnang_list }) => sameBags(jinnang_list, this.positions))) this.closeView('hsBEditUi');
  }

  /** Opens the choice window for a position. */
  opSilkCho(pos: number): void {
    this.chosenPos = pos;
    this.askCandidates();
    this.heroes.choice.openHeroChoiceSilkUi(0, ICType.silkBox);
  }

  choiceRows(page: number): WornChoiceRow[] | undefined {
    const isInEdit = (baseId: number) => this.positions.some(({ base_id }) => base_id === baseId);
    return this.candidates
      ?.filter(({ wearer }) => (wearer ? ChoicePage.worn : ChoicePage.bag) === page)
      .map((row) => ({ ...row, is_CurEdit: isInEdit(row.silk_base_id) }))
      .sort(candidateOrder);
  }

  choose(row: WornChoiceRow): void {
    if (row.is_CurEdit) {
      this.showTips('武将不可同时穿戴同种锦囊');
      return;
    }
    this.heroes.choice.closeHeroChoiceSilkUi();
    this.fill((pos) => (pos === this.chosenPos ? row : undefined));
  }

  clear(pos: number): void {
    this.show(this.positions.map((entry) => (entry.pos === pos ? emptyEntry(pos) : entry)));
  }

  /** Fills the empty positions with the best silk bags that nobody wears. */
  oneSetScheme(): void {
    const rows = this.choiceRows(ChoicePage.bag);
    if (!rows) return;
    const fitting = rows.filter(({ is_CurEdit, is_sy }) => is_sy && !is_CurEdit);
    const spare = oneOfEachKind(fitting, ({ silk_base_id }) => silk_base_id);
    if (spare.length === 0) this.shLang(10811);
    else this.fill(() => spare.shift());
  }

  /** Saves the scheme. If it is new, the player names it first. */
  save(): void {
    if (this.scheme) this.sendScheme(this.scheme.name);
    else this.heroes.schemes.opGetName(filled(this.positions), (name) => this.sendScheme(name));
  }

  /** Closes the editor. If the player has changed the scheme, a dialog first offers to save it. */
  cloClick(): void {
    const close = () => this.closeView('hsBEditUi');
    if (sameBags(this.before, this.positions)) close();
    else
      AlertCtrl.gInst().showAlert({
        str: '是否保存该锦囊方案?',
        backFun: () => this.save(),
        backFun2: close,
      });
  }

  /** Shows which schemes use this silk bag. */
  showBoxChotip({ wearer, scheme_list = [] }: WornChoiceRow): void {
    const names = escapeMarkup(scheme_list.join('、'));
    TipsCtrl.gInst().showStringTips({
      str: wearer ? gLang(10800, wearer.hero_name, names) : gLang(10812, names),
      width: 360,
    });
  }

  /** Fills each empty position, in order, with the row that `rowFor` returns. */
  private fill(rowFor: (pos: number) => WornChoiceRow | undefined): void {
    const positions = this.positions.map((entry): SilkSchemeEntry => {
      const row = entry.base_id ? undefined : rowFor(entry.pos);
      if (!row) return entry;
      const { hero_id = 0, hero_name = '', pos: src_pos = 0 } = row.wearer ?? {};
      return {
        pos: entry.pos,
        id: row.silk_id,
        base_id: row.silk_base_id,
        hero_id,
        hero_name,
        src_hero_id: hero_id,
        src_pos,
      };
    });
    this.show(positions);
  }

  private show(positions: SilkSchemeEntry[]): void {
    this.positions = positions;
    this.sendEvent('EVT122', positions, this.scheme?.name ?? '新方案');
  }

  private sendScheme(name: string): void {
    const jinnang_list = filled(this.positions).map(({ id, pos, src_hero_id, src_pos }) => ({
      id,
      pos,
      src_hero_id,
      src_pos,
    }));
    this.snMsg(12903, { scheme_id: this.scheme?.id ?? 0, name, jinnang_list });
  }

  private schemeSaved(): void {
    this.closeView('hsBEditUi');
    this.positions = [];
    this.heroes.schemes.sd12901();
  }

  private keepCandidates({ jinnang_list }: RecvRecord<12907>): void {
    const hero = this.heroes.curHDt;
    if (!hero) return;
    this.candidates = jinnang_list
      .filter(({ base_id }) => silkInfos.row(base_id))
      .map(({ id, base_id, src_type, src_hero_id, src_pos, hero_name, apply_list }) => ({
        ...this.heroes.silk.rowOf(hero, base_id, id),
        wearer: src_type === ChoicePage.worn ? { hero_id: src_hero_id, hero_name, pos: src_pos } : undefined,
        scheme_list: apply_list.map(({ name }) => name),
      }));
    this.heroes.choice.relist(ICType.silkBox);
  }
}
