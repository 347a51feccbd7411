/** What the fight speed needs from the settings and from the fight. */
export const fightSpeedPort = {
  /** The saved player setting "rfScale". Undefined until the settings have arrived. */
  savedStep: (): number | undefined => undefined,
  saveStep: (_step: number): void => {},
  setMaxFightSpeed(_steps: number): void {},
};
