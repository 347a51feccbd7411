/**
 * In the page: a view that was open during a reconnect, against the same view opened afresh. The fresh one knows nothing
 * of the player's choices, so only labels count that have read the same from the view's opening until after the reconnect.
 */
import { BitmapText, Container, type DisplayObject, stage, TextField } from '#engine';
import { SystemBaseWin } from '#framework/tabs/SystemBaseWin';
import type { ViewId } from '#framework/view/ViewConst';
import { ViewMgr } from '#framework/view/ViewMgr';
import { ViewUiBase } from '#framework/view/ViewUiBase';
import { VRdBase } from '#framework/view/VRdBase';
import { GuideCtrl } from '#hub/guide/GuideCtrl';
import { funcGroup } from '#hub/main/MainConst';
import { MainCtrl } from '#hub/main/MainCtrl';
import { EntityMgr } from '#idle/EntityMgr';
import { textsIn } from '#test/support/page/find';
import { TabBar } from '#ui';
import { isInGame, pass } from './Monkey';

/** By the way from the view down to each shown label. */
type Texts = Map<string, string>;

/** Long enough for a view to open, and for a number to roll to its value. */
const REST_MS = 1500;
/** Until what a view was playing is over. */
const SHOW_MS = 6000;
const TIME = /\d:\d\d|\d+(天|小?时|分|秒)/;
const OVERLAYS: (ViewId | undefined)[] = ['mainUpUi', 'changePowerUi'];

const sheets = new Map<ViewId, readonly string[] | undefined>();
/** What each view read when it was created, and what each of its labels read first once it was filled. */
const unfilled = new WeakMap<ViewUiBase, Texts>();
const firstRead = new WeakMap<ViewUiBase, Texts>();
const seen = new WeakSet<DisplayObject>();

/** A list may keep the order that it opened with, so a row goes by its first words as well as by its place. */
function nameOf(object: DisplayObject): string {
  if (object instanceof ViewUiBase) return object.constructor.name;
  if (!(object instanceof VRdBase) || object.itemIndex < 0) return object.name;
  return `row${object.itemIndex}(${textsIn(object)[0] ?? ''})`;
}

/** Those in the given parts of the view. */
function textsOf(view: ViewUiBase, parts: readonly DisplayObject[] = [view]): Texts {
  stage.settle();
  const texts: Texts = new Map();
  const visit = (object: DisplayObject, path: string, isWithin: boolean) => {
    if (!object.visible) return;
    const counts = isWithin || parts.includes(object);
    if (counts && (object instanceof TextField || object instanceof BitmapText)) texts.set(path, object.text);
    if (!(object instanceof Container)) return;
    for (const [index, child] of object.children.entries()) {
      visit(child, `${path}_${nameOf(child) || index}`, counts);
    }
  };
  visit(view, view.viewId ?? '', false);
  return texts;
}

const candidates = () => ViewMgr.gInst().systemViews.filter((view) => view.visible && !OVERLAYS.includes(view.viewId));

export function watchOpenings(): void {
  const views = ViewMgr.gInst();
  const showView = views.showView.bind(views);
  views.showView = (id, resList) => {
    if (resList) sheets.set(id, resList);
    return showView(id, resList);
  };
  views.events.on('opened', (_id, view) => unfilled.set(view, textsOf(view)));
}

/**
 * Reads the front view when it, or a page of it, is seen for the first time: before the player has chosen anything. A label
 * that has changed since is forgotten.
 */
export function readNewScreen(): void {
  const view = candidates().at(-1);
  if (!view) return;
  const first = firstRead.get(view);
  if (first) for (const [path, text] of textsOf(view)) if (first.get(path) !== text) first.delete(path);
  const pages = view.descendants().filter((object) => object instanceof ViewUiBase && object.isShown);
  const unseen = [view, ...pages].filter((each) => !seen.has(each));
  for (const each of unseen) seen.add(each);
  if (unseen.length > 0) firstRead.set(view, new Map([...(first ?? []), ...textsOf(view, unseen)]));
}

/** The open views as they read now. */
export const readViews = () => new Map(candidates().map((view) => [view, textsOf(view)]));

const tabBars = (view: ViewUiBase) =>
  view
    .descendants()
    .filter((object) => object instanceof TabBar)
    .filter((bar) => bar.isShown);

/** Says whether any of them was another. */
function chooseTabs(view: ViewUiBase, chosen: readonly number[]): boolean {
  const others = [...tabBars(view).entries()].filter(
    ([index, bar]) => index in chosen && bar.selectedIndex !== chosen[index],
  );
  for (const [index, bar] of others) {
    bar.selectedIndex = chosen[index] ?? 0;
    bar.emit('change', bar.selectedIndex);
  }
  return others.length > 0;
}

async function readAfresh(id: ViewId, tab: number, tabs: readonly number[]): Promise<Texts> {
  const views = ViewMgr.gInst();
  views.closeView(id);
  views.showView(id, sheets.get(id));
  await pass(REST_MS);
  const view = views.getViewByName(id);
  if (view instanceof SystemBaseWin && view.selectedIndex !== tab) {
    view.selectTab(tab);
    await pass(REST_MS);
  }
  if (view && chooseTabs(view, tabs)) await pass(REST_MS);
  return view ? textsOf(view) : new Map();
}

/**
 * The front view's labels that the reconnect left stale; nothing when there was no view to compare. It ends in the city,
 * since a view that is opened without its opener may be of no use.
 */
export async function staleTexts(
  beforeDrop: Map<ViewUiBase, Texts>,
  onReopen: () => void,
): Promise<string[] | undefined> {
  await pass(SHOW_MS);
  const view = candidates().at(-1);
  const before = view && beforeDrop.get(view);
  const isBusy = !isInGame() || EntityMgr.gInst().getIsFighting() || GuideCtrl.gInst().isGuideIng;
  if (!view?.viewId || !before || view.isClosing || isBusy) return undefined;
  const kept = [...textsOf(view)].filter(
    ([path, text]) => text === before.get(path) && text === firstRead.get(view)?.get(path) && !TIME.test(text),
  );
  const tab = view instanceof SystemBaseWin ? view.selectedIndex : 0;
  const tabs = tabBars(view).map((bar) => bar.selectedIndex);
  onReopen();
  // Twice, to tell what is left to chance.
  const fresh = await readAfresh(view.viewId, tab, tabs);
  const again = await readAfresh(view.viewId, tab, tabs);
  MainCtrl.gInst().selectMainFunc(funcGroup.city);
  return kept.flatMap(([path, text]) => {
    const due = fresh.get(path);
    const isStale = due && due !== text && due === again.get(path) && due !== unfilled.get(view)?.get(path);
    return isStale ? `After a reconnect ${path} reads "${text}", and opened afresh "${due}"` : [];
  });
}
