/*
 * Fills two tables shared by the whole game: global parameters, keyed by the `GlobalParam` enum,
 * and the messages for error codes. Both are plain data, so the keys carry the meaning and must
 * match the codes and parameters used elsewhere.
 */
import { fill } from '#content/build/tables';
import { EFunOpenLevel } from '#framework/GlobalConst';
import { errorTexts, GlobalParam, globalParams } from '#framework/global/tables';

/**
 * The entries vary in form: most values are numbers, while the preview hero is a single
 * comma-separated string. The road level is taken from `EFunOpenLevel` and so follows any change
 * made there.
 */
export default [
  fill(globalParams, {
    [GlobalParam.roadLevel]: { value: EFunOpenLevel.singCamp },
    [GlobalParam.roadAssistPowerCap]: { value: 12000 },
    [GlobalParam.giftPreviewHero]: { value: '5,6,100,1,405020' },
    [GlobalParam.roadAssistCount]: { value: 3 },
    [GlobalParam.shovelComposeLevel]: { value: 70 },
    [GlobalParam.skinShopLevel]: { value: 30 },
    [GlobalParam.shareTreasureLevel]: { value: 70 },
    [GlobalParam.shareDestinyLevel]: { value: 90 },
    [GlobalParam.destinyLevel]: { value: 85 },
    [GlobalParam.destinyThreshold]: { value: 2000 },
    [GlobalParam.artifactMaxStar]: { value: 7 },
    [GlobalParam.artifactTransformLevel]: { value: 100 },
    [GlobalParam.artifactAssistLevel]: { value: 110 },
    [GlobalParam.siegeLevel]: { value: 80 },
    [GlobalParam.maxSilkBagSchemes]: { value: 20 },
  }),

  // Error codes up to 245 are general. Each feature has a block of ten thousand codes for its own errors, from 1000001
  // on.
  fill(errorTexts, {
    0: '未知错误',
    1: '操作成功',
    2: '参数错误',
    3: '等级不足',
    4: 'VIP等级不足',
    5: '功能暂未开放',
    6: '次数不足',
    7: '奖励已领取',
    8: '条件未达成',
    9: '活动未开启',
    10: '玩家不存在',
    11: '武将不存在',
    12: '物品不存在',
    13: '物品不足',
    14: '背包已满',
    15: '元宝不足',
    16: '铜钱不足',
    17: '服务器繁忙，请稍后再试',
    225: '操作太快',
    1000001: '您的账号在其他客户端登录了！如果不是您自己的操作请及时修改密码！',
  }),
];
