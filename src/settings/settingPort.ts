/** What the settings need to know from the game modes. The modes' modules provide it with `fillPort`. */
export const settingPort = {
  /** The name of the player's division in the league. */
  myDanStr: (): string => '无',
};
