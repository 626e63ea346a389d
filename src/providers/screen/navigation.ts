import {
  ElementRef,
  Injectable,
  InjectionToken,
  Injector,
  Type,
  inject,
  reflectComponentType,
  runInInjectionContext,
  signal,
} from '@angular/core';
import type { PageName, PageParameters } from '../../models/page-parameters';

/** Turns a page's registry name into its component, fetching the code on first use; `undefined` when it can't be had. */
export const PAGE_LOADER = new InjectionToken<(name: PageName) => Promise<Type<unknown> | undefined>>('PAGE_LOADER');

type ParametersOf<N extends PageName> = PageParameters[N] extends undefined ? [] : [parameters: PageParameters[N]];

interface PageView {
  readonly element?: HTMLElement;
  readonly params?: Record<string, unknown>;
}

/** What the root stack offers; the `ion-nav` element of the root component. */
export interface PageStack {
  push(component: Type<unknown>, inputs: Record<string, unknown>): Promise<boolean>;
  setRoot(component: Type<unknown>, inputs: Record<string, unknown>): Promise<boolean>;
  removeIndex(index: number): Promise<boolean>;
  getByIndex(index: number): Promise<PageView | undefined>;
  getActive(): Promise<PageView | undefined>;
}

interface OverlayContent {
  readonly component: Type<unknown>;
  readonly componentProps: Record<string, unknown>;
}

export interface ModalOptions {
  readonly cssClass?: string;
  /** Whether a tap beside the dialog closes it; true unless told otherwise. */
  readonly backdropDismiss?: boolean;
  /** Closes the dialog from outside. */
  readonly signal?: AbortSignal;
}

/** The pages from which going back leads nowhere. */
const HOME_PAGES: readonly (PageName | undefined)[] = ['LoginPage', 'DashboardPage'];

/**
 * Opens and closes pages by their registry names, on the root stack, as dialogs and as popovers.
 *
 * A page's code may take a moment to arrive. A second tap in that time opens nothing more, and a page whose opener has
 * gone meanwhile is not shown.
 */
@Injectable({ providedIn: 'root' })
export class NavigationProvider {
  private readonly loadPage = inject(PAGE_LOADER);
  private readonly injector = inject(Injector);
  private readonly names = new WeakMap<object, PageName>();
  private readonly opening = new Set<string>();
  private stack?: PageStack;
  private lastChange: Promise<unknown> = Promise.resolve();
  private rootRequests = 0;

  /** The pages on the stack, the one in view last. */
  readonly pages = signal<readonly PageName[]>([]);
  /** How many dialogs and popovers lie over them. */
  readonly overlays = signal(0);
  /** The side menu tells. */
  readonly isMenuOpen = signal(false);
  /** How many pages are to open as soon as their code is there. */
  readonly awaited = signal(0);

  useStack(stack: PageStack): void {
    this.stack = stack;
  }

  async push<N extends PageName>(name: N, ...[parameters]: ParametersOf<N>): Promise<void> {
    await this.once('push', async () => {
      const page = await this.prepareForOpener(name, parameters);
      if (!page) return;
      this.pages.update((pages) => [...pages, name]);
      await this.change((stack) => stack.push(page.component, page.inputs));
    });
  }

  /** Makes the page the only one on the stack. Of several requests under way the latest counts. */
  async setRoot<N extends PageName>(name: N, ...[parameters]: ParametersOf<N>): Promise<void> {
    const request = ++this.rootRequests;
    const page = await this.prepare(name, parameters);
    if (page && request === this.rootRequests) await this.change((stack) => stack.setRoot(page.component, page.inputs));
  }

  /** Closes the page in view. */
  async pop(): Promise<void> {
    await this.remove(async (stack) => (await stack.getActive())?.element);
  }

  /**
   * Shows the page as a dialog; completes with what it hands back, `undefined` when it is left without an answer.
   */
  async openModal<R, N extends PageName = PageName>(
    name: N,
    parameters?: PageParameters[N],
    { signal, ...look }: ModalOptions = {},
  ): Promise<R | undefined> {
    const create = async (page: OverlayContent) => {
      const { ModalController } = await import('@ionic/angular/modal-controller');
      return runInInjectionContext(this.injector, () => new ModalController()).create({ ...page, ...look });
    };
    return this.openOverlay<R, N>(name, parameters, create, signal);
  }

  /** Shows the page as a popover at the tapped element; completes like `openModal`. */
  async openPopover<R, N extends PageName = PageName>(
    name: N,
    parameters: PageParameters[N],
    event: Event,
  ): Promise<R | undefined> {
    return this.openOverlay<R, N>(name, parameters, async (page) => {
      const { PopoverController } = await import('@ionic/angular/popover-controller');
      return runInInjectionContext(this.injector, () => new PopoverController()).create({ ...page, event });
    });
  }

