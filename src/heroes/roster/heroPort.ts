/** Where a hero can be shared: with the server, the guild or all servers. */
export type Audience = 'world' | 'guild' | 'allServers';

/**
 * What the heroes need from features that they must not import. The modules of those features provide it with
 * `fillPort`.
 */
export const heroPort = {
  guildSkillLevel: (_career: number): number => 0,
  /** Opens the details of the hero with this `base_id`, at a star. */
  openTips: (_kind: { base_id: number; star: number }): void => {},
  share: (_heroId: number, _audience: Audience): void => {},
};
