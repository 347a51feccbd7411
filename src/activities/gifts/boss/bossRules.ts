/** The stage that `percent` of the boss's life lies in, with the percentages at which its bar begins and ends. */
export function stageAt<Stage extends { hp_stage: number }>(stages: readonly Stage[], percent: number) {
  const index = stages.findIndex(({ hp_stage }) => hp_stage / 100 > percent);
  const stage = stages.at(index);
  return stage && { stage, from: (stages[index - 1]?.hp_stage ?? 0) / 100, to: stage.hp_stage / 100 };
}
