/*
 * Builds the texts about the player's remaining matches and own division from the league state.
 */
import { lightGreen } from '#framework/util/StringUtil';
import type { TriesPlate } from '#kit/tries/TriesPlate';
import { constantOf } from '../KfLolConst';
import { KfLolCtrl } from '../KfLolCtrl';
import type { LeagueState } from '../leagueRules';

export function showCounters(plate: TriesPlate, { sys_type, left_count, left_buy_count }: LeagueState): void {
  plate.show(
    `匹配次数:  ${left_count}/${constantOf(sys_type, 'dailyMatches')}`,
    `剩余购买次数:  ${lightGreen(left_buy_count)}`,
  );
}

/**
 * Before the 14301 reply the level counts as 0; if no division matches, the text ends in 无.
 */
export function ownDivisionText(): string {
  const ctrl = KfLolCtrl.gInst();
  return `当前你的段位为：${ctrl.gDanInfo(ctrl.scmd14301?.level ?? 0)?.name ?? '无'}`;
}
