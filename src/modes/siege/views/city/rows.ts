/*
 * Draws the rows for a city's teams and fights. A garrison row shows a single team, while the two
 * kinds of fight row share their height, ground and middle column and build their sides from the
 * same fighter head. The list that supplies a fight adds its state, which selects the row's ground
 * and caption. Taps go straight to the controller with the fight's id, so the rows hold nothing
 * beyond the data they were last given.
 */
import { gLang, VRdBase, Widget } from '#framework';
import { HeadSlot } from '#items/widgets/HeadSlot';
import { verdictPicture } from '#kit/replay/Versus';
import type { RecvRecord } from '#net/protocol';
import { card, defineSkin, group, image, label, picture, repeat, roundButton, row, widget } from '#ui';
import { realmFlag } from '../../paintings';
import { FightsOf, REALMS } from '../../SiegeConst';
import { SiegeCtrl } from '../../SiegeCtrl';
import { playerLabel } from '../../siegeRules';

type Member = RecvRecord<31916>['role_list'][number];
type Fight = RecvRecord<31903>['combat_list'][number];
type Fighter = Fight['role_list'][number];

/**
 * A received fight, together with what a row needs to know about how to present it.
 */
export interface ListedFight extends Fight {
  state: 'fighting' | 'waiting' | 'finished';
  /** The realm on the left side of a duel. */
  leftRealm?: number;
}

/**
 * A finished fight has no caption; in a duel the verdicts tell the outcome instead.
 */
const CAPTIONS = { fighting: '交战中', waiting: '等待中', finished: '' };

const memberSkin = defineSkin(
  'siege/new/STeamItSk',
  card(
    { padding: [8, 24, 12, 16], gap: 16 },
    widget('head', () => new HeadSlot(true), { scale: 0.8 }),
    label('nameLab', { style: 'strong', width: '100%', maxLines: 1 }),
    label('powerLab', { style: 'accent' }),
  ),
);

/** A team in a city's garrison. */
export class STeamIt extends VRdBase.of(memberSkin)<Member> {
  protected override dataChanged(member: Member): void {
    this.parts.head.updateData({ looks: member.looks });
    this.parts.nameLab.text = playerLabel(member);
    this.parts.powerLab.text = gLang(10640) + member.fc;
  }
}

const fighterSkin = defineSkin(
  'siege/Fighter',
  { layout: 'column', gap: 2, align: 'center', touchable: false },
  group(
    { size: 80 },
    widget('head', () => new HeadSlot(true), { scale: 0.8 }),
    image('flagImg', { left: -22, top: 0, scale: 0.6 }),
    image('verdictImg', { right: -40, top: 8, size: 52 }),
  ),
  label('nameLab', { style: 'small', fontSize: 18, width: '100%', align: 'center', maxLines: 1 }),
);

/**
 * One side of a fight. It also accepts no fighter at all and then blanks the flag, the verdict and
 * the name, so that a reused row keeps nothing of its former fight.
 */
class FighterHead extends Widget.of(fighterSkin) {
  show(fighter: Fighter | undefined, showsVerdict: boolean): void {
    const { head, flagImg, verdictImg, nameLab } = this.parts;
    head.updateData(fighter && { looks: fighter.looks });
    flagImg.source = fighter ? realmFlag(fighter.realm) : '';
    // An is_win of 0 means undecided and leaves the picture empty. With 1 the winning picture
    // appears, with another value the losing one.
    verdictImg.source = showsVerdict && fighter?.is_win ? verdictPicture(fighter.is_win === 1) : '';
    nameLab.text = fighter ? playerLabel(fighter) : '';
  }
}

const fightRow = { layout: 'row', height: 136, padding: [10, 12, 14], align: 'center' } as const;
/**
 * The lit card replaces the plain one while the row's currentState is 'fighting'. This is a
 * function so that each skin gets a picture of its own.
 */
const fightGround = () => picture('ui_card_plain', { fill: true, when: { fighting: { source: 'ui_card_lit' } } });

const detail = () =>
  row(
    { width: 76, height: '100%', justify: 'center' },
    roundButton('detailBtn', 'search'),
    label('stateLab', { style: 'accent', fontSize: 20, centerX: 0, bottom: 0 }),
  );

const duelSkin = defineSkin(
  'siege/new/STVsItSk',
  fightRow,
  fightGround(),
  widget('leftSide', FighterHead, { width: '100%' }),
  detail(),
  widget('rightSide', FighterHead, { width: '100%' }),
);

/** A duel between the teams of two realms. */
export class STVsIt extends VRdBase.of(duelSkin)<ListedFight> {
  protected override dataChanged({ id, role_list, state, leftRealm }: ListedFight): void {
    const { leftSide, rightSide, stateLab, detailBtn } = this.parts;
    // Places the realms by leftRealm, not by the order of the reply: with leftRealm 2 and fighters
    // of realms 1 and 2, the second goes left and the first goes right. If no fighter matches, the
    // left side is blank and the first fighter goes right.
    const left = role_list.find(({ realm }) => realm === leftRealm);
    // Must be one of the names used in fightGround for the ground to change.
    this.currentState = state;
    leftSide.show(left, true);
    rightSide.show(
      role_list.find((fighter) => fighter !== left),
      true,
    );
    stateLab.text = CAPTIONS[state];
    this.tap(detailBtn, () => SiegeCtrl.gInst().reports.askFight(id));
  }
}

const assaultSkin = defineSkin(
  'siege/new/SAttBItSk',
  fightRow,
  fightGround(),
  repeat('side', REALMS.length, (name) => widget(name, FighterHead, { width: '100%' })),
  detail(),
);

/** A fight for the capital, in which one team of each realm attacks the guards. */
export class SAttBIt extends VRdBase.of(assaultSkin)<ListedFight> {
  protected override dataChanged({ id, role_list, state }: ListedFight): void {
    const { side, stateLab, detailBtn } = this.parts;
    this.currentState = state;
    // The number of heads is fixed by REALMS, while the fight may list fewer teams. With two
    // teams, the heads from index 2 on receive undefined and are blanked.
    for (const [index, head] of side.entries()) head.show(role_list[index], false);
    stateLab.text = CAPTIONS[state];
    // A waiting fight has no details to open yet. Set both ways, as the row may later show another
    // fight.
    detailBtn.visible = state !== 'waiting';
    this.tap(detailBtn, () => SiegeCtrl.gInst().reports.askParticipants(id, FightsOf.fight));
  }
}
