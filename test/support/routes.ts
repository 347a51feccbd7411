/** Common routes through the game. */
import { type EActivityId, EActType, EFuncType } from '#hub/city/NCityConst';
import { funcGroup } from '#hub/main/MainConst';
import type { Player } from './Player';

export interface EnterOptions {
  /** Any new name creates a new player. The account "veteran" has everything. */
  account?: string;
  config?: Record<string, unknown>;
  commands?: string[];
}

/** Goes from the login screen to the choice of a server. */
export async function chooseAccount(player: Player): Promise<void> {
  await player.type('loginUi', 'accountInput', player.account);
  await player.tap('loginUi', 'loginBtn');
  await player.sees('selectServerUi', '桃园结义');
}

/** Goes from the choice of a server to the main screen. Without the tutorial, a new role takes the suggested name. */
export async function startPlaying(player: Player): Promise<void> {
  await player.tap('selectServerUi', 'startBtn');
  await player.hides('loginBgUi');
  await player.wait(0);
  if (player.wantsTutorial || !(await player.views()).includes('guideNameUi')) return;
  await player.tap('guideNameUi', 'cp4');
  await player.hides('guideNameUi');
}

export async function enterGame(player: Player): Promise<void> {
  await chooseAccount(player);
  await startPlaying(player);
}

/** Taps a button of the bottom bar. */
export function selectTab(player: Player, tab: keyof typeof funcGroup): Promise<void> {
  return player.tap('mainUpUi', `funcBtn${funcGroup[tab] + 1}`);
}

/** Puts the strongest heroes into the line-up for ordinary fights. */
export async function fieldStrongest(player: Player): Promise<void> {
  await selectTab(player, 'hero');
  await player.tap('heroSystemUi', 'embattleBtn');
  await player.tap('embattleUi', 'autoBtn');
  await player.tap('embattleUi', 'saveBtn');
  await player.tap('embattleUi', 'closeBtn');
}

async function goToCity(player: Player): Promise<void> {
  await player.tap('mainUpUi', 'emptyBtn1');
}

/** Goes to the city, scrolls to a building and taps it. */
export async function openBuilding(player: Player, building: keyof typeof EFuncType): Promise<void> {
  const name = `func${EFuncType[building]}`;
  await goToCity(player);
  const x = (await player.box('cityMainUi', name))?.x ?? 0;
  await player.scrollTo('cityMainUi', 'funcScroll', name, { x: x < 0 ? -400 : 400, y: 0 });
  await player.tap('cityMainUi', name);
}

/** Goes to the city and taps one of the round buttons at its foot. */
export async function openSideButton(player: Player, button: keyof typeof EActType): Promise<void> {
  await goToCity(player);
  await player.tap('cityMainUi', `act${EActType[button]}`);
}

/** Goes to the city. Unfolds the activity buttons if this one is folded away. */
export async function showActivityButton(player: Player, button: keyof typeof EActivityId): Promise<void> {
  await goToCity(player);
  await player.shows('cityMainUi');
  const isFolded = (await player.count('cityMainUi', button)) === 0 && (await player.canTap('cityMainUi', 'foldBtn'));
  if (isFolded) await player.tap('cityMainUi', 'foldBtn');
}

/** Goes to the city and taps one of its activity buttons. */
export async function openActivityButton(player: Player, button: keyof typeof EActivityId): Promise<void> {
  await showActivityButton(player, button);
  await player.tap('cityMainUi', button);
}

/** The developer command that gives an item without a notice. */
export const give = (baseId: number, count = 1) => `获得物品 ${baseId} ${count}`;

/** Waits for the reward popup to show these texts, and closes it. */
export async function takeReward(player: Player, ...texts: string[]): Promise<void> {
  await player.shows('backpackGetAwardTipsUi');
  await player.sees('backpackGetAwardTipsUi', ...texts);
  await player.wait(1200);
  await player.tapAt({ x: 4, y: 4 });
  await player.hides('backpackGetAwardTipsUi');
}

/** Taps through the story that a guide is about to tell. */
export async function readStory(player: Player): Promise<void> {
  await player.shows('guideStoryUi');
  while ((await player.views()).includes('guideStoryUi')) await player.tap('guideStoryUi', 'guideGroup');
}

/** Answers the open question with yes. */
export const confirm = (player: Player) => player.tap('aletNormalUi', 'okBtn');

/** How long a fight may take. */
export const FIGHT_MS = 120_000;

/** Skips a fight as soon as the game allows it. */
export async function skipFight(player: Player): Promise<void> {
  await player.shows('stage', 'passBtn', FIGHT_MS);
  await player.tap('stage', 'passBtn');
}

/** Waits until the tutorial's pause is over, and goes to the city, where it continues. */
export async function playOn(player: Player): Promise<void> {
  await player.wait(121_000, 2000);
  const isGuided = (await player.views()).some((view) => view.startsWith('guide'));
  if (!isGuided) await selectTab(player, 'city');
}
