import { pending } from '../pending';

/** What the fight speed needs of the settings and of the fight layer. */
export const fightSpeedPort = {
  /** The player setting "rfScale"; absent until the settings have arrived. */
  savedStep: (): number | undefined => pending.value('SettingCtrl.getSysSetValue', undefined),
  saveStep: (_step: number): void => pending.tell('SettingCtrl.setSysSetValue'),
  setMaxFightSpeed(_steps: number): void {},
};
