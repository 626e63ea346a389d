import { Pipe, PipeTransform } from '@angular/core';
import { anyMatches } from './text-match';

interface ShipCard {
  shipName?: string;
  shipRegno?: string;
  shipIMONo?: string;
}

/** Ship and inspection cards whose name, register number or IMO number holds the search text. */
@Pipe({ name: 'search' })
export class SearchPipe implements PipeTransform {
  transform<T extends ShipCard>(cards: T[] | null | undefined, searchText?: string | null): T[] {
    if (!cards) return [];
    if (!searchText) return cards;
    return cards.filter((card) => anyMatches([card.shipName, card.shipRegno, card.shipIMONo], searchText));
  }
}
