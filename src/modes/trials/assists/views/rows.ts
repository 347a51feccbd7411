/*
 * Renders the rows of the two lists in the assist window. Each row passes its hero to the shared
 * `AssistLine` and ties its buttons to requests on `assists`. The rows change no state themselves.
 */
import { VRdBase } from '#framework';
import type { HeroData } from '#heroes/roster/HeroData';
import { button, card, defineSkin, group, label, tag, widget } from '#ui';
import { ETCtrl } from '../../endless/ETCtrl';
import type { OfferedHero } from '../Assists';
import { AssistLine } from './AssistLine';

const friendSkin = defineSkin(
  'endlesstrial/ETHelpOtRndrSk',
  card(
    { gap: 8 },
    widget('line', AssistLine),
    button('pickBtn', '选择', { tone: 'primary', size: 'small' }),
    button('cancelBtn', '取消', { size: 'small' }),
    label('markLab', { style: 'bad', width: 136, align: 'center' }),
    group('backTag', { left: 0, top: 2 }, tag('', '回归', { tone: 'gold' })),
  ),
);

/** A hero that a friend lends. */
export class ETHelpOtRndr extends VRdBase.of(friendSkin)<OfferedHero> {
  /**
   * Exactly one of the two buttons and the mark is visible. A selected hero shows 取消 even if it is
   * barred; otherwise a barred one shows the mark and a free one 选择.
   */
  protected override dataChanged(hero: OfferedHero): void {
    const { line, pickBtn, cancelBtn, markLab, backTag } = this.parts;
    const { isSel, isUse, isOver, role_id } = hero;
    const { assists } = ETCtrl.gInst();
    line.show(hero, `来自好友:${hero.role_name}`);
    const isBarred = isOver || isUse;
    pickBtn.visible = !isSel && !isBarred;
    cancelBtn.visible = isSel;
    markLab.visible = !isSel && isBarred;
    // Use outranks strength: a hero that is both used and too strong reads 已出战.
    markLab.text = isUse ? '已出战' : '战力过高';
    backTag.visible = hero.isBack;
    // Offers are picked and cancelled by `role_id`, not by the hero's `id`. The handlers capture
    // it, so they are set with each new hero.
    this.tap(pickBtn, () => assists.sd14022(role_id));
    this.tap(cancelBtn, () => assists.sd14023(role_id));
  }
}

const ownSkin = defineSkin(
  'endlesstrial/ETHelpRndrSk',
  card({ gap: 8 }, widget('line', AssistLine), button('lendBtn', '派遣', { tone: 'primary', size: 'small' })),
);

/** One of the player's heroes that can be lent. */
export class ETHelpRndr extends VRdBase.of(ownSkin)<HeroData> {
  protected override dataChanged(hero: HeroData): void {
    this.parts.line.show(hero);
    // Here the hero's own `id` is sent, unlike in the friends' rows.
    this.tap(this.parts.lendBtn, () => ETCtrl.gInst().assists.sd14021(hero.id));
  }
}
