/*
 * Builds the looping animations once, then lets events from `LoginCtrl` change the texts, the logo
 * and the background. Logo and background each have a built-in form and a remote one, and showing
 * one hides the other. Remote pictures go through `showRemote`, which releases the image's
 * previous picture before it loads the next.
 */
import type { Point, Texture } from '#engine';
import { assign } from '#engine/assign';
import { EResHttpItemType, EResHttpType } from '#framework/res/NResMgrConst';
import { ResMgr } from '#framework/res/ResMgr';
import { ViewUiBase } from '#framework/view/ViewUiBase';
import { GameWorld } from '#framework/world/GameWorld';
import type { Image } from '#ui';
import { DUEL, EMBERS, LANTERN_LIGHT } from '../animationFiles';
import { LoginCtrl } from '../LoginCtrl';
import { loopingClip, loopingSkeleton } from './animations';
import { skin } from './LoginBgUi.skin';

/**
 * The shadow-play stage behind the update, the login and the loading bar. A channel may replace it with its own art.
 */
export class LoginBgUi extends ViewUiBase.of(skin) {
  /**
   * Holds, for each image, the function that releases the remote picture it was last given.
   */
  private readonly releases = new Map<Image, () => void>();

  protected override onCreate(): void {
    const { bonesGroup, brLb } = this.parts;
    const puppets = loopingSkeleton(DUEL, 'armatureName', 'animation');
    // The children are placed in the scene's own 720 by 1280 units, so y 1280 is its bottom edge
    // and x 720 its right edge.
    assign(bonesGroup.addChild(loopingClip(LANTERN_LIGHT)), { scale: 4 });
    assign(bonesGroup.addChild(puppets), { scale: 2, y: 1280 });
    assign(bonesGroup.addChild(loopingClip(EMBERS)), { scale: 4, x: 720, y: 1280 });
    this.coverWindow();

    const ctrl = LoginCtrl.gInst();
    this.aDEvtLit(ctrl, 'BR', (text) => {
      brLb.text = text;
    });
    this.aDEvtLit(ctrl, 'UPDATE_LOGIN_WARING_EVT', this.showWarnings);
    this.aDEvtLit(ctrl, 'UPDATE_LOGO_EVT', this.showLogo);
    this.aDEvtLit(ctrl, 'UPDATE_LOGIN_BG_EVT', this.showBackground);
  }

  /**
   * The scale of the scene depends on the window, so it is set again after each resize, as well as
   * once on creation.
   */
  override resize(width: number, height: number): void {
    super.resize(width, height);
    this.coverWindow();
  }

  private coverWindow(): void {
    this.parts.scene.scaleX = this.parts.scene.scaleY = GameWorld.reverseUiScale;
  }

  /**
   * A missing or empty text leaves the line as it is, so one warning can be changed without the
   * other.
   */
  private showWarnings([first, second]: readonly string[]): void {
    if (first) this.parts.warningOne.text = first;
    if (second) this.parts.warningTwo.text = second;
  }

  /**
   * `name` is an address or the name of a built-in picture, depending on `isAddress`. For a
   * built-in one, `showRemote` gets no address and thereby clears the channel's logo. Without a
   * position the channel logo stays where it was.
   */
  private showLogo(name: string, isAddress: boolean, position: Point | undefined): void {
    const { logoImg, channelLogoImg } = this.parts;
    logoImg.visible = !isAddress;
    if (!isAddress) logoImg.source = name;
    Object.assign(channelLogoImg, position);
    this.showRemote(channelLogoImg, isAddress ? name : undefined, EResHttpType.map);
  }

  private showBackground(address: string | undefined): void {
    const { bgImg, bonesGroup, channelbgImg } = this.parts;
    // The animations belong to the built-in picture, so they come and go with it. They first
    // appear when this event arrives without an address.
    bgImg.visible = bonesGroup.visible = !address;
    this.showRemote(channelbgImg, address, EResHttpType.icon);
  }

  /**
   * Loads a picture from an address, and hides the image until it has arrived. Without an address, it only releases the
   * previous picture.
   */
  private showRemote(image: Image, address: string | undefined, channel: EResHttpType): void {
    this.releases.get(image)?.();
    // Hiding comes before the check for an address, so that a released picture is no longer drawn
    // in either case.
    image.visible = false;
    image.texture = undefined;
    if (!address) return;
    const res = ResMgr.gInst();
    const release = this.own(() => res.removeGameRemoteRes(address, image));
    this.releases.set(image, release);
    res.loadGameRemoteRes(address, channel, EResHttpItemType.icon, image, (texture: Texture | undefined) => {
      image.texture = texture;
      // If no texture arrives, the image stays hidden.
      image.visible = texture !== undefined;
    });
  }
}
