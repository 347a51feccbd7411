import { fill } from '#content/build/tables';
import { channelServices, commonQuestions } from '#settings/tables';

const QUESTIONS = [
  ['有没有礼包码？', '在“福利兑换”中输入 DENGYING，可领取戏班的开场礼。'],
  ['离线时还有收益吗？', '有。征战的收益会自行累积，上线后在征战界面领取即可。'],
  ['打不过关卡怎么办？', '为武将升级、进阶、穿戴装备；让肉盾站在前排，并留意阵营光环。'],
  ['战斗可以加速吗？', 'VIP1级与5级各解锁一档倍速，所选的倍速会一直保留。'],
  ['称号和头像框从哪里来？', '提升等级、登上排行、参与玩法与活动都能获得；佩戴称号还可为全体武将增加属性。'],
  ['换了设备，进度还在吗？', '进度与设置都存在服务器上，用同一账号登录即可。'],
] as const;

export default [
  // For a channel that has an official account and contact details, add a row here.
  fill(channelServices, {}),
  fill(
    commonQuestions,
    Object.fromEntries(QUESTIONS.map(([question, answer], index) => [index + 1, { question, answer }])),
  ),
];
