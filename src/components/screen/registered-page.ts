import { NgComponentOutlet } from '@angular/common';
import { Component, effect, inject, input, signal, type Type } from '@angular/core';
import type { PageName, PageParameters } from '../../models/page-parameters';
import { PAGE_LOADER } from '../../providers/screen/navigation';

/** A page as a part of another one, in a tab for example. */
@Component({
  selector: 'registered-page',
  imports: [NgComponentOutlet],
  template: `<ng-container *ngComponentOutlet="component(); inputs: parameters()" />`,
})
export class RegisteredPage<N extends PageName> {
  readonly name = input.required<N>();
  readonly parameters = input<PageParameters[N] & Record<string, unknown>>();

  private readonly loadPage = inject(PAGE_LOADER);
  protected readonly component = signal<Type<unknown> | null>(null);

  constructor() {
    effect(() => {
      const name = this.name();
      void this.loadPage(name).then((component) => {
        if (this.name() === name) this.component.set(component ?? null);
      });
    });
  }
}
