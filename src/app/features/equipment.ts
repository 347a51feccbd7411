/*
 * Registers the windows and tips for equipment, divine weapons and treasures. There is no
 * controller, hook or wiring here: the feature consists of its views.
 */
import { EquipTips } from '#heroes/equipment/views/EquipTips';
import { HEqUi } from '#heroes/equipment/views/HEqUi';
import { HDsLvUpUi } from '#heroes/treasure/views/HDsLvUpUi';
import { HeroSealDsUi } from '#heroes/treasure/views/HeroSealDsUi';
import { HMGJHUi } from '#heroes/treasure/views/HMGJHUi';
import { HSCUi } from '#heroes/treasure/views/HSCUi';
import { SealTips } from '#heroes/treasure/views/SealTips';
import { SBCAUi } from '#heroes/weapon/views/SBCAUi';
import { SBRUi } from '#heroes/weapon/views/SBRUi';
import { SBSTUi } from '#heroes/weapon/views/SBSTUi';
import { ShenBingTips } from '#heroes/weapon/views/ShenBingTips';
import type { Feature } from '../Feature';

/**
 * The keys are the ids by which other code opens a view, and they often differ from the class
 * names. `heroSealDsLevUpUi`, for example, opens `HDsLvUpUi`, so renaming a class is harmless but
 * renaming a key isn't.
 */
const views = {
  equipTips: EquipTips,
  heroChoiceEquipUi: HEqUi,
  shenBingTips: ShenBingTips,
  shenBingStrengthenUi: SBSTUi,
  shenBingCostAlertUi: SBCAUi,
  shenBingResolveUi: SBRUi,
  sealTips: SealTips,
  heroSealCultivateUi: HSCUi,
  heroSealDsUi: HeroSealDsUi,
  heroSealDsLevUpUi: HDsLvUpUi,
  hMgJhUi: HMGJHUi,
};

declare module '#framework/view/viewRegistry' {
  interface ViewClasses extends Rows<typeof views> {}
}

export default { views } satisfies Feature;
