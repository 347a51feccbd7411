const VARYINGS = `
varying vec4 vPlaces;
varying vec4 vColor;
varying vec4 vSwitches;`;

/**
 * `aPlaces` holds the positions in the image and in the mask. `aSwitches` holds the image's texture slot, and whether
 * the vertex glows, uses the colour matrix and is masked.
 */
export const vertexShader = `
attribute vec2 aPosition;
attribute vec4 aPlaces;
attribute vec4 aColor;
attribute vec4 aSwitches;
uniform vec4 uProjection;
${VARYINGS}
void main() {
  gl_Position = vec4(aPosition * uProjection.xy + uProjection.zw, 0.0, 1.0);
  vPlaces = aPlaces;
  vColor = vec4(aColor.rgb * aColor.a, aColor.a);
  vSwitches = vec4(aSwitches.x * 255.0, aSwitches.yzw);
}`;

/**
 * The graphics card draws a shrunk image from one of several smaller copies. This makes it choose a larger copy, which
 * looks sharper.
 */
const MIP_BIAS = -0.6;

/** An image that is drawn at a smaller scale than this is drawn from its smaller copies, if it has any. */
export const LEAST_SCALE_WITHOUT_COPIES = 2 ** MIP_BIAS;

/**
 * Builds the shader that colours the pixels. It has a texture slot for each of `images` images, and one more for the
 * mask. Colours are premultiplied, so a colour with an alpha of 0 is added to what lies behind it.
 */
export function fragmentShader(images: number): string {
  const lookups = Array.from(
    { length: images },
    (_, slot) => `if (vSwitches.x < ${slot}.5) color = texture2D(uImages[${slot}], vPlaces.xy, ${MIP_BIAS});`,
  );
  return `
uniform sampler2D uImages[${images + 1}];
uniform mat4 uColorMatrix;
uniform vec4 uColorOffset;
${VARYINGS}
void main() {
  vec4 color = vec4(1.0);
  ${lookups.join('\n  else ')}
  if (vSwitches.z > 0.5 && color.a > 0.0) {
    color = clamp(vec4(color.rgb / color.a, color.a) * uColorMatrix + uColorOffset, 0.0, 1.0);
    color.rgb *= color.a;
  }
  if (vSwitches.w > 0.5) color *= texture2D(uImages[${images}], vPlaces.zw).a;
  color *= vColor;
  gl_FragColor = vec4(color.rgb, color.a * (1.0 - vSwitches.y));
}`;
}
