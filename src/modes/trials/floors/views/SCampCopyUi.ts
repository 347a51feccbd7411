/*
 * Lets the player pick the tower or a road, and shows the floors passed in total against the next
 * destiny goal. EVT5 delivers the pass counts and the goal to draw. Which roads are open is read
 * from gOpArr in drawOpenRoads, which also runs at construction and when a red dot changes. Realms
 * count from 1 for the roads, with 0 for the tower, whereas the road cards are indexed from 0,
 * hence the shifts by one.
 */
import type { DisplayObject } from '#engine';
import { assign } from '#engine/assign';
import { type GuideStep, gLang, RedCtrl, setComponentGray, ViewUiBase } from '#framework';
import {
  bar,
  button,
  column,
  defineSkin,
  image,
  label,
  nested,
  panel,
  picture,
  redDot,
  repeat,
  row,
  screenFrame,
  text,
} from '#ui';
import {
  type DestinyProgress,
  dailyDungeonType,
  REALMS,
  ROAD_DAYS,
  type RoadOverviewRow,
  typeRedKey,
} from '../../dungeons/DailyDungeonConst';
import { DailyDungeonCtrl } from '../../dungeons/DailyDungeonCtrl';
import { floorsTypeOf, roadRealmOf } from '../../dungeons/dungeonRules';
import { EndlessRed } from '../../endless/ETConst';
import { floorsCard, ROADS_SCENE, sourceOf } from '../../paintings';

/**
 * Text id for gLang, filled with a road's pass limit.
 */
const PASSES_TEXT = 8819;

/**
 * Builds the card of one road from its index. Picture 0 belongs to the tower, so index 0 takes
 * picture 1. The panel on top names the opening days, joined by slashes, and is hidden while the
 * road is open.
 */
const roadCard = <Name extends string>(name: Name, index: number) =>
  nested(
    name,
    { width: 162, height: 480, solid: true },
    image('img', sourceOf(floorsCard(index + 1)), { fill: true }),
    column(
      { left: 0, right: 0, bottom: 18, gap: 2 },
      label('lab', { style: 'outlinedGold' }),
      label('LabLimit', { style: 'outlinedSmall' }),
    ),
    panel(
      'grp',
      { tone: 'shade', left: 8, right: 8, centerY: 20, padding: 8, gap: 2 },
      picture('ui_lock', { size: 36 }),
      text(`周${ROAD_DAYS[index]?.join('/')}开启`, { style: 'lightSmall' }),
    ),
    redDot('red'),
  );

const skin = defineSkin(
  'runningMan/SCampCopySk',
  screenFrame(
    { name: 'guideGp', title: '四国之路', ground: sourceOf(ROADS_SCENE), justify: 'center' },
    panel(
      { tone: 'shade', width: '100%' },
      row(
        { width: '100%', gap: 16 },
        column(
          { width: '100%', gap: 10, align: 'start' },
          label('totalLabel', { style: 'lightStrong' }),
          row(
            { width: '100%', gap: 12 },
            bar('progress', { bare: true, width: '100%' }),
            label('progressLabel', { style: 'lightAccent' }),
          ),
        ),
        button('destinyBtn', '宝器命格', { size: 'small' }),
      ),
    ),
    column(
      'cp0',
      { gap: 12 },
      nested(
        'tower',
        { width: 672, height: 188, solid: true },
        picture(sourceOf(floorsCard(0)), { fill: true }),
        label('lab', { style: 'outlinedGold', left: 36, bottom: 24 }),
        redDot('red'),
      ),
      row('cp14', { gap: 8, solid: true }, repeat('group', REALMS.length, roadCard)),
    ),
  ),
);

/** Lets the player choose the tower or one of the four roads, and shows the progress to the next destiny attribute. */
export class SCampCopyUi extends ViewUiBase.of(skin) {
  private readonly floors = DailyDungeonCtrl.gInst().floors;
  /**
   * Kept from the last draw for the destiny popup; 0 until EVT5 has arrived.
   */
  private passNum = 0;

  constructor() {
    super();
    const { parts, floors } = this;
    this.tap(parts.backBtn, this.onHide);
    this.tap(parts.destinyBtn, () => floors.opSCpCyTip(this.passNum));
    // Putting the tower first makes the array index equal to the realm: 0 for the tower, 1 for the
    // first road.
    for (const [realm, card] of [parts.tower, ...parts.group].entries())
      this.tap(card, () => floors.chooseRoad(realm), 0.98);
    // The tower can bind its dot directly. The roads' dots also depend on being open, so
    // drawOpenRoads sets them by hand.
    this.redDot(parts.tower.parts.red, typeRedKey(dailyDungeonType.runningMan));
    this.aDEvtLit(floors, 'EVT5', this.draw);
    this.aDEvtLit(RedCtrl.gInst(), 'change', this.drawOpenRoads);
    // Sets locks and dots before the first event arrives.
    this.drawOpenRoads();
  }

  /** Lets the tutorial's finger point at a road that is open today, not at the middle of the four. */
  protected override guideTarget(step: GuideStep): DisplayObject | undefined {
    const openRoad = this.parts.group.find((_, index) => this.floors.gOpArr.includes(index + 1));
    // Other targets, and a day without an open road, fall back to the default lookup.
    return (step.targetPath.endsWith('cp14') && openRoad) || super.guideTarget(step);
  }

  private draw(rows: RoadOverviewRow[], { num, nowDes, nextDes }: DestinyProgress): void {
    const { tower, group, totalLabel, progress, progressLabel } = this.parts;
    for (const { type, pass, pass_limit } of rows) {
      // For the tower the index is -1, which finds no card, so the next line falls back to the
      // tower card. The tower has no limit label.
      const road = group[roadRealmOf(type) - 1];
      (road ?? tower).parts.lab.text = `${pass}层`;
      if (road) road.parts.LabLimit.text = gLang(PASSES_TEXT, pass_limit);
    }
    this.passNum = num;
    totalLabel.text = `四国之路总计通关层数：${num}层`;
    progressLabel.text = `${num}/${nextDes}`;
    const span = nextDes - nowDes;
    // The bar covers just the stretch between two goals, while the label shows totals. With num
    // 35, nowDes 20 and nextDes 50 the label reads 35/50 and the bar stands at 15 of 30. When
    // there is no further goal to reach, the span is not positive and the bar is drawn full, which
    // also avoids a maximum of 0.
    assign(progress, span > 0 ? { maximum: span, value: num - nowDes } : { maximum: 1, value: 1 });
    this.drawOpenRoads();
  }

  /**
   * Refreshes picture, lock panel and red dot of the road cards. It reads the current state and
   * takes no arguments, so it can serve different events.
   */
  private drawOpenRoads(): void {
    const isRed = (key: string) => RedCtrl.gInst().getRedDotIsShow(key);
    for (const [index, { parts }] of this.parts.group.entries()) {
      const isOpen = this.floors.gOpArr.includes(index + 1);
      setComponentGray(parts.img, isOpen);
      parts.grp.visible = !isOpen;
      // A closed road shows no dot. An open one lights up for the key shared by the roads or for
      // the key of its own type.
      parts.red.visible = isOpen && (isRed(EndlessRed.road) || isRed(typeRedKey(floorsTypeOf(index + 1))));
    }
  }
}
