import { clock, host, loader } from '#engine';
import { contain, report } from '#engine/report';
import { setTimeZone } from '#engine/time/calendar';
import { NetMgr } from '#net/NetMgr';
import { loadFonts, loadTheme, setAssetRoot } from '#ui';
import { GameConfig } from '../config/GameConfig';
import { VersionController } from '../config/VersionController';
import { RESOURCE_ROOT } from '../config/versions';
import { CtrlBase } from '../core/CtrlBase';
import { GlobalCtrl } from '../global/GlobalCtrl';
import { featuresPort, platformPort } from '../ports';
import { EResHttpItemType } from '../res/NResMgrConst';
import { Prefetch } from '../res/Prefetch';
import { ResMgr } from '../res/ResMgr';
import { SoundMgr } from '../sound/SoundMgr';
import { pause, tryAgain } from '../util/tryAgain';
import { GameWorld } from '../world/GameWorld';
import { LATER_GROUP, type LoadEvents, PRE_LOAD_ANI_ID_GROUP, PRE_LOAD_SOUND_GROUP } from './LoadConst';
import { LoadFailure } from './LoadFailure';
import { EStateGroup, StateMgr } from './StateMgr';

const START_GROUP = 'gameStartRes';
const GAME_GROUP = 'firstLoadRes';
/** How long the modes wait after the city has opened, so that the city's own icons load first. */
const CITY_PICTURES_MS = 3000;
/**
 * How long the progress bar waits for a font when everything else has loaded. If the font comes later, texts are drawn
 * again.
 */
const FONT_PATIENCE_MS = 3000;

/** Loads the files for the start state and the load state. If loading keeps failing, the player can try again. */
export class LoadCtrl extends CtrlBase<LoadEvents> {
  private hasEnteredWorld = false;
  /**
   * Counts how often the load state was entered, so that an earlier run doesn't go on after the state was left or
   * entered again.
   */
  private loadRun = 0;
  private failure: LoadFailure | undefined;

  constructor() {
    super();
    loader.on('groupProgress', (group, loaded, total) => {
      if (group === GAME_GROUP) this.sendEvent('UPDATE_PROGRESS_EVENT', Math.floor((loaded / total) * 100));
    });
    NetMgr.gInst().on('socketclose', this.closeFailure, this);
  }

  /** Runs the start state. Loads the version list, the resource configuration, the theme and the group "preload". */
  async loadBaseResAndTheme(): Promise<void> {
    if (!(await tryAgain(() => this.loadStartFiles()))) {
      LoadFailure.show('游戏启动失败', () => this.loadBaseResAndTheme());
      return;
    }
    // An old web view may not know the server's time zone. The device's own time zone is used then.
    contain("The server's time zone", () => setTimeZone(GameConfig.gInst().getDynamicValue('timeZone')));
    ResMgr.gInst().initMgr();
    setAssetRoot(ResMgr.gInst().getResAbsolutePath(''));
    platformPort.start();
  }

  /**
   * Ends the start state, once the app's shell has reported the height of the notch. The layout doesn't leave room for
   * the notch.
   */
  finishLoadGameRes(_notchHeight = 0): void {
    if (this.hasEnteredWorld) return;
    this.hasEnteredWorld = true;
    GameWorld.instance.startEnterWorld();
    StateMgr.gInst().setState(host.isNative ? EStateGroup.update : EStateGroup.login);
    host.closeLoadingView();
    platformPort.activeDevice();
    // Everything is silent until the player's settings have arrived, which is after entering the game.
    const sound = SoundMgr.gInst();
    sound.quietMusic();
    sound.quietSound();
    // Load the sound of a button right away: browsers allow sound from the player's first tap on, but only if a sound
    // is ready by then.
    sound.loadSound('ui/btnclick');
    // Load this sound early, too: in the city, the player may tap before the other sounds have loaded.
    sound.loadSound('ui/viewclick');
  }

