import { clock, host, loader } from '#engine';
import { contain, report } from '#engine/report';
import { setTimeZone } from '#engine/time/calendar';
import { NetMgr } from '#net/NetMgr';
import { loadFonts, loadTheme, setAssetRoot } from '#ui';
import { GameConfig } from '../config/GameConfig';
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
/** The city's own icons go first. */
const CITY_PICTURES_MS = 3000;
/** How long the progress bar waits for a font alone: texts are drawn again when it comes. */
const FONT_PATIENCE_MS = 3000;

/** Loads what the start state and the load state need. A step that keeps failing is offered again. */
export class LoadCtrl extends CtrlBase<LoadEvents> {
  private hasEnteredWorld = false;
  /** Counts the runs of the load state, so that one which was left or restarted does not finish. */
  private loadRun = 0;
  private failure: LoadFailure | undefined;

  constructor() {
    super();
    loader.on('groupProgress', (group, loaded, total) => {
      if (group === GAME_GROUP) this.sendEvent('UPDATE_PROGRESS_EVENT', Math.floor((loaded / total) * 100));
    });
    NetMgr.gInst().on('socketclose', this.closeFailure, this);
  }

  /** The start state: version list, resource configuration, theme and the group "preload". */
  async loadBaseResAndTheme(): Promise<void> {
    if (!(await tryAgain(() => this.loadStartFiles()))) {
      LoadFailure.show('游戏启动失败', () => this.loadBaseResAndTheme());
      return;
    }
    // An old web view may not know the zone. Then the device's own stands in.
    contain("The server's time zone", () => setTimeZone(GameConfig.gInst().getDynamicValue('timeZone')));
    ResMgr.gInst().initMgr();
    setAssetRoot(ResMgr.gInst().getResAbsolutePath(''));
    platformPort.start();
  }

  /** Ends the start state, once the shell has told the notch height. The fit leaves no room for the notch. */
  finishLoadGameRes(_notchHeight = 0): void {
    if (this.hasEnteredWorld) return;
    this.hasEnteredWorld = true;
    GameWorld.instance.startEnterWorld();
    StateMgr.gInst().setState(host.isNative ? EStateGroup.update : EStateGroup.login);
    host.closeLoadingView();
    platformPort.activeDevice();
    // The player's settings, which come after entering the game, decide whether anything is heard.
    const sound = SoundMgr.gInst();
    sound.quietMusic();
    sound.quietSound();
    // A browser lets the page be heard from the player's first tap on, if there is a sound by then.
    sound.loadSound('ui/btnclick');
    // And in the city a tap may come before all that is fetched there.
    sound.loadSound('ui/viewclick');
  }

  /** The load state: the shared sheets, fonts and tables behind the progress view, then the role. */
  async loadGameRes(): Promise<void> {
    const run = ++this.loadRun;
    this.showView('loadUi');
    const loaded = await this.loadGameFiles();
    if (!this.isLoading(run)) return;
    if (!loaded) {
      // A lost connection comes back to this state, or asks the player itself.
      if (!NetMgr.gInst().isConnecting()) return;
      this.failure = LoadFailure.show('游戏资源加载失败', () => this.loadGameRes());
      return;
    }
    platformPort.checkIsCreateRole();
    // Until the server has answered the line has nothing else to carry, and any text may follow the city.
    void loadFonts('later');
  }

  /** The load state is left, or entered anew by a reconnect. What it asks the player no longer matters. */
  leaveLoadState(): void {
    this.closeFailure();
    this.closeView('loadUi');
  }

  /** While the player looks at the login screen: all that the load state would otherwise wait for, and what is next. */
  prefetchGame(): void {
    Prefetch.gInst().add(
      () => featuresPort.ready(),
      () => this.loadGameFiles(),
      () => loadFonts('later'),
      () => SoundMgr.gInst().loadMusic('city'),
      () => featuresPort.loadModes(),
      () => loadFonts('titles'),
    );
  }

  /** Once the city shows: first the small sounds, then what other screens draw with, last what players may type. */
  prefetchRest(): void {
    // Behind the city the march can keep a slow line busy for half a minute, and these are missed before that.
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
