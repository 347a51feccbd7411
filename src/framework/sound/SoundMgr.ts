import { Singleton } from '../core/Singleton';
import { SoundBank } from './SoundBank';
import type { SoundNode } from './SoundNode';

const MUSIC_PRE_PATH = 'assets/audio/music/';
const SOUND_PRE_PATH = 'assets/audio/sound/';

/** Music and sound effects by name. All three switches start off, until the player's settings arrive. */
export class SoundMgr extends Singleton {
  private readonly music = new SoundBank(MUSIC_PRE_PATH, (name, node) => this.musicLoaded(name, node));
  private readonly sounds = new SoundBank(SOUND_PRE_PATH, (name, node) => this.soundLoaded(name, node));
  private readonly skillSounds = new Set<string>();
  /** The voice that each owner asked for last. */
  private readonly voices = new Map<object, string>();
  private readonly settings = { music: false, sound: false, skill: false, musicVol: 1, soundVol: 1 };
  private currentMusic: string | undefined;
  /** The music that plays: the last one, until the current one is loaded. */
  private playingMusic: string | undefined;
  private dropsPlaying = false;

  set soundVol(soundVol: number) {
    this.change({ soundVol });
  }

  set musicVol(musicVol: number) {
    this.change({ musicVol });
  }

  quietSound(): void {
    this.change({ sound: false });
  }

  resumeSound(): void {
    this.change({ sound: true });
  }

  quietMusic(): void {
    this.change({ music: false });
  }

  resumeMusic(): void {
    this.change({ music: true });
    if (this.currentMusic !== undefined) this.playMusic(this.currentMusic);
  }

  quietAllSkillSound(): void {
    this.change({ skill: false });
  }

  /** Skill sounds are heard only while the sound switch is on too. */
  resumeAllSkillSound(): void {
    this.change({ skill: true });
  }

  /** An effect that is not loaded starts loading and stays silent this time, since it would come too late. */
  playSound(name: string): void {
    const node = this.sounds.nodes.get(name);
    if (node) node.playSound();
    else this.sounds.load(name);
  }

  loadSound(name: string): void {
    this.sounds.load(name);
  }

  isSoundInCache(name: string): boolean {
    return this.sounds.nodes.has(name);
  }

  removeSoundCache(name: string): void {
    if (this.isSoundInCache(name)) this.sounds.remove(name);
  }

  playSkillSound(name: string): void {
    this.skillSounds.add(name);
    this.playSound(name);
  }

  loadSkillSound(name: string): void {
    this.skillSounds.add(name);
    this.loadSound(name);
  }

  removeAllSkillSound(): void {
    for (const name of this.skillSounds) this.sounds.remove(name);
    this.skillSounds.clear();
  }

  /** Plays a hero's voice once it is loaded, in place of the owner's last. The owner calls `removeFreeSoundUse`. */
  playHeroFreeSound(heroModelId: number, owner: object): void {
    this.removeFreeSoundUse(owner);
    const name = `hero/${heroModelId}_f`;
    this.voices.set(owner, name);
    this.playSound(name);
  }

  /** Stops and releases an owner's voice. */
  removeFreeSoundUse(owner: object): void {
    const name = this.voices.get(owner);
    this.voices.delete(owner);
    if (name !== undefined && !this.isVoice(name)) this.sounds.remove(name);
  }

  /** Loops the music in place of the last, which plays until this one is loaded. The current one does not restart. */
  playMusic(name: string): void {
    const node = this.music.nodes.get(name);
    this.currentMusic = name;
    if (node) this.startMusic(name, node);
    else this.music.load(name);
  }

  loadMusic(name: string): void {
    this.music.load(name);
  }

  stopMusic(): void {
    this.endPlaying();
    this.currentMusic = undefined;
  }

  /** What only plays until the current music is loaded is dropped then. */
  removeMusicCache(name: string): void {
    if (!this.music.nodes.has(name)) return;
    if (name === this.playingMusic && name !== this.currentMusic) {
      this.dropsPlaying = true;
      return;
    }
    this.music.remove(name);
    if (name === this.currentMusic) this.currentMusic = this.playingMusic = undefined;
  }

  private startMusic(name: string, node: SoundNode): void {
    if (name === this.playingMusic) {
      // It may be wanted again before the other one was loaded.
      this.dropsPlaying = false;
      return;
    }
    this.endPlaying();
    // Switched off, it would be in its middle when it is first heard.
    if (!this.settings.music) return;
    this.playingMusic = name;
    node.playMusic();
  }

  private endPlaying(): void {
    if (this.playingMusic !== undefined) {
      if (this.dropsPlaying) this.music.remove(this.playingMusic);
      else this.music.nodes.get(this.playingMusic)?.stopMusic();
    }
    this.playingMusic = undefined;
    this.dropsPlaying = false;
  }

  private isVoice(name: string): boolean {
    return [...this.voices.values()].includes(name);
  }

  private musicLoaded(name: string, node: SoundNode): void {
    this.tuneMusic(node);
    if (name === this.currentMusic) this.startMusic(name, node);
  }

  private soundLoaded(name: string, node: SoundNode): void {
    this.tuneSound(name, node);
    if (this.isVoice(name)) node.playSound();
  }

  private change(settings: Partial<SoundMgr['settings']>): void {
    Object.assign(this.settings, settings);
    for (const node of this.music.nodes.values()) this.tuneMusic(node);
    for (const [name, node] of this.sounds.nodes) this.tuneSound(name, node);
  }

  private tuneMusic(node: SoundNode): void {
    node.muted = !this.settings.music;
    node.volume = this.settings.musicVol;
  }

  private tuneSound(name: string, node: SoundNode): void {
    node.muted = !this.settings.sound || (this.skillSounds.has(name) && !this.settings.skill);
    node.volume = this.settings.soundVol;
  }
}
