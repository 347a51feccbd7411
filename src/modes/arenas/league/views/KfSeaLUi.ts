/*
 * Offers the zones of one season as a list and asks the server for the zone that the player picks.
 * The rows are built when `EVT9` arrives, since that event tells which season is meant and how
 * many zones it has. Each row carries its own callback, which the renderer ties to its button.
 */
import { VRdBase } from '#framework';
import { LogView } from '#kit/log/LogView';
import { button, card, defineSkin, image, label } from '#ui';
import { leagueTable } from '../../tables';
import { KfLolCtrl } from '../KfLolCtrl';

interface Zone {
  name: string;
  icon: number;
  choose(): void;
}

const rowSkin = defineSkin(
  'kflol/KfSLIRdrSk',
  card(
    { gap: 16 },
    image('iconImg', { size: 72 }),
    label('nameLab', { style: 'strong', width: '100%' }),
    button('lookBtn', '查看', { size: 'small' }),
  ),
);

/** A zone in the list of a season's zones. */
class KfSeaLRdr extends VRdBase.of(rowSkin)<Zone> {
  protected override dataChanged({ name, icon, choose }: Zone): void {
    this.loadVIcon(`kflol/${icon}.png`, this.parts.iconImg);
    this.parts.nameLab.text = name;
    this.tap(this.parts.lookBtn, choose);
  }
}

/** Lets the player choose one of a season's zones. */
export class KfSeaLUi extends LogView<Zone> {
  constructor() {
    super({ title: '选择赛区', Row: KfSeaLRdr });
    const ctrl = KfLolCtrl.gInst();
    this.aDEvtLit(ctrl, 'EVT9', ({ season_id, max_area_id }) =>
      this.show(
        leagueTable.zones
          .rows()
          .slice(0, max_area_id)
          .map((zone, index) => ({
            ...zone,
            // The zone id is the position plus one: with `max_area_id` 3 the rows send 1, 2 and 3.
            // The table must therefore keep its zones in id order.
            choose: () => {
              ctrl.send14317(season_id, index + 1);
              this.onHide();
            },
          })),
      ),
    );
  }
}
