import { Component, OnInit, computed, inject, input, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { pointInDrawing } from '../../components/pictures/point-in-drawing';
import { PageHeader } from '../../components/screen/page-header';
import type { Box } from '../../providers/pictures/marks';
import { HANDLES, Handle, handleAt, stretched } from '../../providers/pictures/stretched-box';
import type { Point } from '../../providers/pictures/zoom';
import { AppManagerProvider } from '../../providers/screen/app-manager';

interface ColouredBox extends Box {
  readonly fill: string;
}

const NEW_BOX = { width: 35, height: 35, fill: 'rgba(151, 200, 252,0.4)' };

/** A picture under boxes that the user adds by a double click, moves and stretches. Nothing of it is stored. */
@Component({
  selector: 'shadeimage-page',
  imports: [IonContent, PageHeader],
  templateUrl: './shadeimage-page.html',
  styleUrl: './shadeimage-page.scss',
})
export class ShadeimagePage implements OnInit {
  readonly image = input('');

  private readonly appManager = inject(AppManagerProvider);
  protected readonly HANDLES = HANDLES;
  protected readonly handleAt = handleAt;

  protected readonly address = computed(() => this.image().replaceAll(' ', '_'));
  /** The later ones lie on top. */
  protected readonly boxes = signal<readonly ColouredBox[]>([
    { x: 260, y: 70, width: 60, height: 65, fill: 'rgba(0,205,0,0.7)' },
    { x: 240, y: 120, width: 40, height: 40, fill: 'rgba(2,165,165,0.7)' },
    { x: 45, y: 60, width: 25, height: 25, fill: 'rgba(150,150,250,0.7)' },
  ]);
  private readonly selectedIndex = signal(-1);
  protected readonly selected = computed(() => this.boxes()[this.selectedIndex()]);
  /** What becomes of the selected box as the pointer moves. */
  private drag?: (to: Point) => Box;

  ngOnInit(): void {
    if (!this.image()) void this.appManager.returnUserToHomePage();
  }

  /** Takes the box, or with -1 none. */
  protected take(index: number, event: PointerEvent): void {
    event.stopPropagation();
    this.selectedIndex.set(index);
    const box = this.selected();
    const from = pointInDrawing(event);
    this.drag = box && ((to) => ({ ...box, x: box.x + to.x - from.x, y: box.y + to.y - from.y }));
  }

  protected stretch(box: Box, handle: Handle, event: PointerEvent): void {
    event.stopPropagation();
    this.drag = (to) => stretched(box, handle, to);
  }

  protected move(event: PointerEvent): void {
    const changed = this.drag?.(pointInDrawing(event));
    if (!changed) return;
    this.boxes.update((boxes) =>
      boxes.map((box, index) => (index === this.selectedIndex() ? { ...box, ...changed } : box)),
    );
  }

  protected release(): void {
    this.drag = undefined;
  }

  protected add(event: MouseEvent): void {
    const { x, y } = pointInDrawing(event);
    const corner = { x: x - NEW_BOX.width / 2, y: y - NEW_BOX.height / 2 };
    this.boxes.update((boxes) => [...boxes, { ...corner, ...NEW_BOX }]);
  }
}
