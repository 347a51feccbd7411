/*
 * Builds the windows for the luck beast's rankings and their rewards. The two boards share a base
 * that adds the prizes for first place, get their title and ranking type when they are built, and
 * fill their lines when the event with the list arrives. The reward window waits for no event,
 * since it takes its bands straight from the controller.
 */
import { assign } from '#engine/assign';
import { RoleCtrl, ViewUiBase } from '#framework';
import { RewardRow } from '#items/widgets/RewardRow';
import { rewardsOfRank } from '#kit/rank/bands';
import type { RankLine } from '#kit/rank/RankEntry';
import { RankBoardView } from '#kit/rank/RankList';
import { RankRwItem } from '#kit/rank/RankRwItem';
import type { RecvRecord } from '#net/protocol';
import { defineSkin, dialog, scrollList } from '#ui';
import { playerLines } from '../../playerLines';
import { rkType } from '../PropitiousActivityConst';
import { PropitiousActivityCtrl } from '../PropitiousActivityCtrl';

/**
 * A window with one of the luck beast's rankings. If it is a ranking across servers, the winner's panel shows the
 * reward for first place.
 */
class BeastBoard extends RankBoardView {
  protected readonly ctrl = PropitiousActivityCtrl.gInst();

  constructor(title: string, rankType: number) {
    super(title);
    if (rankType === rkType.type1) return;
    const prizes = assign(new RewardRow(), { name: 'prizes', slotScale: 0.5, gap: 2, left: 14, bottom: 14 });
    // The prizes depend only on the bands, so they are set once here and not with each list. Rank
    // 1 picks the band for first place.
    this.board.first.addChild(prizes).show(rewardsOfRank(this.ctrl.bandsOf(rankType), 1));
  }
}

export class RankPropitiousViewUi extends BeastBoard {
  constructor() {
    // Read from the controller's instance, because this.ctrl can't be used before super has run.
    // The ranking type must already be set when the window is built.
    const { rankType } = PropitiousActivityCtrl.gInst();
    const isLocal = rankType === rkType.type1;
    super(isLocal ? '个人排行' : '跨服个人排行', rankType);
    this.aDEvtLit(this.ctrl, 'e76', (ranks) =>
      this.board.show(playerLines(ranks, '积分', isLocal ? undefined : 'suffix')),
    );
  }
}

const guildLine = (guild: RecvRecord<19177>['guild_list'][number]): RankLine => ({
  rank: guild.rank,
  player: { role_id: guild.role_id, name: `团长:${guild.leader_name}`, looks: guild.leader_looks },
  heading: `【S${guild.zone_id}】${guild.guild_name}`,
  hidesTitle: true,
  note: `${guild.guild_lev}级  成员:${guild.member_num}/${guild.all_member_num}`,
  caption: '总积分',
  value: String(guild.guild_score.dataNum),
});

/** The luck beast's ranking of guilds. */
export class KfGdRkUi extends BeastBoard {
  constructor() {
    super('跨服军团排行', rkType.type2);
    this.aDEvtLit(this.ctrl, 'e77', ({ guild_list, my_guild_rank: rank, my_guild_score }) => {
      const heading = RoleCtrl.gInst().getRoleInfo()?.guild_name;
      // This line has no player, so the guild's name heads it. Its rank and score come beside the
      // list, not from an entry in it.
      const own = { rank, heading, caption: '总积分', value: String(my_guild_score.dataNum) };
      this.board.show({ lines: guild_list.map(guildLine), own });
    });
  }
}

const bandsSkin = defineSkin(
  'propitiousActivity/RankAwardSkin',
  dialog(
    { title: '排行奖励', height: 800 },
    scrollList('bands', RankRwItem, { width: '100%', height: '100%', gap: 4 }),
  ),
);

/** Lists the rewards for all ranks, in the ranking that the player opened last. */
export class PropitiousActivityRankAwardUi extends ViewUiBase.of(bandsSkin) {
  constructor() {
    super();
    const ctrl = PropitiousActivityCtrl.gInst();
    this.popup({ tween: this.parts.window, close: this.parts.closeBtn });
    // Filled once, so the ranking type has to be chosen before the window is built.
    this.parts.bands.items = ctrl.bandsOf(ctrl.rankType);
  }
}
