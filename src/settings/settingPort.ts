/** What the settings ask of the modes, whose modules fill this port with `fillPort`. */
export const settingPort = {
  /** The name of the player's division in the league. */
  myDanStr: (): string => '无',
};
