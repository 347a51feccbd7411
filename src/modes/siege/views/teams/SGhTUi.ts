/*
 * Offers the cities of a 31913 reply as a single-choice list and sends the team to the chosen one.
 * The choice lives in the list items as `isChosen`: a tap rewrites the items, and the confirm
 * button searches them.
 */
import { format, gLang, ViewUiBase, VRdBase } from '#framework';
import type { RecvRecord } from '#net/protocol';
import { cancelOr, card, defineSkin, dialog, image, label, scrollList, spacer } from '#ui';
import { SiegeCtrl } from '../../SiegeCtrl';
import { cityName } from '../../siegeRules';

/**
 * A row sees only its own item, so the reply-wide `can_see` is copied into each one beside the
 * local choice.
 */
type Choice = RecvRecord<31913>['embattle_city_list'][number] & { canSee: boolean; isChosen: boolean };

const rowSkin = defineSkin(
  'siege/new/SGhTItSk',
  card(
    { height: 92, gap: 12, solid: true },
    image('townImg'),
    label('nameLab', { style: 'strong' }),
    image('markImg', 'gc_icon_mark', { scale: 0.66 }),
    spacer(),
    label('countLab', { style: 'small' }),
    image('checkImg'),
  ),
);

/** A city that the team can move to. */
class SGhTIt extends VRdBase.of(rowSkin)<Choice> {
  protected override dataChanged({ city_id, is_flag, emb_num, canSee, isChosen }: Choice): void {
    const { townImg, nameLab, markImg, countLab, checkImg } = this.parts;
    markImg.visible = canSee && is_flag === 1;
    // Depends on the mark's visibility, so that must be set first. A flagged city with `canSee`
    // false gets the plain picture.
    townImg.source = markImg.visible ? 'gc_icon_gh02' : 'gc_icon_gh01';
    nameLab.text = cityName(city_id);
    countLab.text = canSee ? format(gLang(10637), emb_num) : '';
    checkImg.source = isChosen ? 'ui_check_on' : 'ui_check_off';
  }
}

const skin = defineSkin(
  'siege/new/SGhTUiSk',
  dialog({ title: '选择城池' }, scrollList('cities', SGhTIt, { width: '100%', height: 530, gap: 4 }), cancelOr('确定')),
);

/** Lets the player choose the city that a team moves to. */
export class SGhTUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { window, closeBtn, cancelBtn, cities } = this.parts;
    this.popup({ tween: window, close: [closeBtn, cancelBtn] });
    this.aDEvtLit(SiegeCtrl.gInst(), 'cityChoice', this.offer);
    cities.on('itemTap', ({ city_id }) => {
      // Exactly the tapped city ends up chosen, and tapping it again keeps it chosen.
      cities.items = cities.items.map((each) => ({ ...each, isChosen: each.city_id === city_id }));
    });
  }

  /**
   * Each new offer clears the earlier choice and ties the confirm button to the team `type` of
   * this reply.
   */
  private offer({ type, can_see, embattle_city_list }: RecvRecord<31913>): void {
    const { cities, okBtn } = this.parts;
    cities.items = embattle_city_list.map((city) => ({ ...city, canSee: can_see === 1, isChosen: false }));
    this.closingTap(okBtn, () => {
      const chosen = cities.items.find(({ isChosen }) => isChosen);
      // Without a choice no move is sent.
      if (chosen) SiegeCtrl.gInst().teams.move(type, chosen.city_id);
    });
  }
}
