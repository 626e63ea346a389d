import { ElementRef, Injectable, InjectionToken, Type, inject, reflectComponentType } from '@angular/core';
import { ModalController, PopoverController } from '@ionic/angular';
import type { PageName, PageParameters } from '../../models/page-parameters';

/** Turns a page's registry name into its component, fetching the code on first use. */
export const PAGE_LOADER = new InjectionToken<(name: PageName) => Promise<Type<unknown>>>('PAGE_LOADER');

type ParametersOf<N extends PageName> = PageParameters[N] extends undefined ? [] : [parameters: PageParameters[N]];

interface PageView {
  readonly element?: HTMLElement;
  readonly params?: Record<string, unknown>;
}

/** What the root stack offers; the `ion-nav` element of the root component. */
export interface PageStack {
  push(component: Type<unknown>, inputs: Record<string, unknown>): Promise<boolean>;
  setRoot(component: Type<unknown>, inputs: Record<string, unknown>): Promise<boolean>;
  pop(): Promise<boolean>;
  removeIndex(index: number): Promise<boolean>;
  getByIndex(index: number): Promise<PageView | undefined>;
  getActive(): Promise<PageView | undefined>;
}

export interface ModalOptions {
  readonly cssClass?: string;
  /** Whether a tap beside the dialog closes it; true unless told otherwise. */
  readonly backdropDismiss?: boolean;
}

/** Opens and closes pages by their registry names, on the root stack, as dialogs and as popovers. */
@Injectable({ providedIn: 'root' })
export class NavigationProvider {
  private readonly loadPage = inject(PAGE_LOADER);
  private readonly modals = inject(ModalController);
  private readonly popovers = inject(PopoverController);
  private readonly names = new WeakMap<object, PageName>();
  private stack?: PageStack;

  useStack(stack: PageStack): void {
    this.stack = stack;
  }

  async push<N extends PageName>(name: N, ...[parameters]: ParametersOf<N>): Promise<void> {
    const { component, inputs } = await this.prepare(name, parameters);
    await this.stack?.push(component, inputs);
  }

  /** Makes the page the only one on the stack. */
  async setRoot<N extends PageName>(name: N, ...[parameters]: ParametersOf<N>): Promise<void> {
    const { component, inputs } = await this.prepare(name, parameters);
    await this.stack?.setRoot(component, inputs);
  }

  async pop(): Promise<void> {
    await this.stack?.pop();
  }

  /** Shows the page as a dialog; completes with what it hands back, `undefined` when it is left without an answer. */
  async openModal<R, N extends PageName = PageName>(
    name: N,
    parameters?: PageParameters[N],
    options: ModalOptions = {},
  ): Promise<R | undefined> {
    const { component, inputs } = await this.prepare(name, parameters);
    const modal = await this.modals.create({ component, componentProps: inputs, ...options });
    await modal.present();
    return (await modal.onDidDismiss<R>()).data;
  }

  /** Shows the page as a popover at the tapped element; completes like `openModal`. */
  async openPopover<R, N extends PageName = PageName>(
    name: N,
    parameters: PageParameters[N],
    event: Event,
  ): Promise<R | undefined> {
    const { component, inputs } = await this.prepare(name, parameters);
    const popover = await this.popovers.create({ component, componentProps: inputs, event });
    await popover.present();
    return (await popover.onDidDismiss<R>()).data;
  }

  /** Closes exactly this page, wherever it stands; a dialog or popover hands `result` back to its opener. */
  async close(page: ElementRef<HTMLElement>, result?: unknown): Promise<void> {
    const overlay = page.nativeElement.closest<HTMLIonModalElement | HTMLIonPopoverElement>('ion-modal, ion-popover');
    if (overlay) {
      await overlay.dismiss(result);
      return;
    }
    const index = await this.indexOf(page);
    if (index >= 0) await this.stack?.removeIndex(index);
  }

  async isTop(page: ElementRef<HTMLElement>): Promise<boolean> {
    return (await this.stack?.getActive())?.element === page.nativeElement;
  }

  async topPage(): Promise<PageName | undefined> {
    const inputs = (await this.stack?.getActive())?.params;
    return inputs && this.names.get(inputs);
  }

  private async indexOf(page: ElementRef<HTMLElement>): Promise<number> {
    for (let index = 0; ; index++) {
      const view = await this.stack?.getByIndex(index);
      if (!view) return -1;
      if (view.element === page.nativeElement) return index;
    }
  }

  private async prepare<N extends PageName>(name: N, parameters: PageParameters[N] | undefined) {
    const component = await this.loadPage(name);
    const given: Record<string, unknown> = { pageName: name, ...(parameters as object | undefined) };
    const declared = reflectComponentType(component)?.inputs.map((input) => input.templateName) ?? [];
    const inputs = Object.fromEntries(Object.entries(given).filter(([key]) => declared.includes(key)));
    this.names.set(inputs, name);
    return { component, inputs };
  }
}
