import { HeroPart } from '../roster/HeroPart';
import { ChoicePage, type ChoiceSource, type ChoiceTarget, type WornChoiceRow } from './ChoiceConst';

/** The commands that put on an item from the bag, take off an item, and take over an item from another hero. */
interface SlotCommands {
  wear: 20030 | 20050 | 20055;
  takeOff: 20031 | 20051 | 20056;
  move: 20032 | 20052 | 20057;
}

/** The base of controller parts whose slots are filled through the choice window. */
export abstract class SlotOwner extends HeroPart implements ChoiceSource {
  protected abstract readonly commands: SlotCommands;

  /** The items in the bag that could fill the slot, in the order in which they are listed. */
  protected abstract spareRows(target: ChoiceTarget): WornChoiceRow[];

  /** Asks the server what other heroes wear. The reply's handler then calls `choice.showWorn`. */
  protected abstract askForWorn(target: ChoiceTarget): void;

  /** When the server has accepted an item, the choice window closes. After a refusal it stays open. */
  override regNetLit(): void {
    const { wear, takeOff, move } = this.commands;
    this.onReply(takeOff, this.refused);
    for (const id of [wear, move]) {
      this.onAccepted(id, () => {
        // The one-tap button on the hero's page sends the same commands. The replies to that button must not close the
        // choice window before the player has chosen an item there.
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
