import {
  Component,
  ElementRef,
  booleanAttribute,
  computed,
  effect,
  inject,
  input,
  output,
  signal,
  viewChild,
} from '@angular/core';
import type { Size } from '../../providers/files/picture-size';
import { AT_REST, Grip, Point, centredOn, pictureAt, zoomBetween, zoomByStep } from '../../providers/pictures/zoom';
import { PictureState } from './picture-state';

/** A finger in a glove isn't still, even when it taps. */
const TAP_SLACK = 12;
const DOUBLE_TAP = { time: 350, distance: 40, scale: 3 };
/** How far a wheel turns until the picture has grown by the factor e. */
const WHEEL_RANGE = 400;
const LINE_HEIGHT = 16;
/** The cross of those who use the keyboard moves by so much of the picture at rest. */
const CROSS_STEP = 0.02;
const CROSS_MOVES: Partial<Record<string, readonly [x: number, y: number]>> = {
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
};

export interface Tap {
  /** In parts of the picture's width and height; beside it the values lie outside 0 to 1. */
  readonly point: Point;
  readonly pictureSize: Size;
}

/**
 * A picture that fits into its place, and grows and moves under fingers, mouse and wheel. What stands inside the element
 * lies over the picture and goes with it.
 */
@Component({
  selector: 'zoom-picture',
  imports: [PictureState],
  template: `
    <div
      #frame
      class="frame"
      [class.held]="isHeld()"
      [style.--width]="size()?.width"
      [style.--height]="size()?.height"
      [style.transform]="transform()"
    >
      @if (address()) {
        <img
          draggable="false"
          decoding="async"
          [src]="address()"
          [alt]="description()"
          (load)="show($event)"
          (error)="address.set('')"
        />
      }
      <ng-content />
      @if (isTappable() && size()) {
        <div
          class="cross"
          role="application"
          tabindex="0"
          aria-label="Cross: arrow keys move it, Enter marks"
          [style.left.%]="100 * cross().x"
          [style.top.%]="100 * cross().y"
          [style.scale]="1 / zoom().scale"
          (keydown)="steer($event)"
        ></div>
      }
    </div>
    @if (!size()) {
      <picture-state [hasFailed]="address() === ''" />
    }
  `,
  styleUrl: './zoom-picture.scss',
  host: {
    '(pointerdown)': 'press($event)',
    '(pointermove)': 'move($event)',
    '(pointerup)': 'release($event)',
    '(pointercancel)': 'letGo($event)',
    '(wheel)': 'turn($event)',
  },
})
export class ZoomPicture {
  /** Its address or its content; absent as long as it is on its way, "" when it can't be had. */
  readonly picture = input.required<string | Blob | undefined>();
  /** What the picture shows, for those who can't see it. */
  readonly description = input.required<string>();
  readonly growsOnDoubleTap = input(false, { transform: booleanAttribute });
  readonly isTappable = input(false, { transform: booleanAttribute });
  readonly tapped = output<Tap>();

  private readonly view = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly frame = viewChild.required<ElementRef<HTMLElement>>('frame');
  private readonly fingers = new Map<number, PointerEvent>();
  private before = { zoom: AT_REST, grip: this.grip() };
  private isTap = false;
  private lastTap?: PointerEvent;
  private settling?: ReturnType<typeof setTimeout>;

  /** Known as soon as the picture has been loaded. */
  readonly size = signal<Size | undefined>(undefined);
  protected readonly address = signal<string | undefined>(undefined);
  protected readonly isHeld = signal(false);
  protected readonly cross = signal<Point>({ x: 0.5, y: 0.5 });
  protected readonly zoom = signal(AT_REST);
  protected readonly transform = computed(() => {
    const { scale, x, y } = this.zoom();
    return `scale(${scale}) translate(${100 * x}%, ${100 * y}%)`;
  });

  constructor() {
    effect((onCleanup) => {
      const picture = this.picture();
      if (!(picture instanceof Blob)) return this.address.set(picture);
      const address = URL.createObjectURL(picture);
      this.address.set(address);
      onCleanup(() => URL.revokeObjectURL(address));
    });
  }

  zoomByStep(step: 1 | -1): void {
    this.zoom.update((zoom) => zoomByStep(zoom, step));
  }

  protected show(event: Event): void {
    const { naturalWidth: width, naturalHeight: height } = event.target as HTMLImageElement;
    this.size.set({ width, height });
  }

