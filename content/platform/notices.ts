/*
 * Builds the reply that carries the game's notices, one entry for each of four notice types. The
 * texts are put together when the module loads, and the platform settings job writes the result
 * out as JSON.
 */
import { EGgType } from '#platform/login/LoginConst';
import type { NoticeReply } from '#platform/web/replies';

const heading = (text: string) => `<font color=0x8c1f1a size=28><b>${text}</b></font>`;
/**
 * Leaves an empty line between paragraphs. Lines that belong together, such as the three numbered
 * tips, stay in one paragraph with single line breaks.
 */
const page = (...paragraphs: string[]) => paragraphs.join('\n\n');

export const notices: NoticeReply = {
  error: 'success',
  data: [
    {
      type: EGgType.t1,
      content: page(
        heading('锣鼓已响，好戏开场'),
        '亲爱的主公：',
        '一盏油灯，三尺素幕，演尽天下兴亡。《灯影三国》今日开台，魏、蜀、吴、群各路豪杰已在幕后候场，只等主公点将。',
        heading('初来乍到'),
        '一、招募武将，排好六人阵容。\n二、挑战关卡，一路打到洛阳。\n三、离线之时将士仍在征战，回来记得领取收益。',
      ),
    },
    {
      type: EGgType.t2,
      content: page(
        heading('「桃园结义」现已开启'),
        '东汉末年，黄巾四起。涿郡桃花正盛，恰是英雄相逢之时。',
        '诚邀各位主公入驻新服，结义同袍，共图大业。',
      ),
    },
    {
      type: EGgType.t3,
      content: page(
        heading('致各位主公'),
        '进度随账号保存，下次用同一账号登录即可接着游玩。',
        '请勿向他人透露账号，也不要轻信代充与中奖消息。',
        '戏虽好看，也请合理安排时间，注意休息。',
      ),
    },
    {
      type: EGgType.t5,
      content: page(
        heading('主公，欢迎回城'),
        '征战受阻时，不妨回城提升武将、更换装备，再调整一下前后排的站位。',
        '图标上亮起红点，便是有事等主公定夺。',
      ),
    },
  ],
};
