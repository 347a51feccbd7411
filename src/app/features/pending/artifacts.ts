/*
 * Opens the artifact views, supplies the confirm step and privilege check for the `godAnimal` gold
 * draw, and refreshes the artifact goods when the bag changes. The bag watches and model events
 * all lead to one callback.
 */
import type { Feature } from '#app/Feature';
import { pending } from '#framework';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { Material, watchBag } from '#items/bag/watchBag';
import { ItemGroup } from '#items/PropsConst';
import { EShowType } from '#shop/recruit/RecruitConst';

export default {
  places: {
    artifacts: () => pending.open('GACtrl.showUpUi'),
    artifactSearch: () => pending.open('GACtrl.showLtUi'),
  },
  goldDraws: {
    [EShowType.godAnimal]: {
      confirm: () => pending.open('GACtrl.send31402'),
      hasPrivilege: () => pending.value('GACtrl.scmd31401Data.active', false),
    },
  },
  wire() {
    // Shared by four subscriptions, so one bag change may run it more than once; updateGoods has
    // to tolerate repeats.
    const updateGoods = () => pending.tell('GACtrl.updateGoods');
    watchBag({ group: ItemGroup.artifactFragment }, updateGoods, 'entriesReplaced');
    watchBag({ group: ItemGroup.material, type: Material.artifact }, updateGoods, 'entriesReplaced');
    for (const event of ['BAGGODUD_EVT', 'BAGGODUDIT_EVT'] as const) BackpackCtrl.gInst().model.on(event, updateGoods);
  },
} satisfies Feature;
