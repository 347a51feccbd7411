import { AlertCtrl, activityStatus } from '#framework';
import { SpecialItem } from '#items/PropsConst';
import { PropsCtrl } from '#items/PropsCtrl';
import type { RecvRecord } from '#net/protocol';
import { GiftPart } from '../GiftPart';
import { arrowRows } from '../tables';

type Board = RecvRecord<19085>;

/** How many arrows the next shot costs. */
export const nextCost = ({ unique_id, total }: Board): number => arrowRows.row(unique_id)?.loss[total] ?? 0;

const arrowsShort = (board: Board) => nextCost(board) - PropsCtrl.gInst().getOwned(SpecialItem.BASE_ID_ARROW);

/** A board with nine prizes. Each shot of the archer wins one of them. */
export class ArrowBoard extends GiftPart {
  board: Board | undefined;

  override regNetLit(): void {
    this.onReply(19085, (board) => {
      this.board = board;
      if (this.updateRed()) this.sendEvent('SCMD_19085', board);
    });
    this.onDone(19086, (shot) => {
      const prize = this.board?.turntable_items.find(({ index }) => index === shot.index);
      if (!this.board || !prize) return;
      this.board.total = shot.total;
      prize.status = 1;
      this.updateRed();
      this.sendEvent('SCMD_19086', shot);
    });
    this.onDone(19087, () => this.snMsg(19086));
  }

  override clearCtrlState(): void {
    this.board = undefined;
  }

  /** Asks for the arrow board. */
  send19085(activity_id: number): void {
    this.snMsg(19085, { activity_id });
  }

  /** Has the archer shoot. If the player has too few arrows, offers to sell the missing ones first. */
  shoot(): void {
    const { board } = this;
    if (!board || this.isUnderWay(19086, 19087)) return;
    const buy_num = arrowsShort(board);
    const gold = buy_num * (arrowRows.row(board.unique_id)?.price ?? 0);
    if (board.total >= board.max) this.showTips('射箭次数已满');
    else if (buy_num <= 0) this.snMsg(19086);
    else {
      const str = `是否花费${gold}元宝购买${buy_num}个雕翎箭?`;
      AlertCtrl.gInst().showAlert({ str, backFun: () => this.snMsg(19087, { buy_num }) });
    }
  }

  /**
   * Updates the red dot of the board's page, and removes the page once all prizes are won. Returns whether the activity
   * is open.
   */
  updateRed(): boolean {
    const { board } = this;
    if (board?.status !== activityStatus.open || !this.calendar.exists(board.activity_id)) return false;
    this.calendar.markPage(board, arrowsShort(board) <= 0, board.total < board.max);
    return true;
  }
}
