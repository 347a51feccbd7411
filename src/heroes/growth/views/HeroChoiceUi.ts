import { pending, ViewUiBase } from '#framework';
import { RecruitCtrl } from '#shop/recruit/RecruitCtrl';
import { button, defineSkin, dialog, emptyNote, label, row, spacer, text } from '#ui';
import { HeroCtrl } from '../../roster/HeroCtrl';
import { heroGrid } from '../../widgets/heroGrid';
import type { MaterialNode } from '../materials';
import { HCItemRen } from './HCItemRen';

const skin = defineSkin(
  'hero/HeroChoiceUiSkin',
  dialog(
    { title: '选择材料', width: 708, height: 900, padding: [80, 34, 44], gap: 8 },
    heroGrid('list', HCItemRen),
    row(
      { width: 620, gap: 8 },
      label('countLabel', { style: 'strong' }),
      spacer(),
      text('获取途径', { style: 'note' }),
      button('recruitBtn', '招募', { size: 'small' }),
      button('officeBtn', '将军府', { size: 'small' }),
    ),
    row(
      { gap: 10 },
      button('clearBtn', '清空'),
      button('autoBtn', '自动选择'),
      button('okBtn', '确定', { tone: 'primary' }),
    ),
    emptyNote('empty', '没有符合条件的武将', { centerY: -70 }),
  ),
);

/** Chooses the material for one list of a star-up or a wake. */
export class HeroChoiceUi extends ViewUiBase.of(skin) {
  private readonly materials = HeroCtrl.gInst().materials;
  private need = 0;

  constructor() {
    super();
    const { closeBtn, recruitBtn, officeBtn, list, empty } = this.parts;
    this.popup({ close: closeBtn });
    this.tap(recruitBtn, () => this.closeAfter(() => RecruitCtrl.gInst().showRecruitView()));
    this.tap(officeBtn, () => this.closeAfter(() => pending.open('GnrlCtrl.openMainUi')));
    this.aDEvtLit(HeroCtrl.gInst(), 'EVT72', this.showCount);
    this.aDEvtLit(HeroCtrl.gInst(), 'EVT28', (candidates, node) => {
      list.items = candidates;
      empty.visible = candidates.length === 0;
      this.chooseFor(node);
    });
  }

  private chooseFor(node: MaterialNode): void {
    const { materials, parts } = this;
    this.need = node.num;
    this.tap(parts.autoBtn, () => materials.autoChoice(node));
    this.tap(parts.okBtn, () => this.closeAfter(() => materials.saveStarUpDataByType(node.listIndex)));
    this.tap(parts.clearBtn, () => this.closeAfter(() => materials.clearSaveStarUpChoiceData(node.listIndex)));
    this.showCount();
  }

  private closeAfter(act: () => void): void {
    act();
    this.onHide();
  }

  private showCount(): void {
    this.parts.countLabel.text = `已选择：${this.materials.working.length}/${this.need}`;
  }
}
