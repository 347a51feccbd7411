import { embattleType, TeamTypes } from '#formation/EmbattleConst';
import { EmbattleCtrl } from '#formation/EmbattleCtrl';
import { ComEmbattleCtrl } from '#formation/teams/ComEmbattleCtrl';

export const openFormation = (mode: keyof typeof embattleType) => EmbattleCtrl.gInst().openEmbattle(embattleType[mode]);

export function openTeams(family: keyof typeof TeamTypes, showAll = true, count = 0): void {
  ComEmbattleCtrl.gInst().openComEmbattleUi(TeamTypes[family], showAll, 0, count);
}

/** Delivers the empty reply of a mode that loads its own teams. */
export const deliverNoTeams = () => ComEmbattleCtrl.gInst().embattleBackList([]);
