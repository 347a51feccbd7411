/*
 * Turns the upgrade result that arrives with an event into the texts and the animation of the
 * result view, with one variant for stages and one for stars.
 */
import { attrResultUiType, HeroConst } from '../../roster/HeroConst';
import { HeroCtrl } from '../../roster/HeroCtrl';
import { GrowthResultView } from './GrowthResultView';

/** The result of a stage-up or a star-up. */
export class HAttRsUi extends GrowthResultView {
  constructor() {
    super();
    this.aDEvtLit(HeroCtrl.gInst(), 'EVT50', ({ uitype, lastHeroData, curHeroData, list, tianfuLabel }) => {
      const isStage = uitype === attrResultUiType.tupo;
      this.present({
        title: isStage ? '突破成功' : '升星成功',
        rows: list,
        talentTitle: '激活天赋',
        talents: tianfuLabel,
      });
      if (isStage) this.showStage(curHeroData);
      else this.compare(lastHeroData, curHeroData);
      // Shown only when a star-up reaches exactly this star, so later star-ups don't repeat it.
      this.parts.notice.visible = !isStage && curHeroData.star === HeroConst.HSLIKNS_SGC;
    });
  }
}
