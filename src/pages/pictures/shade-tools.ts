import { Component, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { close, trashOutline } from 'ionicons/icons';
import type { Size } from '../../providers/files/picture-size';

addIcons({ close, trashOutline });

/** Changes the size of a shaded box, or deletes it. */
@Component({
  selector: 'shade-tools',
  imports: [IonButton, IonIcon],
  template: `
    <ion-button fill="outline" color="danger" aria-label="Delete" (click)="deleted.emit()">
      <ion-icon slot="icon-only" name="trash-outline" aria-hidden="true" />
    </ion-button>
    <div class="sides">
      @for (side of SIDES; track side.name) {
        <div class="side">
          <label [for]="side.name">{{ side.label }}</label>
          <output [for]="side.name">{{ size()[side.name].toFixed() }}</output>
          <div class="scale">
            40
            <input
              type="range"
              min="40"
              max="400"
              [id]="side.name"
              [value]="size()[side.name]"
              (input)="change(side.name, $event)"
            />
            400
          </div>
        </div>
      }
    </div>
    <ion-button fill="outline" aria-label="Close" (click)="closed.emit()">
      <ion-icon slot="icon-only" name="close" aria-hidden="true" />
    </ion-button>
  `,
  styleUrl: './shade-tools.scss',
})
export class ShadeTools {
  /** In pixels of the marking area. */
  readonly size = input.required<Size>();
  readonly resized = output<Partial<Size>>();
  readonly deleted = output();
  readonly closed = output();

  protected readonly SIDES = [
    { name: 'width', label: 'Shade Width' },
    { name: 'height', label: 'Shade Height' },
  ] as const;

  protected change(side: keyof Size, event: Event): void {
    this.resized.emit({ [side]: (event.target as HTMLInputElement).valueAsNumber });
  }
}
