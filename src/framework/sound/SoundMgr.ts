import { Singleton } from '../core/Singleton';
import { SoundBank } from './SoundBank';
import type { SoundNode } from './SoundNode';

const MUSIC_PRE_PATH = 'assets/audio/music/';
const SOUND_PRE_PATH = 'assets/audio/sound/';

/**
 * Plays music and sounds by name. Music and sounds are off until the player's settings have arrived. Skill sounds are
 * on only while the campaign or a fight is shown.
 */
export class SoundMgr extends Singleton {
  private readonly music = new SoundBank(MUSIC_PRE_PATH, (name, node) => this.musicLoaded(name, node));
  private readonly sounds = new SoundBank(SOUND_PRE_PATH, (name, node) => this.soundLoaded(name, node));
  private readonly skillSounds = new Set<string>();
  /** The latest voice that each owner has asked for. */
  private readonly voices = new Map<object, string>();
  private readonly settings = { music: false, sound: false, skill: false, musicVol: 1, soundVol: 1 };
  private currentMusic: string | undefined;
  /** The music that is playing now. While `currentMusic` is still loading, this is the one before it. */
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

  /** Turns the skill sounds on. They still stay silent while all sounds are turned off. */
  resumeAllSkillSound(): void {
    this.change({ skill: true });
  }

  /**
   * Plays a sound. If it isn't loaded yet, it only starts to load and stays silent this time, since it would come too
   * late.
   */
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

  /**
   * Plays a hero's voice as soon as it has loaded, and ends the owner's previous one. The owner has to call
   * `removeFreeSoundUse` in the end.
   */
  playHeroFreeSound(heroModelId: number, owner: object): void {
    this.removeFreeSoundUse(owner);
    const name = `hero/${heroModelId}_f`;
    this.voices.set(owner, name);
    this.playSound(name);
  }

  /** Stops an owner's voice, and gives its file back. */
  removeFreeSoundUse(owner: object): void {
    const name = this.voices.get(owner);
    this.voices.delete(owner);
    if (name !== undefined && !this.hasOwner(name)) this.sounds.remove(name);
  }

  /**
   * Plays music in a loop. The previous music goes on until the new one has loaded. Music that is already playing
   * doesn't start again.
   */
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

  /** Removes music from memory. If it has to play on until the next music has loaded, it is removed after that. */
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
      // The player may have gone back before the next music had loaded. Then the music that is playing is still needed.
      this.dropsPlaying = false;
      return;
    }
    this.endPlaying();
    // Don't start the music while it is turned off. When the player turns it on, it should begin at the start.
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

  private hasOwner(name: string): boolean {
    return [...this.voices.values()].includes(name);
  }

  private musicLoaded(name: string, node: SoundNode): void {
    this.tuneMusic(node);
    if (name === this.currentMusic) this.startMusic(name, node);
  }

  private soundLoaded(name: string, node: SoundNode): void {
    this.tuneSound(name, node);
    if (this.hasOwner(name)) node.playSound();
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
