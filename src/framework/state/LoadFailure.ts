/*
 * Builds a message panel over a dark veil from plain shapes and text. `show` closes the host's
 * loading view and puts the panel on the stage, and each resize of the stage then places it again.
 * It stays until `close` runs, called by its own button or by the owner that kept the instance
 * from `show`.
 */
import { Container, host, Shape, stage, TextField } from '#engine';
import { assign } from '#engine/assign';

const WIDTH = 560;
const HEIGHT = 340;

function line(text: string, y: number, size: number, color: number): TextField {
  return assign(new TextField(text, { size, color, align: 'center' }), { y, width: WIDTH });
}

/**
 * Tells the player that loading has failed, and offers another try. It uses no pictures, since these may be what is
 * missing.
 */
export class LoadFailure extends Container {
  private readonly veil = this.addChild(new Shape());
  private readonly panel = this.addChild(new Container());

  constructor(message: string, retry: () => void) {
    super();
    this.name = 'loadFailure';
    this.touchable = true;
    this.panel.addChild(
      new Shape()
        .roundRect(0, 0, WIDTH, HEIGHT, 20, { fill: 0x8c1f1a, stroke: 0xd9b45b, lineWidth: 4 })
        .roundRect(16, 16, WIDTH - 32, HEIGHT - 32, 10, { fill: 0xf1e3c2, stroke: 0xd9b45b, lineWidth: 2 }),
    );
    this.panel.addChild(line(message, 68, 34, 0x8c1f1a));
    this.panel.addChild(line('请检查网络后重试', 132, 24, 0x4a2c17));
    const button = this.panel.addChild(assign(new Container(), { name: 'retryBtn', touchable: true }));
    button.addChild(new Shape().roundRect(170, 210, 220, 72, 14, { fill: 0xe6bf5e, stroke: 0x8c5a1a, lineWidth: 3 }));
    button.addChild(line('重试', 230, 28, 0x5a2408));
    button.on('tap', () => {
      // Close first: `retry` can fail as well, and then shows a new panel of its own.
      this.close();
      retry();
    });
    stage.on('resize', this.place, this);
    this.place();
  }

  static show(message: string, retry: () => void): LoadFailure {
    host.closeLoadingView();
    return stage.addChild(new LoadFailure(message, retry));
  }

  /**
   * Can run twice, since LoadCtrl keeps its reference after a tap on the button. Without
   * `offOwner`, the stage would go on calling `place` for a removed panel.
   */
  close(): void {
    stage.offOwner(this);
    this.removeFromParent();
  }

  private place(): void {
    this.veil.clear().rect(0, 0, stage.width, stage.height, { fill: 0x1d1613, alpha: 0.8 });
    this.panel.x = (stage.width - WIDTH) / 2;
    this.panel.y = (stage.height - HEIGHT) / 2;
  }
}
