/*
 * Draws a single look in each of the lists: portraits and figures, borders, titles and chat
 * bubbles. An item receives a look together with its selected and worn flags, finds the rest in
 * the model by id, and passes the flags to `mark`. Since new data can reach an item that has
 * already drawn another look, each `dataChanged` sets its parts anew, including when a row is not
 * found.
 */
import { getTimeFormat2, setComponentGray, VRdBase } from '#framework';
import { HeadSlot } from '#items/widgets/HeadSlot';
import { TITLE_SIZE, titleIcon } from '#looks/catalogues';
import type { BorderRow, TitleRow } from '#looks/tables';
import { NetMgr } from '#net/NetMgr';
import { card, column, defineSkin, group, image, label, tag, widget } from '#ui';
import { SettingCtrl } from '../../SettingCtrl';
import { isUnlocked, type Likeness, type Marked } from '../lookRules';
import { BorderedHead } from './BorderedHead';

/**
 * Looked up on each call, so the controller is not needed while the module loads.
 */
const model = () => SettingCtrl.gInst().model;

/**
 * A function, so each skin gets pieces of its own. They are placed last in the skins, which puts
 * them above the picture. The names must match those that `mark` reads.
 */
const marks = () => [
  image('selectImg', 'ui_selection', { fill: 0, touchable: false }),
  group('usingGroup', { left: 2, top: 2 }, tag('', '使用中', { tone: 'green' })),
];

/**
 * Sets both flags whether true or false, so a mark left by the item's previous look disappears.
 */
function mark(
  parts: Record<'selectImg' | 'usingGroup', { visible: boolean }>,
  { selected, useing }: Marked<unknown>,
): void {
  parts.selectImg.visible = selected;
  parts.usingGroup.visible = useing;
}

const likenessSkin = defineSkin(
  'setting/ChangeHeadItemSkin',
  { width: 144, height: 156, solid: true },
  widget('head', () => new HeadSlot(true), { centerX: 0, y: 16 }),
  label('nameTxt', { centerX: 0, y: 118, fontSize: 22 }),
  marks(),
);

/** A portrait or a figure in its list. */
export class ChangeHeadItem extends VRdBase.of(likenessSkin)<Marked<Likeness>> {
  protected override dataChanged(entry: Marked<Likeness>): void {
    const { head, nameTxt } = this.parts;
    // Portraits and figures share this item, and nothing in the entry tells them apart. The
    // portrait table is asked first, so an id found in both would be drawn as a portrait.
    const row = model().getHeadConfigById(entry.look.id) ?? model().getFigureConfigById(entry.look.id);
    // Without a row, undefined is passed on in place of an icon.
    head.updateData(row && { icon: row.icon });
    head.setGray(isUnlocked(entry.look));
    nameTxt.text = row?.name ?? '';
    mark(this.parts, entry);
  }
}

const borderSkin = defineSkin(
  'setting/ChangeHeadBorderItemSkin',
  { width: 144, height: 176, solid: true },
  widget('border', BorderedHead, { centerX: 0, y: 30 }),
  label('nameTxt', { centerX: 0, y: 138, fontSize: 22 }),
  marks(),
);

export class ChangeHeadBorderItem extends VRdBase.of(borderSkin)<Marked<BorderRow>> {
  protected override dataChanged(entry: Marked<BorderRow>): void {
    const { border, nameTxt } = this.parts;
    border.show(entry.look.id);
    setComponentGray(border, model().getHeadBorderDataById(entry.look.id) !== null);
    nameTxt.text = entry.look.name;
    mark(this.parts, entry);
  }
}

const titleSkin = defineSkin(
  'setting/ChangeTitleItemSkin',
  { height: 132, solid: true },
  card(
    { fill: 4, gap: 12 },
    image('titleImg', { ...TITLE_SIZE, scale: 1.1 }),
    column(
      { gap: 2, align: 'start' },
      label('descTxt', { style: 'strong' }),
      label('attrTxt', { style: 'small' }),
      label('timeTxt', { style: 'newfontStyle45' }),
    ),
  ),
  marks(),
);

export class ChangeTitleItem extends VRdBase.of(titleSkin)<Marked<TitleRow>> {
  protected override dataChanged(entry: Marked<TitleRow>): void {
    const { titleImg, descTxt, attrTxt, timeTxt } = this.parts;
    const { id, desc, attr_txt, txt } = entry.look;
    const end = model().getTitleDataById(id)?.time;
    this.loadVIcon(titleIcon(id), titleImg);
    descTxt.text = desc;
    attrTxt.text = attr_txt;
    // An end time of 0, or no data for the title, gives （永久）. Otherwise the current time is
    // subtracted from the end.
    const timeLeft = end ? getTimeFormat2(end - NetMgr.gInst().getTime()) : '（永久）';
    // A text in the title's own row wins over the time worked out above.
    timeTxt.text = txt || timeLeft;
    mark(this.parts, entry);
  }
}

const bubbleSkin = defineSkin(
  'setting/ChaTBItemSk',
  { width: 290, height: 148, solid: true },
  image('bubbleImg', { width: 180, height: 84, centerX: 0, y: 22 }),
  label('nameTxt', { centerX: 0, y: 104 }),
  marks(),
);

/** A chat bubble in its list. */
export class ChaTBItem extends VRdBase.of(bubbleSkin)<Marked<{ id: number }>> {
  protected override dataChanged(entry: Marked<{ id: number }>): void {
    const row = model().getBubbleConfigById(entry.look.id);
    // The list has its own `XZ_` pictures, while the details on the page use `XS_`. Without a row,
    // no path is given and the name is left empty.
    this.loadVIcon(row ? `bubble/XZ_${row.id}.png` : undefined, this.parts.bubbleImg);
    this.parts.nameTxt.text = row?.name ?? '';
    mark(this.parts, entry);
  }
}
