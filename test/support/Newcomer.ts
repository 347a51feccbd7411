import { expect } from '@playwright/test';
import { guideChain } from '#content/hub/guides.data';
import type { Point } from '#engine';
import type { ViewId } from '#framework/view/ViewConst';
import type { Player } from './Player';
import { selectTab } from './routes';

/** Long enough for a fight, which takes no taps. */
const FIGHT_MS = 180_000;
const FIGHT_GLANCE_MS = 3000;
/** A player who is shown nothing for longer than this is lost. */
const PATIENCE_MS = 15_000;
const GLANCE_MS = 700;
const HESITATION_MS = 2250;
const MOST_WAYS_OUT = 8;
/** For so long the tutorial leaves a player alone, who may well look into the city after that. */
const REST_MS = 121_000;
const BESIDE_POPUP = { x: 8, y: 200 };
/** What says "tap to close", or closes by a tap beside it. */
const RESULTS: ViewId[] = [
  'fightSuccessUi',
  'fightFailUi',
  'backpackGetAwardTipsUi',
  'guideRoleLevUi',
  'hgGainUi',
  'hgQuickUi',
];
/** What opens by itself and is closed by a button. */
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

/** Plays as somebody who knows nothing of the game, and does only what the screen asks. */
export class Newcomer {
  /** The guides whose steps it has been shown, in order, each with the numbers of those steps. */
  readonly shown = new Map<number, Set<number>>();

  constructor(readonly player: Player) {}

  async glance(): Promise<Glance> {
    await this.player.wait(GLANCE_MS, 100);
    return this.player.script<typeof import('../journeys/tutorial.page')>('tutorial').glance();
  }

  /** Obeys the screen until it shows what `isThere` looks for, and fails when it asks for nothing more. */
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

  /** Follows the tutorial until this guide has come and gone. */
  async finish(guideId: number): Promise<void> {
    await this.follow(({ guide }) => this.shown.has(guideId) && guide !== guideId);
  }

  /** Sits through a fight or a recruit's show, and taps its results away. */
  async watch(): Promise<void> {
    const isBusy = (view: ViewId) => [...RESULTS, ...DIALOGS].includes(view) || view.startsWith('recruitEffect');
    await this.follow(({ views, isFighting, guide }) => !isFighting && !guide && !views.some(isBusy));
  }

  /** Closes whatever a guide has left open, and goes back to the campaign. */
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
    // A reward says that a tap beside it will do. Where the tutorial points at it, it first waits for that.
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
    // Long enough for the skip button to show, which must not be in the way.
    await this.player.wait(HESITATION_MS, 250);
    await this.player.picture(name);
    await this.player.tapAt(finger);
  }
}
