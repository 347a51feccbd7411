// Lets the rendering library run on pages whose content security policy forbids it to build functions from text.
import 'pixi.js/unsafe-eval';
import {
  Buffer,
  BufferUsage,
  Geometry,
  GlProgram,
  RenderContainer,
  RenderTexture,
  Shader,
  State,
  Texture,
  TextureSource,
  Ticker,
  UniformGroup,
  WebGLRenderer,
} from 'pixi.js';
import type { ColorMatrix } from '../color';
import { createCanvas, type Drawing, type PixelSource, Pixels, RIM } from '../display/Pixels';
import { type Batch, type DrawList, WORDS_PER_QUAD, WORDS_PER_VERTEX } from './DrawList';
import { SHELF_SIDE, Shelf } from './Shelf';
import { fragmentShader, vertexShader } from './shaders';

const BACKGROUND = 0x1d1613;
const QUAD_CORNERS = [0, 1, 2, 0, 2, 3];

function quadIndices(quads: number): Uint32Array {
  return new Uint32Array(quads * 6).map((_, at) => Math.floor(at / 6) * 4 + (QUAD_CORNERS[at % 6] ?? 0));
}

const pixelsOf = ({ width, height, draw }: Drawing): ImageData => draw().getImageData(0, 0, width, height);

/** Hands draw lists to the graphics card. This is the only file that knows the rendering library. */
export class Renderer {
  /** How many images one draw call can use, besides the `shelf` (the texture with all small images) and a mask. */
  readonly imagesPerBatch: number;
  readonly shelf = new Shelf();
  private readonly shelfSource = new TextureSource({
    width: SHELF_SIDE,
    height: SHELF_SIDE,
    autoGarbageCollect: false,
  });
  private readonly scratch = createCanvas(1, 1, true);
  private readonly sources = new WeakMap<Pixels, TextureSource>();
  private readonly vertices = new Buffer({ data: new Int32Array(1), usage: BufferUsage.VERTEX, shrinkToFit: false });
  private readonly indices = new Buffer({ data: quadIndices(1), usage: BufferUsage.INDEX });
  private readonly projection = new Float32Array(4);
  private readonly colorMatrix = new Float32Array(16);
  private readonly colorOffset = new Float32Array(4);
  private readonly state = State.for2d();
  private readonly scene = new RenderContainer({ render: () => this.drawBatches() });
  private readonly uniforms: UniformGroup;
  /** The texture unit of each image slot in the shader. */
  private readonly units: UniformGroup;
  private readonly unitsOfSlots: Int32Array;
  /**
   * For how many draw calls at once the card has enough texture units: 1 or 2. With 2, draw calls alternate between two
   * sets of units, so that not every call has to bind all its images again.
   */
  private readonly turns: number;
  private readonly geometry: Geometry;
  private readonly shader: Shader;
  private shownColorMatrix: ColorMatrix | undefined;
  private batches: readonly Batch[] = [];

  private constructor(
    private readonly gl: WebGLRenderer,
    /** One black pixel, decoded like every picture. When it has turned blank, so have all pictures. */
    private readonly mark: Pixels,
  ) {
    const slots = Math.min(16, gl.limits.maxBatchableTextures);
    this.imagesPerBatch = slots - 2;
    this.turns = gl.gl.getParameter(gl.gl.MAX_COMBINED_TEXTURE_IMAGE_UNITS) < 2 * slots ? 1 : 2;
    this.unitsOfSlots = new Int32Array(slots).map((_, slot) => slot);
    this.units = new UniformGroup(
      { uImages: { value: this.unitsOfSlots, type: 'i32', size: slots } },
      { isStatic: true },
    );
    const attribute = { buffer: this.vertices, stride: WORDS_PER_VERTEX * 4 };
    this.geometry = new Geometry({
      attributes: {
        aPosition: { ...attribute, format: 'float32x2', offset: 0 },
        aPlaces: { ...attribute, format: 'float32x4', offset: 8 },
        aColor: { ...attribute, format: 'unorm8x4', offset: 24 },
        aSwitches: { ...attribute, format: 'unorm8x4', offset: 28 },
      },
      indexBuffer: this.indices,
    });
    this.uniforms = new UniformGroup(
      {
        uProjection: { value: this.projection, type: 'vec4<f32>' },
        uColorMatrix: { value: this.colorMatrix, type: 'mat4x4<f32>' },
        uColorOffset: { value: this.colorOffset, type: 'vec4<f32>' },
      },
      { isStatic: true },
    );
    // Ask for high precision: medium is too coarse to address single pixels of a large atlas on a phone.
    const program = { vertex: vertexShader, fragment: fragmentShader(slots - 1), preferredFragmentPrecision: 'highp' };
    this.shader = new Shader({
      glProgram: new GlProgram(program),
      resources: { uniforms: this.uniforms, units: this.units },
    });
  }

