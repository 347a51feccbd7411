import { RedCtrl, RoleCtrl } from '#framework';
import { BagRed } from '#items/bag/BackpackConst';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { ItemGroup } from '#items/PropsConst';
import type { RecvRecord } from '#net/protocol';
import { HeroConst } from '../roster/HeroConst';
import { HeroPart } from '../roster/HeroPart';
import { BookStatus, type HorseBookRow, horseBook } from './tables';

export interface HorseBookEntry extends HorseBookRow {
  /** Whether the pair can be activated, or already is: one of `BookStatus`. */
  status: number;
  /** Whether the first horse has been collected. */
  isJh1: boolean;
  /** Whether the second horse has been collected. */
  isJh2: boolean;
}

declare module '../roster/HeroEvents' {
  interface HeroEvents {
    /** The entries of the horse handbook have arrived. */
    EVT40: [entries: HorseBookEntry[]];
  }
}

/** The key of the red dot that is lit while a pair can be activated. */
const READY_RED = 'EVT43';

function rank({ status }: HorseBookEntry): number {
  if (status === BookStatus.ready) return 0;
  return status === BookStatus.unready ? 1 : 2;
}

/** The horse handbook. Once both horses of a pair have been collected, the pair can strengthen every hero. */
export class HorseHandbook extends HeroPart {
  /** The base ids of the horses that the player has yet to collect. */
  private readonly missing = new Set<number>();

  override regNetLit(): void {
    this.onReply(20063, this.keepPairs);
    this.onAccepted(20064, this.sd20063);
  }

  override reqDataBeforeEnter(): void {
    RoleCtrl.gInst().whenLevel(HeroConst.HRS_SGC, () => this.snMsg(20063));
  }

  override clearCtrlState(): void {
    this.missing.clear();
    this.sHrsBookRed(false);
  }

  opHrsBooKUi(): void {
    this.showView('hrsBookUi');
  }

  /** Asks for the handbook's entries. */
  sd20063(): void {
    if (this.roleLevel >= HeroConst.HRS_SGC) this.snMsg(20063);
  }

  /**
   * Asks for the handbook's entries if the bag holds a horse that the player had yet to collect, since it may complete
   * a pair. Call it when horses have come into the bag.
   */
  horsesChanged(): void {
    if (
      BackpackCtrl.gInst()
        .gBItemByGrp(ItemGroup.horse)
        .some(({ base_id }) => this.missing.has(base_id))
    ) {
      this.sd20063();
    }
  }

  /** Activates a pair. */
  sd20064(id: number): void {
    this.snMsg(20064, { id });
  }

  private sHrsBookRed(isReady: boolean): void {
    RedCtrl.gInst().setRedDotState(READY_RED, BagRed.horseHandbook, isReady);
    RedCtrl.gInst().setRedDotState(BagRed.horseHandbook, BagRed.main);
    BackpackCtrl.gInst().upBagRed();
  }

  private keepPairs({ horse_book_list }: RecvRecord<20063>): void {
    const entries = horse_book_list.flatMap(({ handbood_id, status, horse_id, horse_id2 }) => {
      const row = horseBook.row(handbood_id);
      return row ? { ...row, status, isJh1: horse_id === row.horse_id1, isJh2: horse_id2 === row.horse_id2 } : [];
    });
    this.missing.clear();
    for (const { horse_id1, horse_id2, isJh1, isJh2 } of entries) {
      if (!isJh1) this.missing.add(horse_id1);
      if (!isJh2) this.missing.add(horse_id2);
    }
    this.sHrsBookRed(entries.some(({ status }) => status === BookStatus.ready));
    this.sendEvent(
      'EVT40',
      entries.sort((a, b) => rank(a) - rank(b) || a.handbook_id - b.handbook_id),
    );
  }
}
