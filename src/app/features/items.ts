import { RoleCtrl } from '#framework';
import { fillPort, itemsPort } from '#framework/ports';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { ChangePowerCtrl } from '#items/power/ChangePowerCtrl';
import { ChangePowerUi } from '#items/power/ChangePowerUi';
import { BagGAwTips } from '#items/rewards/BagGAwTips';
import { BagItemDropOutNode } from '#items/rewards/BagItemDropOutNode';
import { TipsCtrl } from '#items/tips/TipsCtrl';
import { BagDbTipsUi } from '#items/tips/views/BagDbTipsUi';
import { BagNorTips } from '#items/tips/views/BagNorTips';
import { SkillTips } from '#items/tips/views/SkillTips';
import { StringTips } from '#items/tips/views/StringTips';
import { TalentTips } from '#items/tips/views/TalentTips';
import { WorldLevelTips } from '#items/tips/views/WorldLevelTips';
import { ItemSlot } from '#items/widgets/ItemSlot';
import type { Feature } from '../Feature';

const views = {
  backpackGetAwardTipsUi: BagGAwTips,
  backpackNormalItemTips: BagNorTips,
  backpackDebrisTipsUi: BagDbTipsUi,
  skillTips: SkillTips,
  talentTips: TalentTips,
  stringTips: StringTips,
  worldLevelTips: WorldLevelTips,
  changePowerUi: ChangePowerUi,
};

declare module '#framework/view/viewRegistry' {
  interface ViewClasses extends Rows<typeof views> {}
}

export default {
  controllers: { BackpackCtrl, ChangePowerCtrl },
  views,
  wire() {
    fillPort(itemsPort, {
      dropOutNode: (tip) => new BagItemDropOutNode(tip),
      previewSlot({ itemId, count }) {
        const slot = new ItemSlot();
        slot.showKind(itemId, count);
        return slot;
      },
    });
    RoleCtrl.gInst().model.on('worldState', (state) => TipsCtrl.gInst().sendEvent('EVT10', state));
  },
} satisfies Feature;
