import { embattleHelpType } from '#formation/EmbattleConst';
import type { FormationHero } from '#formation/records';
import { CtrlPart, ViewMgr } from '#framework';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import type { HeroData } from '#heroes/roster/HeroData';
import { gASEId } from '#heroes/soul/tables';
import { NetMgr } from '#net/NetMgr';
import type { int64, RecvRecord } from '#net/protocol';
import { DailyDungeonCtrl } from '../dungeons/DailyDungeonCtrl';
import type { EndlessEvents } from '../endless/ETConst';
import type { ETCtrl } from '../endless/ETCtrl';
import { byPower, powerCap } from './assistRules';

/**
 * The four lists of 14020: heroes that the player has picked, that friends offer, that the player lends, and that have
 * been used.
 */
const EAssTy = { sel: 'select_list', bro: 'friend_list', slf: 'public_list', use: 'use_list' } as const;

type AssistLists = RecvRecord<14020>;
type LentHero = AssistLists['select_list'][number];

/** A lent hero, in the form that formations need. */
export interface AssistHero extends FormationHero, Omit<LentHero, 'skin_id'> {
  role_id: int64;
  isDgn: boolean;
  /** Whether the owner is a returning player. */
  isBack: boolean;
}

export interface OfferedHero extends AssistHero {
  /** Whether the player has picked this hero. */
  isSel: boolean;
  /** Whether this hero has been used already. */
  isUse: boolean;
  /** Whether this hero is above the power cap. */
  isOver: boolean;
}

const heroOf = (lent: LentHero): AssistHero => ({
  ...lent,
  wakeLev: lent.wake_lev,
  asEId: gASEId(lent.soul_id),
  field_list: [],
  isDgn: lent.dragon_vein_status === 1,
  isBack: lent.return_end_time > NetMgr.gInst().getTime(),
});

const isOf = (roleId: int64) => (hero: Pick<LentHero, 'role_id'>) => hero.role_id.dataNum === roleId.dataNum;

/** The heroes that friends lend each other, for the endless trial and for the roads. A part of `ETCtrl`. */
export class Assists extends CtrlPart<EndlessEvents> {
  /** The `embattleHelpType` for which the assist window is open: the endless trial or the roads. */
  helpType: number = embattleHelpType.emdless;
  private readonly held = new Map<number, AssistLists>();

  constructor(private readonly trial: ETCtrl) {
    super(trial.model);
  }

  override regNetLit(): void {
    this.onAccepted(14020, (reply) => this.hold(reply));
    this.onReply(14021, (reply) => {
      const msg = reply.type === embattleHelpType.singCamp ? '已派遣武将' : reply.msg;
      if (!this.refused({ ...reply, msg })) this.sd14020(reply.type);
    });
    this.onAccepted(14022, (reply) => this.move(reply, EAssTy.bro, EAssTy.sel));
    this.onAccepted(14023, (reply) => this.move(reply, EAssTy.sel, EAssTy.bro));
  }

  override clearCtrlState(): void {
    this.held.clear();
    this.helpType = embattleHelpType.emdless;
  }

  opEThelpSysUi(helpType: number): void {
    this.helpType = helpType;
    this.showView('eTHelpSys');
  }

  /** Asks for the lists of lent heroes. Runs after `eTHelpSys` is created. */
  exeHelpSys(): void {
    this.sd14020(this.helpType);
  }

  /** Asks for the lists of an `embattleHelpType`. */
  sd14020(type: number): void {
    this.snMsg(14020, { type });
  }

  /** Lends one of the player's heroes to friends. */
  sd14021(hero_id: number): void {
    this.snMsg(14021, { type: this.helpType, hero_id });
  }

  /** Picks the hero that a friend lends. */
  sd14022(role_id: int64): void {
    this.snMsg(14022, { type: this.helpType, role_id });
  }

  /** Returns a picked hero to its owner. */
  sd14023(role_id: int64): void {
    this.snMsg(14023, { type: this.helpType, role_id });
  }

  /** The heroes of the list `kind`: only those of `realm`, or all of them if it is 0. */
  gAslsByType(helpType: number, kind: keyof typeof EAssTy, realm = 0): AssistHero[] {
    const list = this.held.get(helpType)?.[EAssTy[kind]] ?? [];
    return list.filter((hero) => !realm || hero.realm === realm).map(heroOf);
  }

  /**
   * The heroes that friends offer. Those within the power cap come first. On the roads, heroes whose realm is open
   * today come before others.
   */
  gOtherAsLs(): OfferedHero[] {
    const { helpType } = this;
    const used = this.gAslsByType(helpType, 'use');
    const strongestOf = (realm: number) => HeroCtrl.gInst().getMaxHeroFc(realm);
    const flagged = (kind: 'sel' | 'bro' | 'use') =>
      this.gAslsByType(helpType, kind)
        .filter(({ role_id }) => kind === 'use' || !used.some(isOf(role_id)))
        .map((hero) => ({
          ...hero,
          isSel: kind === 'sel',
          isUse: kind === 'use',
          isOver: hero.fc > powerCap(helpType, hero.realm, strongestOf),
        }));
    const all = byPower([...flagged('sel'), ...flagged('bro'), ...flagged('use')], (hero) => this.isWanted(hero));
    return all.sort((a, b) => Number(a.isOver) - Number(b.isOver));
  }

  /** The player's heroes that are not lent yet. */
  lendable(): HeroData[] {
    const lent = this.gAslsByType(this.helpType, 'slf');
    const own = HeroCtrl.gInst().getHeroDataByRealm();
    return byPower(
      own.filter(({ id }) => !lent.some((hero) => hero.id === id)),
      (hero) => this.isWanted(hero),
    );
  }

  private isWanted({ realm }: { realm: number }): boolean {
    return ViewMgr.gInst().viewIsVisible('runningManUi') && DailyDungeonCtrl.gInst().floors.gOpArr.includes(realm);
  }

  private hold(lists: AssistLists): void {
    this.held.set(lists.type, lists);
    this.trial.updateRed();
    this.sendEvent('EVT4');
  }

  private move(
    { type, role_id }: RecvRecord<14022>,
    from: typeof EAssTy.sel | typeof EAssTy.bro,
    to: typeof EAssTy.sel | typeof EAssTy.bro,
  ): void {
    const lists = this.held.get(type);
    if (!lists) return;
    const moved = lists[from].filter(isOf(role_id));
    this.hold({
      ...lists,
      [from]: lists[from].filter((hero) => !moved.includes(hero)),
      [to]: [...lists[to], ...moved],
    });
  }
}
