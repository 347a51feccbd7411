/*
 * Shows the top three of the ring on a podium, each with a guild and a button for liking them.
 * Each `change` of `SwdCtrl` draws the podium anew, so an accepted like raises the count and
 * disables the button without further work here.
 */
import { ViewUiBase } from '#framework';
import { PlayerPodium } from '#kit/player/PlayerPodium';
import { Title } from '#looks/lookIds';
import { defineSkin, dialog, group, scene, widget } from '#ui';
import { Scene, sourceOf } from '../../paintings';
import { SwdCtrl } from '../SwdCtrl';

const skin = defineSkin(
  'sword/SwdInfoSk',
  dialog(
    { title: '剑门三甲', width: 680 },
    group(
      { width: '100%', height: 600 },
      scene('', sourceOf(Scene.ring)),
      widget('podium', PlayerPodium, { server: 'bracket', scale: 0.88, centerX: 0, bottom: 24 }),
    ),
  ),
);

/** The three best players of the ring. */
export class SwdInfo extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { window, closeBtn, podium } = this.parts;
    const ctrl = SwdCtrl.gInst();
    this.popup({ tween: window, close: closeBtn });
    this.aDEvtLit(ctrl, 'change', () =>
      podium.show(
        [Title.ring1, Title.ring2, Title.ring3].map((title, index) => {
          // The titles set the number of places. With only two players in the list, the third
          // entry is undefined, and the other two keep their titles.
          const place = ctrl.topRkDt[index];
          return (
            place && {
              player: place,
              title,
              detail: `军团：${place.guild_name || '暂无'}`,
              action: { caption: `赞 ${place.thumb_num}`, enabled: !place.is_thumb, run: () => ctrl.send14218(place) },
            }
          );
        }),
      ),
    );
  }
}
