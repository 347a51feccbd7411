/*
 * Fills the card from one `RoleCardInfo`, which arrives with EVT9 of `RoleCtrl`. `show` draws the
 * player and the line-up, then passes the same card to `showArtifacts` and `offerActions`. The
 * buttons' handlers hold on to that card, so they are bound anew for each one.
 */
import { embattleType } from '#formation/EmbattleConst';
import { EFunOpenLevel, IEquipAttrType, RoleCtrl, ViewMgr, ViewUiBase } from '#framework';
import type { RoleCardInfo } from '#framework/role/roleCard';
import { get20001Data } from '#heroes/roster/heroRecord';
import { ChatCtrl } from '../../chat/ChatCtrl';
import { ChatChannel } from '../../chat/MsgEumn';
import { socialPort } from '../../socialPort';
import { friendRelationType, REPORT_LEVEL } from '../FriendConst';
import { FriendCtrl } from '../FriendCtrl';
import { skin } from './RoleInfoUi.skin';

/** The card with information about another player. */
export class RoleInfoUi extends ViewUiBase.of(skin) {
  private readonly ctrl = FriendCtrl.gInst();

  constructor() {
    super();
    this.popup({ close: this.parts.closeBtn });
    this.aDEvtLit(RoleCtrl.gInst(), 'EVT9', this.show);
  }

  private show(card: RoleCardInfo): void {
    const { head, nameLabel, fightLabel, guildLabel, danLabel, lineUpLabel, heroGroup, btnGroup } = this.parts;
    // A defence card differs in three ways: the heading of the line-up, heroes without a tap
    // handler, and no buttons at all.
    const isDefence = card.type === embattleType.siegeFs;
    head.updateData(card);
    nameLabel.text = card.name;
    fightLabel.text = `战力：${card.fc}`;
    guildLabel.text = `军团：${card.guild || '暂无'}`;
    danLabel.text = `段位：${card.kfdanName}`;
    lineUpLabel.text = isDefence ? '防守阵容' : '战斗阵容';
    btnGroup.visible = !isDefence;
    // Empty entries stay in the array as undefined, so the heroes after them keep their positions:
    // a hero, a gap and a hero give three entries, not two.
    const heroes = card.hero_list.map((entry) => (entry ? get20001Data(entry, false, entry.guildSkills) : undefined));
    heroGroup.show(heroes, isDefence ? undefined : (hero) => this.ctrl.clickHeroItem(hero));
    this.showArtifacts(card);
    this.offerActions(card);
  }

  private showArtifacts({ lev, godAnimalList }: RoleCardInfo): void {
    this.parts.artifactGroup.visible = lev >= EFunOpenLevel.godAnimal;
    // Goes through the slots and not the artifacts, so slots beyond the end of `godAnimalList` are
    // updated too. With two artifacts, slots 2 to 5 are given undefined instead of being skipped.
    for (const [index, slot] of this.parts.item.entries()) {
      const artifact = godAnimalList[index];
      // Without an artifact this value is NaN, but the form is then unused, as the next line
      // passes on undefined.
      const form = { type: IEquipAttrType.godChange, target: 0, value: Number(artifact?.isHx), desc: '' };
      slot.updateData(artifact && { base_id: artifact.base_id, star: artifact.star, exattr: [form] });
      if (artifact) slot.setLevStr(String(artifact.lev));
    }
  }

  private offerActions(card: RoleCardInfo): void {
    const { ctrl } = this;
    const { deleteBtn, addBtn, blockBtn, unblockBtn, fightBtn, reportBtn } = this.parts;
    const chat = ChatCtrl.gInst().model;
    // False only while the chat is open on the MixWorld channel, which hides the four buttons
    // about the relation. Otherwise two of the four show: delete and block for a friend, add and
    // unblock for a blocked player, add and block for others.
    const isNear = !chat.viewIsOpen || chat.curChannel !== ChatChannel.MixWorld;
    const isFriend = card.friendType === friendRelationType.friend;
    const isBlocked = card.friendType === friendRelationType.black;
    deleteBtn.visible = isNear && isFriend;
    addBtn.visible = isNear && !isFriend;
    blockBtn.visible = isNear && !isBlocked;
    unblockBtn.visible = isNear && isBlocked;
    this.closingTap(deleteBtn, () => ctrl.askToDelete(card));
    this.closingTap(addBtn, () => ctrl.send11804Msg(card));
    this.closingTap(blockBtn, () => ctrl.askToBlock(card));
    this.closingTap(unblockBtn, () => ctrl.send11807Msg(card));
    this.closingTap(fightBtn, () => ctrl.send14030Msg(card.id));
    // A plain tap, because the level is checked first: below `REPORT_LEVEL` the card stays open,
    // and otherwise it closes before the report starts.
    this.tap(reportBtn, () => {
      if (RoleCtrl.gInst().level < REPORT_LEVEL) {
        ViewMgr.gInst().showTips(`${REPORT_LEVEL}级开放举报功能`);
        return;
      }
      this.onHide();
      socialPort.report({ roleId: card.id, roleName: card.name });
    });
  }
}
