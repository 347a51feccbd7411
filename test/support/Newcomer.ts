import { expect } from '@playwright/test';
import { guideChain } from '#content/hub/guides.data';
import type { Point } from '#engine';
import type { ViewId } from '#framework/view/ViewConst';
import type { Player } from './Player';
import { selectTab } from './routes';

/** How long a fight may last before the test fails. */
const FIGHT_MS = 180_000;
const FIGHT_GLANCE_MS = 3000;
/** A player who is shown nothing new for longer than this does not know how to go on: the test fails. */
const PATIENCE_MS = 15_000;
const GLANCE_MS = 700;
const HESITATION_MS = 2250;
const MOST_WAYS_OUT = 8;
/** After some guides the tutorial pauses for this long. The player may then visit the city. */
const REST_MS = 121_000;
const BESIDE_POPUP = { x: 8, y: 200 };
/** Result views, which close when the player taps beside them. */
const RESULTS: ViewId[] = [
  'fightSuccessUi',
  'fightFailUi',
  'backpackGetAwardTipsUi',
  'guideRoleLevUi',
  'hgGainUi',
  'hgQuickUi',
];
/** Dialogs that open by themselves, and close by a button. */
const DIALOGS: ViewId[] = [
  'arenaFightSucUi',
  'arenaFightFailUi',
  'rechargeSuperUi',
  'songliGitUi',
  'oneGifUi',
  'rfmGifUi',
];

export type Glance = ReturnType<typeof import('../journeys/tutorial.page').glance>;

/** The entry of `Newcomer.shown` for a guide that has been played whole. */
export function everyStepOf(guideId: number): [number, Set<number>] {
  const [, , , ...steps] = guideChain.find(([id]) => id === guideId) ?? [];
  return [guideId, new Set(steps.keys())];
}

/** Plays like a person who knows nothing of the game and does only what the screen asks for. */
export class Newcomer {
  /** The guides that the player has seen, in order, each with the numbers of the steps shown. */
  readonly shown = new Map<number, Set<number>>();

  constructor(readonly player: Player) {}

  async glance(): Promise<Glance> {
    await this.player.wait(GLANCE_MS, 100);
    return this.player.script<typeof import('../journeys/tutorial.page')>('tutorial').glance();
  }

  /** Does what the screen asks for until `isThere` is true. Fails when the screen asks for nothing more. */
  async follow(isThere: (now: Glance) => boolean): Promise<Glance> {
    let last = '';
    let since = 0;
    for (;;) {
      const now = await this.glance();
      if (isThere(now)) return now;
      const place = `guide ${now.guide}, step ${now.step}, in ${now.views}${now.isFighting ? ', fighting' : ''}`;
      if (place !== last) {
        last = place;
        since = now.time;
      }
      const longest = now.isFighting ? FIGHT_MS : PATIENCE_MS + (now.guide ? 0 : REST_MS);
      expect(now.time - since, `stuck at ${place}`).toBeLessThan(longest);
      await this.obey(now);
    }
  }

  /** Follows the tutorial until this guide has been shown and has ended. */
  async finish(guideId: number): Promise<void> {
    await this.follow(({ guide }) => this.shown.has(guideId) && guide !== guideId);
  }

  /** Watches a fight, or the preview of a new hero, to its end. Then closes the results by tapping. */
  async watch(): Promise<void> {
    const isBusy = (view: ViewId) => [...RESULTS, ...DIALOGS].includes(view) || view.startsWith('recruitEffect');
    await this.follow(({ views, isFighting, guide }) => !isFighting && !guide && !views.some(isBusy));
  }

  /** Closes the views that a guide has left open, and returns to the campaign. */
  async goOn(): Promise<void> {
    const { player } = this;
    await this.watch();
    for (let tries = 0; !(await player.canTap('hangupUi', 'quickBtn')); tries++) {
      expect(tries, `no way back from ${await player.views()}`).toBeLessThan(MOST_WAYS_OUT);
      if (await player.canTap('travelUi', 'backBtn')) await player.tap('travelUi', 'backBtn');
      else if (await player.canTap('mainUpUi', 'funcBtn7')) await selectTab(player, 'fight');
      else await this.closeDialog();
      await this.watch();
    }
  }

  protected async obey({ guide, step, views, finger, isFighting, isBeforeReward }: Glance): Promise<void> {
    const { player } = this;
    const isAsked = DIALOGS.some((view) => views.includes(view));
    const isStory = views.includes('guideStoryUi');
    // A tap beside the reward popup closes it. But if a guide is about to point at the popup, wait for its finger
    // first.
    const isReward = views.includes('backpackGetAwardTipsUi');
    const place = finger && isReward ? BESIDE_POPUP : finger;
    const isResult = RESULTS.some((view) => views.includes(view)) && !(isReward && isBeforeReward);
    if (isStory || finger) this.shown.set(guide, (this.shown.get(guide) ?? new Set<number>()).add(step));
    if (isStory) await player.tap('guideStoryUi', 'guideGroup');
    else if (isFighting) await player.wait(FIGHT_GLANCE_MS, 200);
    else if (place) await this.tapHole(place, `guideUi-${guide}-${step}`);
    else if (views.includes('heroPreviewUi')) await player.tap('heroPreviewUi', 'okBtn');
    else if (isResult) await player.tapAt(BESIDE_POPUP);
    else if (isAsked) await this.closeDialog();
    else if (await player.canTap('recruitEffectUi', 'confirmBtn')) await player.tap('recruitEffectUi', 'confirmBtn');
    else if (!guide && (await player.canTap('mainUpUi', 'emptyBtn1'))) await this.rest();
  }

  private async rest(): Promise<void> {
    await this.player.wait(REST_MS, 2000);
    await this.player.tap('mainUpUi', 'emptyBtn1');
  }

  private async closeDialog(): Promise<void> {
    const { player } = this;
    for (const way of ['closeBtn', { text: '确定' }]) {
      const dialog = (await player.views()).at(-1) ?? 'stage';
      if (await player.canTap(dialog, way)) return player.tap(dialog, way);
    }
    await player.tapAt(BESIDE_POPUP);
  }

  private async tapHole(finger: Point, name: string): Promise<void> {
    // After this wait the skip button shows. If it covers the target, the tap misses and the test fails.
    await this.player.wait(HESITATION_MS, 250);
    await this.player.picture(name);
    await this.player.tapAt(finger);
  }
}