  static async create(canvas: HTMLCanvasElement): Promise<Renderer> {
    const gl = new WebGLRenderer();
    await gl.init({ canvas, background: BACKGROUND, antialias: false, resolution: 1, skipExtensionImports: true });
    // Stop the library's own ticker, which would request frames for ever. `draw` updates it, which is enough for the
    // library's cleaning up.
    Ticker.system.stop();
    const mark = await createImageBitmap(new ImageData(new Uint8ClampedArray([0, 0, 0, 255]), 1, 1));
    return new Renderer(gl, new Pixels(mark));
  }

  /** Whether all decoded pictures have turned blank, as happens when a phone ends its graphics process. */
  get hasLostPictures(): boolean {
    return this.mark.alphaAt(0, 0) === 0;
  }

  /** Prepares a restored graphics context, which has lost all textures and their texture units. */
  contextRestored(): void {
    this.shelf.clear();
    for (let unit = 0; unit < this.turns * this.unitsOfSlots.length; unit++) this.gl.texture.bind(Texture.EMPTY, unit);
  }

  resize(width: number, height: number): void {
    this.gl.resize(width, height);
  }

  draw(list: DrawList): void {
    this.project(2 / this.gl.width, -2 / this.gl.height, 1);
    this.upload(list);
    this.gl.render({ container: this.scene });
    Ticker.system.update();
  }

  /** Sets whether the graphics card keeps its copies of these images for as long as nothing draws them. */
  setKept(images: Iterable<Pixels>, isKept: boolean): void {
    for (const image of images) {
      const source = this.sources.get(image);
      if (source) source.autoGarbageCollect = !isKept;
    }
  }

  /** Draws into a plain canvas. Hit tests can read it, and it survives a lost graphics context. */
  capture(list: DrawList, width: number, height: number): HTMLCanvasElement {
    const target = RenderTexture.create({ width, height });
    this.project(2 / width, 2 / height, -1);
    this.upload(list);
    this.gl.render({ container: this.scene, target, clear: true, clearColor: [0, 0, 0, 0] });
    const context = createCanvas(width, height, true);
    const image = context.createImageData(width, height);
    const { data } = image;
    data.set(this.gl.texture.getPixels(target).pixels);
    target.destroy(true);
    // The card multiplies colours by their opacity, and a canvas expects them without that.
    for (let at = 0; at < data.length; at++) {
      if (at % 4 < 3) data[at] = ((data[at] ?? 0) * 255) / (data[at | 3] || 255);
    }
    context.putImageData(image, 0, 0);
    return context.canvas;
  }

  private upload(list: DrawList): void {
    if (this.indices.data.length < list.quads * 6) this.indices.data = quadIndices(list.words.length / WORDS_PER_QUAD);
    this.vertices.setDataWithSize(list.words, list.quads * WORDS_PER_QUAD, true);
    this.batches = list.batches;
    const arrivals = this.shelf.arrivals.splice(0);
    if (arrivals.length === 0) return;
    // Unbind the shelf first: binding a texture that is already bound would not make its unit the active one.
    this.gl.texture.unbind(this.shelfSource);
    this.gl.texture.bind(this.shelfSource, 0);
    for (const pixels of arrivals) this.copyToShelf(pixels);
  }

