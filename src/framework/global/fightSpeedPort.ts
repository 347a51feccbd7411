/** What the fight speed needs of the settings and of the fight layer. */
export const fightSpeedPort = {
  /** The player setting "rfScale"; absent until the settings have arrived. */
  savedStep: (): number | undefined => undefined,
  saveStep: (_step: number): void => {},
  setMaxFightSpeed(_steps: number): void {},
};
