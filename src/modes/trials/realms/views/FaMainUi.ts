/*
 * Shows a door for each secret realm, with a countdown on the open ones, and the entries that are
 * left. The screen keeps no state of its own: it draws from the view and isActive of the shared
 * SecretRealms part, once on creation and again on EVT1 and EVT2. Its buttons pass their taps on
 * to that part, which opens the screens and sends the requests.
 */
import { midnightOf } from '#engine/time/calendar';
import { convertActivityTime, setComponentGray, ViewUiBase } from '#framework';
import { TriesPlate } from '#kit/tries/TriesPlate';
import { NetMgr } from '#net/NetMgr';
import { button, defineSkin, image, label, nested, repeat, row, screenFrame, strip, tiles, widget } from '#ui';
import { REALMS } from '../../dungeons/DailyDungeonConst';
import { DailyDungeonCtrl } from '../../dungeons/DailyDungeonCtrl';
import { REALMS_SCENE, realmDoor, sourceOf } from '../../paintings';
import { entriesText, listedStages } from '../realmRules';

/**
 * The index counts from 0 and realms from 1, so the first door takes the picture of realm 1.
 */
const door = <Name extends string>(name: Name, index: number) =>
  nested(
    name,
    { width: 320, height: 368, solid: true },
    image('img', sourceOf(realmDoor(index + 1)), { width: 320, height: 330 }),
    image('lockImg', 'ui_lock', { size: 72, centerX: 0, top: 130 }),
    strip({ left: 0, right: 0, bottom: 0, padding: [4, 0] }, label('timeLab', { style: 'outlined' })),
  );

const skin = defineSkin(
  'fairyland/FaUiSk',
  screenFrame(
    {
      title: '九州秘境',
      ground: sourceOf(REALMS_SCENE),
      justify: 'center',
      footer: row(
        { width: '100%', gap: 16, justify: 'end', padding: [4, 8] },
        button('rankBtn', '排行榜', { size: 'small' }),
        button('awardBtn', '排行奖励', { size: 'small' }),
        button('ruleBtn', '规则', { size: 'small' }),
      ),
    },
    tiles({ columns: 2, gap: 16, lineGap: 12 }, repeat('retBtn', REALMS.length, door)),
    widget('entries', TriesPlate),
  ),
);

/** The doors of the four secret realms. */
export class FaMainUi extends ViewUiBase.of(skin) {
  private readonly realms = DailyDungeonCtrl.gInst().realms;

  constructor() {
    super();
    const { parts, realms } = this;
    this.tap(parts.backBtn, () => realms.closeFaUi());
    this.tap(parts.rankBtn, () => realms.openFaRaUi());
    this.tap(parts.awardBtn, () => realms.openFaAwaUi());
    this.tap(parts.ruleBtn, () => realms.openRuleUi());
    for (const [index, door] of parts.retBtn.entries()) this.tap(door, () => realms.openFaSelUi(index + 1), 1.04);
    for (const event of ['EVT1', 'EVT2'] as const) this.aDEvtLit(realms, event, this.draw);
    // If no answer about the realms has arrived yet, this draws all doors locked until an event
    // brings the list.
    this.draw();
  }

  private draw(): void {
    const { view, isActive } = this.realms;
    const midnight = midnightOf(NetMgr.gInst().getTime(), 1);
    for (const [index, door] of this.parts.retBtn.entries()) {
      const { img, lockImg, timeLab } = door.parts;
      // A door is open if the received list holds stages of its realm. The weekdays that refusalOf
      // checks play no part here.
      const isOpen = view !== undefined && listedStages(view, index + 1).length > 0;
      door.touchable = door.touchChildren = isOpen;
      lockImg.visible = !isOpen;
      setComponentGray(img, isOpen);
      // An open realm counts down to midnight. A closed one gets 0, and its format ignores the
      // seconds.
      this.countdown(timeLab, isOpen ? midnight : 0, {
        format: (seconds) => (isOpen ? `${convertActivityTime(seconds)}后结束` : '今日未开启'),
      });
    }
    // Without a view the number of entries is unknown, so the plate is left as it is.
    if (view) this.parts.entries.show(entriesText(view, isActive));
  }
}