  private project(scaleX: number, scaleY: number, top: number): void {
    const { projection } = this;
    if (projection[0] === Math.fround(scaleX) && projection[1] === Math.fround(scaleY)) return;
    projection.set([scaleX, scaleY, -1, top]);
    this.uniforms.update();
  }

  private copyToShelf({ source, slot }: Pixels): void {
    if (!source || !slot) return;
    const { gl } = this.gl;
    if (!('draw' in source)) {
      const x = slot.x - RIM;
      const y = slot.y - RIM;
      gl.texSubImage2D(gl.TEXTURE_2D, 0, x, y, gl.RGBA, gl.UNSIGNED_BYTE, this.withRim(source));
    } else if (this.gl.context.webGLVersion === 1) {
      gl.texSubImage2D(gl.TEXTURE_2D, 0, slot.x, slot.y, gl.RGBA, gl.UNSIGNED_BYTE, pixelsOf(source));
    } else {
      // Pass the canvas itself. Reading out its pixels first would take several times as long.
      const { width, height } = source;
      const { canvas } = source.draw();
      gl.texSubImage2D(gl.TEXTURE_2D, 0, slot.x, slot.y, width, height, gl.RGBA, gl.UNSIGNED_BYTE, canvas);
    }
  }

  private withRim(source: Exclude<PixelSource, Drawing>): HTMLCanvasElement {
    const { scratch } = this;
    const { width, height } = source;
    scratch.canvas.width = width + 2 * RIM;
    scratch.canvas.height = height + 2 * RIM;
    // First stretch the image over the whole canvas, so that the rim repeats the image's edge.
    scratch.imageSmoothingEnabled = false;
    scratch.drawImage(source, 0, 0, width + 2 * RIM, height + 2 * RIM);
    scratch.clearRect(RIM, RIM, width, height);
    scratch.drawImage(source, RIM, RIM);
    return scratch.canvas;
  }

  private drawBatches(): void {
    const { gl, geometry, shader, state, imagesPerBatch } = this;
    for (const [index, { images, mask, colorMatrix, erases, firstQuad, quads }] of this.batches.entries()) {
      const firstUnit = (index % this.turns) * (imagesPerBatch + 2);
      this.useUnitsFrom(firstUnit);
      gl.texture.bind(this.shelfSource, firstUnit);
      // Texture slots that this batch doesn't need may keep their old textures: none of its vertices refers to them.
      let unit = firstUnit + 1;
      for (const image of images) gl.texture.bind(this.sourceOf(image), unit++);
      if (mask) gl.texture.bind(this.sourceOf(mask), firstUnit + imagesPerBatch + 1);
      if (colorMatrix && colorMatrix !== this.shownColorMatrix) this.setColorMatrix(colorMatrix);
      state.blendMode = erases ? 'erase' : 'normal';
      gl.encoder.draw({ geometry, shader, state, size: quads * 6, start: firstQuad * 6 });
    }
  }

  private useUnitsFrom(first: number): void {
    if (this.unitsOfSlots[0] === first) return;
    for (let slot = 0; slot < this.unitsOfSlots.length; slot++) this.unitsOfSlots[slot] = first + slot;
    this.units.update();
  }

  private setColorMatrix(matrix: ColorMatrix): void {
    for (let row = 0; row < 4; row++) {
      this.colorMatrix.set(matrix.slice(row * 5, row * 5 + 4), row * 4);
      this.colorOffset[row] = matrix[row * 5 + 4] ?? 0;
    }
    this.shownColorMatrix = matrix;
    this.uniforms.update();
  }

  private sourceOf(pixels: Pixels): TextureSource {
    if (!pixels.source) return Texture.EMPTY.source;
    const known = this.sources.get(pixels);
    if (known?.autoGenerateMipmaps === pixels.shrinks) return known;
    known?.destroy();
    const source = new TextureSource({
      resource: 'draw' in pixels.source ? pixelsOf(pixels.source) : pixels.source,
      autoGenerateMipmaps: pixels.shrinks,
      autoGarbageCollect: true,
    });
    source.uploadMethodId = 'image';
    this.sources.set(pixels, source);
    pixels.onDestroy = () => {
      source.destroy();
      this.sources.delete(pixels);
    };
    return source;
  }
}
