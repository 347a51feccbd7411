/*
 * Runs the training dialog for levels and stars. A tab change or `EVT64` calls `upHrsLs` on the
 * training controller, and `EVT33` hands `draw` the rows and the selected horse. `draw` sets what
 * both tabs share and leaves the rest to `drawLevel` or `drawStar`. The selected tab is the view's
 * own state and goes to `train` with each upgrade; `EVT31` and `EVT32` merely play effects.
 */
import { ViewUiBase } from '#framework';
import { STYLE_COLOR_LIST } from '#items/PropsConst';
import { writeName } from '#items/widgets/writeName';
import { playEffect } from '#render/playEffect';
import { GearEffect } from '../../equipment/GearEffect';
import { attrSteps } from '../../equipment/pieces';
import { HSCAIt, LEVEL_KEY } from '../../equipment/widgets/HSCAIt';
import { ETrnOp } from '../../roster/HeroConst';
import { HeroCtrl } from '../../roster/HeroCtrl';
import type { WornItem } from '../../roster/HeroData';
import type { WornRow } from '../../treasure/HeroTreasure';
import { HeroEffect } from '../../widgets/HeroEffect';
import { gHrsTlCfg, type Horse, horseOf, levelAttrs, levelStep, maxLevelOf, starStep } from '../growth';
import { skin } from './HrsTrn.skin';
import { showStarLines, starFigures } from './starLines';

/**
 * The delay between neighbouring star rows. The star row and the four figure rows start at 0, 150,
 * 300, 450 and 600 ms.
 */
const RIPPLE_MS = 150;

const rankText = ({ star, stage }: Horse) => `${star}星${stage}阶`;

/** Raises the levels and stars of ridden horses. */
export class HrsTrn extends ViewUiBase.of(skin) {
  private readonly training = HeroCtrl.gInst().horseTraining;
  /**
   * Set by the first `draw`, so the list jumps to the selected horse once and later redraws leave
   * the player's scroll position alone.
   */
  private isScrolled = false;

  constructor() {
    super();
    const { training } = this;
    const { window, closeBtn, horseList, tabBar, upBtn, skillBtn, attrList, starLine, line, effectGroup } = this.parts;
    this.popup({ tween: window, close: closeBtn });
    // Selected before the `change` listener is added, so a change raised by this line doesn't
    // reach `upHrsLs`.
    tabBar.selectedIndex = ETrnOp.op0;
    tabBar.on('change', () => training.upHrsLs(), this);
    horseList.on('itemTap', (row) => training.selHrsItem(row), this);
    this.tap(upBtn, () => training.train(tabBar.selectedIndex));
    this.tap(skillBtn, () => training.opHrsSk());
    this.aDEvtLit(training, 'EVT33', this.draw);
    this.aDEvtLit(training, 'EVT64', () => training.upHrsLs());
    this.aDEvtLit(training, 'EVT31', () => {
      HSCAIt.ripple(attrList);
      playEffect(effectGroup, HeroEffect.materialIn);
    });
    this.aDEvtLit(training, 'EVT32', () => {
      for (const [index, each] of [starLine, ...line].entries()) {
        this.after(index * RIPPLE_MS, () =>
          playEffect(each, GearEffect.rowSweep, { x: each.width / 2, y: each.height / 2 }),
        );
      }
    });
  }

  private draw(rows: WornRow[], piece: WornItem): void {
    const { parts, training } = this;
    const horse = horseOf(piece);
    const isLevel = parts.tabBar.selectedIndex === ETrnOp.op0;
    // Both functions give the next step with its costs, or undefined if there is none. Undefined
    // hides the costs and shows the mark for the maximum further down.
    const step = (isLevel ? levelStep : starStep)(horse);
    // In the order of the tabs. Both are worked out on each draw, because the tab that isn't
    // selected shows its dot too; the button's dot follows the selected one.
    const reds = [training.gHrsLvRed(piece), training.chkHrsStar(piece)];
    parts.horseList.items = rows;
    if (!this.isScrolled) parts.horseList.scrollToIndex(rows.findIndex(({ select }) => select));
    this.isScrolled = true;
    parts.figure.show(horse.base_id);
    writeName(parts.nameLabel, horse.base_id, STYLE_COLOR_LIST);
    for (const [index, isRed] of reds.entries()) parts.tabBar.setRedDot(index, isRed);
    parts.red.visible = reds[parts.tabBar.selectedIndex] ?? false;
    parts.attrList.visible = isLevel;
    parts.starGroup.visible = parts.skillBtn.visible = !isLevel;
    parts.costGroup.visible = step !== undefined;
    parts.maxMark.visible = !step;
    parts.costTitle.text = isLevel ? '升级消耗' : '升星消耗';
    parts.costs.show(step?.costs ?? []);
    if (isLevel) this.drawLevel(horse, step?.next);
    else this.drawStar(horse, step?.next);
  }

  private drawLevel(horse: Horse, next: Horse | undefined): void {
    // The level is put in front of the attributes as a row of its own, told apart by `LEVEL_KEY`.
    // At the maximum, `next` is undefined and the rows get no next value.
    const level = { key: LEVEL_KEY, title: '等级', cap: maxLevelOf(horse), curValue: horse.lev, nextValue: next?.lev };
    this.parts.attrList.items = [level, ...attrSteps(levelAttrs(horse), next && levelAttrs(next))];
    this.parts.upBtn.label = '升 级';
  }

  private drawStar(horse: Horse, next: Horse | undefined): void {
    const { starLine, line, skillLabel, upBtn } = this.parts;
    // Previews the skill of the next star even if the next step only raises the stage: at star 2
    // it is the skill of star 3. Without a next step or a row, the label is emptied.
    const skill = next && gHrsTlCfg(horse.base_id, horse.star + 1);
    starLine.show('星级', rankText(horse), next ? rankText(next) : '已达上限');
    showStarLines(line, starFigures(horse), next && starFigures(next));
    skillLabel.text = skill ? `提升预览：【${skill.star}星激活】${skill.skill_desc}` : '';
    // A step from star 2 stage 3 to star 2 stage 4 keeps the star, so the button names the stage;
    // a step to star 3 names the star. Without a next step the words don't matter, as `draw` has
    // hidden the button's group.
    upBtn.label = next?.star === horse.star ? '升 阶' : '升 星';
  }
}
