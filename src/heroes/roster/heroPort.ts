/** What a hero's record asks of the guild, whose module fills it with `fillPort`. */
export const heroPort = {
  guildSkillLevel: (_career: number): number => 0,
};
