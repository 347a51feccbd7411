/*
 * Fills the inherited growth result view when the fusion controller reports a conversion,
 * comparing the hero before and after.
 */
import { GrowthResultView } from '../../growth/views/GrowthResultView';
import { HeroFuseCtrl } from '../HeroFuseCtrl';

/** The popup that shows the result of a hero's conversion. */
export class HTranTip extends GrowthResultView {
  constructor() {
    super();
    // Taps on the mask are ignored until the view is closable.
    this.setMaskClickFunc(() => {
      if (this.isClosable) this.onHide();
    });
    this.aDEvtLit(HeroFuseCtrl.gInst(), 'EVT13', ({ curHeroData, lastHeroData }) => {
      this.present({ title: '转化成功', rows: [], talentTitle: '一脉相承', talents: '等级、阶数、星级与觉醒均已继承' });
      this.compare(curHeroData, lastHeroData);
    });
  }
}
