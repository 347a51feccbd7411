import { ERecruitType } from '#shop/recruit/RecruitConst';
import { RecruitCtrl } from '#shop/recruit/RecruitCtrl';

/** A draw made as the connection goes, when no tap would get past the reconnect screen. */
export const drawUnheard = () => RecruitCtrl.gInst().freeRecruit(ERecruitType.war);
