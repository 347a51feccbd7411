/**
 * The stage that comes next once the boss has lost `percent` of its life, with the percentages at which the bar towards
 * it begins and ends. After the last stage, that bar begins at 0 and stays full.
 */
export function stageAt<Stage extends { hp_stage: number }>(stages: readonly Stage[], percent: number) {
  const index = stages.findIndex(({ hp_stage }) => hp_stage / 100 > percent);
  const stage = stages.at(index);
  return stage && { stage, from: (stages[index - 1]?.hp_stage ?? 0) / 100, to: stage.hp_stage / 100 };
}
