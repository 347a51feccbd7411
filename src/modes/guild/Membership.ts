import { AlertCtrl, format, gLang, ViewMgr } from '#framework';
import { nameMarkup } from '#kit/player/looks';
import type { int64, RecvRecord } from '#net/protocol';
import { GuildMail, GuildRed, MemberChange, NAME_LENGTH, Positions } from './GuildConst';
import type { GuildCtrl } from './GuildCtrl';
import type { GuildApplicant, GuildInfo, GuildMember } from './GuildEvents';
import { guildLevels } from './tables';

/** The conditions for joining a guild: the `JoinType`, and the lowest level. */
export interface JoinTerms {
  type: number;
  lev: number;
}

const tip = (text: string) => ViewMgr.gInst().showTips(text);

/** The player's guild and its members, and everything that officers can do. */
export class Membership {
  info: GuildInfo | undefined;
  private members: GuildMember[] | undefined;

  constructor(private readonly ctrl: GuildCtrl) {}

  /** The player's `Positions` value; 0 while the guild is unknown. */
  get post(): number {
    return this.info?.post ?? 0;
  }

  clear(): void {
    this.info = this.members = undefined;
  }

  /** Forgets the members and asks for the applicants, since changes may have been missed. Call it after a reconnect. */
  catchUp(): void {
    this.members = undefined;
    if (this.info) this.askApplicants();
  }

  setGuild(reply: RecvRecord<18000>): void {
    const before = this.post;
    this.info = { ...reply, maxExp: 0 };
    this.patch({});
    if (this.post === before) return;
    // What the lists of applicants and members show depends on the player's post, so update both lists.
    this.askApplicants();
    if (this.members) this.setMembers(this.members);
  }

  patch(changes: Partial<GuildInfo>): void {
    if (!this.info) return;
    const info = Object.assign(this.info, changes);
    info.maxExp = guildLevels.row(info.lev)?.exp ?? 0;
    this.ctrl.sendEvent('EVT5', info);
  }

  setMembers(members: GuildMember[]): void {
    this.members = members;
    this.ctrl.sendEvent('EVT181', members);
  }

  changeMembers(flag: number, changed: readonly GuildMember[]): void {
    if (!this.members) {
      this.ctrl.request(18000);
      return;
    }
    const members = new Map(this.members.map((member) => [member.role_id.dataNum, member]));
    for (const member of changed) {
      if (flag === MemberChange.gone) members.delete(member.role_id.dataNum);
      else if (flag === MemberChange.changed) members.set(member.role_id.dataNum, member);
    }
    this.setMembers([...members.values()]);
    this.patch({ mem_num: members.size });
  }

  setApplicants(list: GuildApplicant[]): void {
    this.ctrl.setRed(GuildRed.applications, this.post > Positions.Member && list.length > 0);
    this.ctrl.sendEvent('EVT14', list);
  }

  askGuilds(): void {
    this.ctrl.request(18006);
  }

  /** Asks for the player's guild and its members. Runs after `guildInfoUi` is created. */
  askOwnGuild(): void {
    this.ctrl.request(18000);
    this.ctrl.request(18001);
  }

  askApplicants(): void {
    this.ctrl.request(18014);
  }

  found(name: string, board: string, { type, lev }: JoinTerms): void {
    const letters = [...name];
    if (letters.length < NAME_LENGTH.min) tip(`请输入${NAME_LENGTH.min}-${NAME_LENGTH.max}个汉字`);
    else
      this.ctrl.request(18003, {
        name,
        board,
        join_type: type,
        need_lev: lev,
        flag_id: 1,
        banner: letters.slice(0, 2).join(''),
      });
  }

  /**
   * Leaves the guild, if the player confirms it. If the player's post has changed before the answer, the player has to
   * start again: when a leader leaves, the guild is dissolved.
   */
  leave(): void {
    const asked = this.post;
    const backFun = () => (this.post === asked ? this.ctrl.request(18005) : tip('您的职位已变动，请重新确认'));
    AlertCtrl.gInst().showAlert({ str: '确定要和军团内的伙伴们分道扬镳？', backFun });
  }

  answer(role_id: int64, accepts: boolean): void {
    this.ctrl.request(18015, { role_id, type: Number(accepts) });
  }

  appoint({ role_id }: GuildMember, post: number): void {
    this.ctrl.request(18008, { role_id, post });
  }

  kick({ role_id }: GuildMember): void {
    this.ctrl.request(18009, { role_id });
  }

  handOver(member: GuildMember): void {
    const backFun = () => this.ctrl.request(18021, { role_id: member.role_id });
    AlertCtrl.gInst().showAlert({ str: format(gLang(10060), nameMarkup(member)), backFun });
  }

  setTerms(terms: JoinTerms): void {
    this.ctrl.request(18013, terms);
  }

  setNotice(content: string): void {
    this.ctrl.request(18012, { content });
  }

  rename(name: string): void {
    if (this.ctrl.isUnderWay(18019)) return;
    this.ctrl.request(18019, { name });
  }

  recruit(): void {
    this.ctrl.request(18020);
  }

  mail(title: string, content: string): void {
    if ((this.info?.mail_count ?? 0) >= GuildMail.daily) tip('军团每日发送数量已达上限');
    else if (!title || !content) tip('需先编辑邮件标题/内容');
    else this.ctrl.request(18048, { title, content });
  }
}