  /** Closes exactly this page, wherever it stands; a dialog or popover hands `result` back to its opener. */
  async close(page: ElementRef<HTMLElement>, result?: unknown): Promise<void> {
    const overlay = page.nativeElement.closest<HTMLIonModalElement | HTMLIonPopoverElement>('ion-modal, ion-popover');
    if (overlay) await overlay.dismiss(result);
    else await this.remove(async () => page.nativeElement);
  }

  async isTop(page: ElementRef<HTMLElement>): Promise<boolean> {
    return (await this.stack?.getActive())?.element === page.nativeElement;
  }

  async topPage(): Promise<PageName | undefined> {
    const inputs = (await this.stack?.getActive())?.params;
    return inputs && this.names.get(inputs);
  }

  /** Refuses what is already being done: a second tap on the same thing. */
  private async once<R>(what: string, action: () => Promise<R>): Promise<R | undefined> {
    if (this.opening.has(what)) return undefined;
    this.opening.add(what);
    try {
      return await action();
    } finally {
      this.opening.delete(what);
    }
  }

  private async openOverlay<R, N extends PageName>(
    name: N,
    parameters: PageParameters[N] | undefined,
    create: (page: OverlayContent) => Promise<HTMLIonModalElement | HTMLIonPopoverElement>,
    signal?: AbortSignal,
  ): Promise<R | undefined> {
    const open = async () => {
      const page = await this.prepareForOpener(name, parameters);
      if (!page || signal?.aborted) return undefined;
      const overlay = await create({ component: page.component, componentProps: page.inputs });
      this.overlays.update((count) => count + 1);
      const closed = overlay.onDidDismiss<R>();
      await overlay.present();
      if (signal?.aborted) void overlay.dismiss();
      signal?.addEventListener('abort', () => void overlay.dismiss());
      return { closed };
    };
    // No tap opens what a signal closes, and the next one may have to open while the last is still on its way.
    const shown = await (signal ? open() : this.once(name, open));
    if (!shown) return undefined;
    const { data } = await shown.closed;
    this.overlays.update((count) => count - 1);
    return data;
  }

  /** Takes one page off the stack. The last one can't be closed: the dashboard takes its place. */
  private async remove(which: (stack: PageStack) => Promise<HTMLElement | undefined>): Promise<void> {
    const isLast = await this.change(async (stack) => {
      const views = await this.viewsOf(stack);
      const page = await which(stack);
      const index = views.findIndex((view) => view.element === page);
      if (views.length > 1 && index >= 0) await stack.removeIndex(index);
      return views.length === 1 && index === 0;
    });
    if (isLast && !HOME_PAGES.includes(this.pages()[0])) await this.setRoot('DashboardPage');
  }

  /** Changes the stack once earlier changes are done: it drops what it is asked for in the middle of one. */
  private change<R>(action: (stack: PageStack) => Promise<R>): Promise<R | undefined> {
    const change = this.lastChange.then(async () => {
      if (!this.stack) return undefined;
      const result = await action(this.stack);
      const views = await this.viewsOf(this.stack);
      this.pages.set(views.flatMap((view) => (view.params && this.names.get(view.params)) ?? []));
      return result;
    });
    this.lastChange = change.catch(() => undefined);
    return change;
  }

  private async viewsOf(stack: PageStack): Promise<PageView[]> {
    const views: PageView[] = [];
    for (let view = await stack.getByIndex(0); view; view = await stack.getByIndex(views.length)) views.push(view);
    return views;
  }

  private async prepareForOpener<N extends PageName>(name: N, parameters: PageParameters[N] | undefined) {
    const opener = (await this.stack?.getActive())?.element;
    const page = await this.prepare(name, parameters);
    return opener?.isConnected === false ? undefined : page;
  }

  private async prepare<N extends PageName>(name: N, parameters: PageParameters[N] | undefined) {
    this.awaited.update((count) => count + 1);
    const component = await this.loadPage(name);
    this.awaited.update((count) => count - 1);
    if (!component) return undefined;
    const given: Record<string, unknown> = { pageName: name, ...(parameters as object | undefined) };
    const declared = reflectComponentType(component)?.inputs.map((input) => input.templateName) ?? [];
    const inputs = Object.fromEntries(Object.entries(given).filter(([key]) => declared.includes(key)));
    this.names.set(inputs, name);
    return { component, inputs };
  }
}
