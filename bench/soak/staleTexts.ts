/**
 * In the page: compares a view that was open during a reconnect with the same view opened afresh. The fresh view knows
 * nothing of the player's choices. So labels are left out if their text has changed between the view's first opening
 * and the end of the reconnect.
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

/** The texts of the visible labels, by their path from the view. */
type Texts = Map<string, string>;

/** Long enough for a view to open, and for a number to count up to its value. */
const REST_MS = 1500;
/** After this time the view's animations have ended. */
const SHOW_MS = 6000;
const TIME = /\d:\d\d|\d+(天|小?时|分|秒)/;
const OVERLAYS: (ViewId | undefined)[] = ['mainUpUi', 'changePowerUi'];

const sheets = new Map<ViewId, readonly string[] | undefined>();
/** The texts of each view right after its constructor has run. */
const unfilled = new WeakMap<ViewUiBase, Texts>();
/** The first text of each label after its view was filled. Labels whose text has changed since are left out. */
const firstRead = new WeakMap<ViewUiBase, Texts>();
const seen = new WeakSet<DisplayObject>();

/**
 * The object's name. Rows are named by their first text as well as by their position, since an open list may keep an
 * order that a new one doesn't have.
 */
function nameOf(object: DisplayObject): string {
  if (object instanceof ViewUiBase) return object.constructor.name;
  if (!(object instanceof VRdBase) || object.itemIndex < 0) return object.name;
  return `row${object.itemIndex}(${textsIn(object)[0] ?? ''})`;
}

/** The texts in the given parts of the view. */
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
 * Reads the texts of the front view when the view or one of its pages first appears, before the player has chosen
 * anything. Later it drops the labels that have changed since then.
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

/** The texts that each open view shows now. */
export const readViews = () => new Map(candidates().map((view) => [view, textsOf(view)]));

const tabBars = (view: ViewUiBase) =>
  view
    .descendants()
    .filter((object) => object instanceof TabBar)
    .filter((bar) => bar.isShown);

/** Selects the given tabs. Returns whether any of them was not selected before. */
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
 * Returns the front view's labels that are out of date after the reconnect, or undefined if no view could be compared.
 * Ends in the city, because a view that was opened without its opener may not work.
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
  // Reads the view twice. Texts that differ between the two depend on chance.
  const fresh = await readAfresh(view.viewId, tab, tabs);
  const again = await readAfresh(view.viewId, tab, tabs);
  MainCtrl.gInst().selectMainFunc(funcGroup.city);
  return kept.flatMap(([path, text]) => {
    const due = fresh.get(path);
    const isStale = due && due !== text && due === again.get(path) && due !== unfilled.get(view)?.get(path);
    return isStale ? `After a reconnect ${path} reads "${text}", and opened afresh "${due}"` : [];
  });
}