  protected press(event: PointerEvent): void {
    if (!this.size() || event.button !== 0) return;
    this.view.setPointerCapture(event.pointerId);
    this.fingers.set(event.pointerId, event);
    this.isTap = this.fingers.size === 1;
    this.hold();
  }

  protected move(event: PointerEvent): void {
    const finger = this.fingers.get(event.pointerId);
    if (!finger || (this.isTap && distance(finger, event) < TAP_SLACK)) return;
    this.fingers.set(event.pointerId, event);
    if (this.isTap) this.hold();
    this.isTap = false;
    this.zoom.set(zoomBetween(this.before.zoom, this.before.grip, this.grip()));
  }

  protected release(event: PointerEvent): void {
    if (this.isTap && this.fingers.has(event.pointerId)) this.tap(event);
    this.letGo(event);
  }

  protected letGo({ pointerId }: PointerEvent): void {
    this.fingers.delete(pointerId);
    this.isTap = false;
    this.hold();
  }

  /** What fingers and mouse do on the picture, done from the keyboard. */
  protected steer(event: KeyboardEvent): void {
    const [x, y] = CROSS_MOVES[event.key] ?? [0, 0];
    const pictureSize = this.size();
    if (event.key === 'Enter' && pictureSize) this.tapped.emit({ point: this.cross(), pictureSize });
    else if (x || y) this.moveCross(x, y);
    else return;
    event.preventDefault();
  }

  protected turn(event: WheelEvent): void {
    event.preventDefault();
    const distance = event.deltaY * (event.deltaMode === WheelEvent.DOM_DELTA_LINE ? LINE_HEIGHT : 1);
    this.growAt(event, Math.exp(-distance / WHEEL_RANGE));
    this.isHeld.set(true);
    clearTimeout(this.settling);
    this.settling = setTimeout(() => this.hold(), 300);
  }

  private moveCross(x: number, y: number): void {
    const step = CROSS_STEP / this.zoom().scale;
    const within = (value: number) => Math.max(0, Math.min(value, 1));
    this.cross.update((cross) => ({ x: within(cross.x + x * step), y: within(cross.y + y * step) }));
    this.zoom.update((zoom) => centredOn(zoom, this.cross()));
  }

  private tap(event: PointerEvent): void {
    const pictureSize = this.size();
    if (pictureSize) this.tapped.emit({ point: pictureAt(this.zoom(), this.seenAt(event)), pictureSize });
    if (!this.growsOnDoubleTap()) return;
    const isSecond = this.lastTap && isDoubleTap(this.lastTap, event);
    this.lastTap = isSecond ? undefined : event;
    if (!isSecond) return;
    if (this.zoom() === AT_REST) this.growAt(event, DOUBLE_TAP.scale);
    else this.zoom.set(AT_REST);
  }

  private growAt(event: MouseEvent, factor: number): void {
    const point = this.seenAt(event);
    this.zoom.update((zoom) => zoomBetween(zoom, { ...point, spread: 1 }, { ...point, spread: factor }));
    this.hold();
  }

  /** Movements count from here on. */
  private hold(): void {
    this.before = { zoom: this.zoom(), grip: this.grip() };
    this.isHeld.set(this.fingers.size > 0);
  }

  private grip(): Grip {
    const [first, second] = [...this.fingers.values()].map((finger) => ({ finger, ...this.seenAt(finger) }));
    if (!first) return { x: 0, y: 0, spread: 1 };
    if (!second) return { x: first.x, y: first.y, spread: 1 };
    const spread = Math.max(1, distance(first.finger, second.finger));
    return { x: (first.x + second.x) / 2, y: (first.y + second.y) / 2, spread };
  }

  /** From the middle of the view, in parts of the picture's size at rest. */
  private seenAt({ clientX, clientY }: MouseEvent): Point {
    const { left, top, width, height } = this.view.getBoundingClientRect();
    const { offsetWidth, offsetHeight } = this.frame().nativeElement;
    return { x: (clientX - left - width / 2) / offsetWidth, y: (clientY - top - height / 2) / offsetHeight };
  }
}

function isDoubleTap(first: PointerEvent, second: PointerEvent): boolean {
  return second.timeStamp - first.timeStamp < DOUBLE_TAP.time && distance(first, second) < DOUBLE_TAP.distance;
}

function distance(a: MouseEvent, b: MouseEvent): number {
  return Math.hypot(a.clientX - b.clientX, a.clientY - b.clientY);
}
