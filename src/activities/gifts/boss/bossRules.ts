/**
 * The stage that the fight is in once the boss has lost `percent` of its life, and the percentages at which that stage
 * begins and ends.
 */
export function stageAt<Stage extends { hp_stage: number }>(stages: readonly Stage[], percent: number) {
  const index = stages.findIndex(({ hp_stage }) => hp_stage / 100 > percent);
  const stage = stages.at(index);
  return stage && { stage, from: (stages[index - 1]?.hp_stage ?? 0) / 100, to: stage.hp_stage / 100 };
}
