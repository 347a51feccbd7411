/*
 * Draws one position of the scheme that is being edited, filled or empty, and passes taps on to
 * the shared `schemeEditor` together with the position's number. It keeps no state of its own.
 */
import { VRdBase } from '#framework';
import { itemConfigs } from '#items/tables';
import { EWayType } from '#items/tips/TipsConst';
import { writeName } from '#items/widgets/writeName';
import { button, defineSkin, label } from '#ui';
import { effectCard } from '../../choice/views/effectCard';
import { HeroCtrl } from '../../roster/HeroCtrl';
import type { SilkSchemeEntry } from '../schemeRules';
import { silkDesc } from '../silkRules';

const skin = defineSkin(
  'hero/silkBox/HSBEditRdrSk',
  effectCard(label('heroName', { style: 'note' }), button('removeBtn', '移除', { size: 'small', tone: 'danger' })),
);

/** One position in the scheme editor. */
export class HSBEditRdr extends VRdBase.of(skin)<SilkSchemeEntry> {
  protected override dataChanged({ pos, base_id, hero_id, hero_name }: SilkSchemeEntry): void {
    const { item, nameLabel, descLabel, heroName, removeBtn } = this.parts;
    const { schemeEditor } = HeroCtrl.gInst();
    // An empty position has base id 0 and so no config. That alone decides between the filled and
    // the empty look below.
    const config = itemConfigs.row(base_id);
    item.wayType = EWayType.silkBox;
    item.updateData(config);
    item.setFlag('imgAdd', !config);
    item.setBackFun(() => schemeEditor.opSilkCho(pos));
    // Has to come before the assignments below, which replace the text, and for an empty position
    // also the style.
    writeName(nameLabel, base_id);
    if (config) nameLabel.text = `【${config.name}】`;
    else {
      nameLabel.text = '未佩戴';
      nameLabel.style = 'newfontStyle36';
    }
    descLabel.markup = silkDesc(base_id);
    // A hero id of 0 means that nobody wears the bag, so the label is cleared.
    heroName.text = hero_id ? `${hero_name}穿戴中` : '';
    removeBtn.visible = config !== undefined;
    this.tap(removeBtn, () => schemeEditor.clear(pos));
  }
}
