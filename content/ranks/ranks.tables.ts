/*
 * Supplies the rules shown for a ranking, taking the number of places from CROSS_BOARD_SIZE so
 * that text and board agree.
 */
import { texts } from '#content/framework/texts';
import { CROSS_BOARD_SIZE } from '#ranks/RankConst';

export default [
  texts({
    10312: '基础规则',
    10313: `1.榜单人数：${CROSS_BOARD_SIZE}人\n2.上榜条件：拥有至少1件神器\n3.展示神器：展示玩家星级最高的神器`,
    10314: '排名规则',
    10315: '1.优先根据七星神器数量排名\n2.若数量相等，则依次比较更低星级的神器数量\n3.若全部相等，根据进榜先后顺序排名',
    10316: '称号发放',
    10317: '1.发放时间：每天0点，发给前十名\n2.发放方式：直接激活',
  }),
];
