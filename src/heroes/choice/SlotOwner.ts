import { HeroPart } from '../roster/HeroPart';
import { ChoicePage, type ChoiceSource, type ChoiceTarget, type WornChoiceRow } from './ChoiceConst';

/** The requests that put a bag item on, take one off, and take one from its wearer. */
interface SlotCommands {
  wear: 20030 | 20050 | 20055;
  takeOff: 20031 | 20051 | 20056;
  move: 20032 | 20052 | 20057;
}

/** A part whose slots are filled through the choice window. */
export abstract class SlotOwner extends HeroPart implements ChoiceSource {
  protected abstract readonly commands: SlotCommands;

  /** The candidates of the bag, in order. */
  protected abstract spareRows(target: ChoiceTarget): WornChoiceRow[];

  /** Asks what other heroes wear. The handler of the reply calls `choice.showWorn`. */
  protected abstract askForWorn(target: ChoiceTarget): void;

  /** A refusal leaves the choice window open. */
  override regNetLit(): void {
    const { wear, takeOff, move } = this.commands;
    this.onReply(takeOff, this.refused);
    for (const id of [wear, move]) {
      this.onAccepted(id, () => {
        // Something else may go on by itself while the player still chooses.
        if (this.heroes.choice.hasChosen) this.closeAsker('heroChoiceSilkUi');
      });
    }
  }

  choiceRows(page: number, target: ChoiceTarget): WornChoiceRow[] | undefined {
    if (page === ChoicePage.bag) return this.spareRows(target);
    this.askForWorn(target);
    return undefined;
  }

  choose({ wearer, silk_id }: WornChoiceRow, { hero, pos }: ChoiceTarget): void {
    const { wear, move } = this.commands;
    if (wearer)
      this.snMsg(move, { src_hero_id: wearer.hero_id, src_pos: wearer.pos, tar_hero_id: hero.id, tar_pos: pos });
    else this.snMsg(wear, { hero_id: hero.id, pos, item_id: silk_id });
  }

  takeOff({ hero_id, pos }: { hero_id: number; pos: number }): void {
    this.snMsg(this.commands.takeOff, { hero_id, pos });
  }
}
