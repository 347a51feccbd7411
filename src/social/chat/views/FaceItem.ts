/*
 * Loads and plays the animation of a face from the faces table.
 */
import { BONES_SGC, BonesAni, DATA_SGC, RES_SGC, TEX_SGC } from '#framework';
import { faces } from '../tables';

/** An animated face. Its origin is in its middle. */
export class FaceItem extends BonesAni {
  private faceId = 0;

  addModel(faceId: number): void {
    const name = faces.row(faceId)?.res_id;
    // ChatText calls this at each arrange, so an unchanged id must not load again.
    if (!name || faceId === this.faceId) return;
    const base = `${RES_SGC}face/${name}`;
    this.faceId = faceId;
    this.loadBones(base + BONES_SGC, base + DATA_SGC, base + TEX_SGC, name);
    this.playAni('stand1');
  }
}
