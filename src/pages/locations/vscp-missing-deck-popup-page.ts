import { Component, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { DialogFrame } from '../../components/screen/dialog-frame';
import { thisPage } from '../../providers/screen/this-page';

/** Names the decks of a copied plan that the inspected ship lacks. A sister ship may be given some of them. */
@Component({
  selector: 'vscp-missing-deck-popup',
  imports: [DialogFrame, IonButton, IonCheckbox],
  templateUrl: './vscp-missing-deck-popup-page.html',
  styles: `
    .decks {
      display: grid;
    }
  `,
})
export class VSCPMissingDeckPopupPage {
  readonly missingDecks = input.required<readonly string[]>();
  readonly isSisterShip = input.required<boolean>();

  protected readonly page = thisPage<'VSCPMissingDeckPopupPage'>();
  /** The places of the ticked decks in the list, which may name one twice. */
  private readonly ticked = new Set<number>();

  protected tick(place: number, isTicked: boolean): void {
    if (isTicked) this.ticked.add(place);
    else this.ticked.delete(place);
  }

  protected continue(): void {
    void this.page.close(this.missingDecks().filter((_, place) => this.ticked.has(place)));
  }
}
