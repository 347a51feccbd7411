import { PropsCtrl } from '#items/PropsCtrl';
import type { RecvRecord } from '#net/protocol';
import type { Piece } from '../equipment/pieces';
import { ETrnOp } from '../roster/HeroConst';
import type { WornItem } from '../roster/HeroData';
import { HeroPart } from '../roster/HeroPart';
import { HERO_CLOTH } from '../roster/sheets';
import type { WornRow } from '../treasure/HeroTreasure';
import { type Horse, horseOf, levelStep, type Step, skillsOf, starStep } from './growth';

declare module '../roster/HeroEvents' {
  interface HeroEvents {
    /** The training view should list these ridden horses and show the selected one. */
    EVT33: [rows: WornRow[], horse: WornItem];
    /** A horse has gained a level. */
    EVT31: [];
    /** A horse has gained a stage or a star. */
    EVT32: [];
    /** The result view should show a horse that has reached a new star. */
    EVT34: [horse: Horse];
  }
}

const isAffordable = (step: Step | undefined) => step !== undefined && !PropsCtrl.gInst().findLacking(step.costs);

/** Raises the levels and stars of ridden horses. */
export class HorseTraining extends HeroPart {
  /** The horse selected in the training view, as it was last drawn. */
  private hrsDt: WornItem | undefined;
  /** The horse in the last request, as it was then. The player may select another horse before the reply arrives. */
  private trained: WornItem | undefined;

  override regNetLit(): void {
    this.onAccepted(20059, this.levelRaised);
    this.onAccepted(20060, this.starred);
  }

  override clearCtrlState(): void {
    this.hrsDt = this.trained = undefined;
  }

  /** Whether the player can pay for the horse's next level. */
  gHrsLvRed(horse: Piece): boolean {
    return isAffordable(levelStep(horseOf(horse)));
  }

  /** Whether the player can pay for the horse's next stage or star. */
  chkHrsStar(horse: Piece): boolean {
    return isAffordable(starStep(horseOf(horse)));
  }

  gHrsTrnRed(horse: Piece): boolean {
    return this.gHrsLvRed(horse) || this.chkHrsStar(horse);
  }

  opHrsTrn(horse: WornItem): void {
    this.hrsDt = horse;
    this.showView('hrsTrn', [HERO_CLOTH]);
  }

  selHrsItem({ seal }: WornRow): void {
    this.hrsDt = seal;
    this.upHrsLs();
  }

  /** Updates the selected horse from the roster, and redraws the training view. */
  upHrsLs(): void {
    const rows = this.heroes.getHeroDataByRealm().flatMap(({ name, horse_list }) =>
      horse_list.map((seal) => ({
        hName: name,
        seal,
        select: seal.id === this.hrsDt?.id,
        red: this.gHrsTrnRed(seal),
      })),
    );
    this.hrsDt = rows.find(({ select }) => select)?.seal;
    if (this.hrsDt) this.sendEvent('EVT33', rows, this.hrsDt);
  }

  /** Raises the selected horse by a level, or by a stage or star. `op` is an `ETrnOp`. */
  train(op: number): void {
    const { hrsDt } = this;
    if (!hrsDt) return;
    const { hero_id, pos } = hrsDt;
    if (this.snMsg(op === ETrnOp.op0 ? 20059 : 20060, { hero_id, pos })) this.trained = hrsDt;
  }

  /** Lists the selected horse's skill at every star. */
  opHrsSk(): void {
    const stars = skillsOf(this.hrsDt?.base_id ?? 0);
    this.showView('gASkUi')?.show(
      stars.map(({ star, skill_desc }) => ({ sysT: 2, name: `战马${star}星激活`, desc: skill_desc })),
    );
  }

  private levelRaised(): void {
    this.upHrsLs();
    this.sendEvent('EVT31');
  }

  private starred(reply: RecvRecord<20060>): void {
    this.upHrsLs();
    this.sendEvent('EVT32');
    const { trained } = this;
    const now = this.heroes.getHeroDataByHeroId(reply.hero_id)?.horse_list.find(({ id }) => id === trained?.id);
    if (!trained || !now || horseOf(now).star === horseOf(trained).star || !this.isAwaited) return;
    this.showView('hrsStarSuc');
    this.sendEvent('EVT34', horseOf(now));
  }
}