  /**
   * Runs the load state. Loads the shared sheets, fonts and tables behind the progress bar, and then enters the game.
   */
  async loadGameRes(): Promise<void> {
    const run = ++this.loadRun;
    this.showView('loadUi');
    const loaded = await this.loadGameFiles();
    const isOutdated = !loaded && (await this.isOutdated());
    if (!this.isLoading(run)) return;
    if (!loaded) {
      // If the connection was lost, reconnecting leads back to this state or asks the player, so don't ask here.
      if (!NetMgr.gInst().isConnecting()) return;
      this.failure = LoadFailure.show('游戏资源加载失败', () => (isOutdated ? host.reload() : this.loadGameRes()));
      return;
    }
    platformPort.checkIsCreateRole();
    // Load more fonts while waiting for the server's answer. Nothing else is loading now, and the screens after the
    // city need these fonts.
    void loadFonts('later');
  }

  /**
   * Closes the progress bar and the question whether to try again. Called when the load state ends, and also when it
   * begins anew after a reconnect.
   */
  leaveLoadState(): void {
    this.closeFailure();
    this.closeView('loadUi');
  }

  /**
   * While the player looks at the login screen: prefetches everything that the load state would wait for, and what is
   * needed soon after.
   */
  prefetchGame(): void {
    Prefetch.gInst().add(
      // The notices and window titles of the login screen need these fonts.
      () => loadFonts('game'),
      () => featuresPort.ready(),
      () => this.loadGameFiles(),
      () => loadFonts('later'),
      () => SoundMgr.gInst().loadMusic('city'),
      () => featuresPort.loadModes(),
      () => loadFonts('titles'),
    );
  }

  /**
   * Once the city has opened: prefetches the small sounds, then what other screens need, and last the font for typed
   * text.
   */
  prefetchRest(): void {
    // The modes and titles are needed soon, so don't put them into the prefetch queue. It waits for the pictures of the
    // heroes that march behind the city, which can keep a slow line busy for half a minute.
    clock.after(CITY_PICTURES_MS, () => void featuresPort.loadModes().then(() => loadFonts('titles')));
    const prefetch = Prefetch.gInst();
    prefetch.add(() => loadFonts('names'));
    if (GameConfig.gInst().getDynamicValue('preload') === 0) return;
    const sound = SoundMgr.gInst();
    const { res } = GlobalCtrl.gInst();
    prefetch.add(
      ...PRE_LOAD_SOUND_GROUP.map((name) => () => sound.loadSound(name)),
      ...loader.keysOf(LATER_GROUP).map((key) => () => loader.load(key)),
      ...PRE_LOAD_ANI_ID_GROUP.map((id) => () => res.preLoadAniRes(id, EResHttpItemType.uiEft, true)),
      () => sound.loadMusic('fight'),
      () => loadFonts('full'),
    );
  }

  /** Whether the game's files are gone because the site has been built anew. Only a reload of the page helps then. */
  private async isOutdated(): Promise<boolean> {
    const isGone = loader.keysOf(GAME_GROUP).some((key) => loader.isGone(key));
    return isGone && VersionController.gInst().isOutdated();
  }

  private closeFailure(): void {
    this.failure?.close();
    this.failure = undefined;
  }

  private async loadGameFiles(): Promise<boolean> {
    loader.createGroup(GAME_GROUP, ['base', 'num', 'config']);
    const fonts = loadFonts('game');
    const loaded = await tryAgain(() => loader.loadGroup(GAME_GROUP));
    if (loaded) await Promise.race([fonts, pause(FONT_PATIENCE_MS)]);
    return loaded;
  }

  private isLoading(run: number): boolean {
    return run === this.loadRun && StateMgr.gInst().isCurState(EStateGroup.load);
  }

  private async loadStartFiles(): Promise<boolean> {
    try {
      await loader.loadConfig(`${RESOURCE_ROOT}default.res.json`, RESOURCE_ROOT);
      loader.createGroup(START_GROUP, ['preload']);
      const [loaded] = await Promise.all([loader.loadGroup(START_GROUP), loadTheme()]);
      return loaded;
    } catch (error) {
      report('Could not load the start files', error);
      return false;
    }
  }
}
