/**
 * The reward stage that the player is working towards, once the boss has lost `percent` of its life. `from` and `to`
 * are the percentages at which the progress bar is empty and full. After the last stage the bar stays full.
 */
export function stageAt<Stage extends { hp_stage: number }>(stages: readonly Stage[], percent: number) {
  const index = stages.findIndex(({ hp_stage }) => hp_stage / 100 > percent);
  const stage = stages.at(index);
  return stage && { stage, from: (stages[index - 1]?.hp_stage ?? 0) / 100, to: stage.hp_stage / 100 };
}
