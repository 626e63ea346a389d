import {
  Injectable,
  InjectionToken,
  Injector,
  Type,
  computed,
  inject,
  reflectComponentType,
  runInInjectionContext,
  signal,
} from '@angular/core';
import type { PageName, PageParameters, ResultOf } from '../../models/page-parameters';
import { Focus } from './focus';

/**
 * Turns a page's registry name into its component, fetching the code on first use; `undefined` when it can't be had. The
 * user is told of that, unless the code is only fetched ahead.
 */
export type PageLoader = (name: PageName, isAhead?: 'ahead') => Promise<Type<unknown> | undefined>;

export const PAGE_LOADER = new InjectionToken<PageLoader>('PAGE_LOADER');

type ParametersOf<N extends PageName> = PageParameters[N] extends undefined ? [] : [parameters: PageParameters[N]];
type DialogParametersOf<N extends PageName> = PageParameters[N] extends undefined
  ? [parameters?: undefined, options?: ModalOptions]
  : [parameters: PageParameters[N], options?: ModalOptions];

interface PageView {
  readonly element?: HTMLElement;
  readonly params?: Record<string, unknown>;
}

/** What the root stack offers; the `ion-nav` element of the root component. */
export interface PageStack {
  push(component: Type<unknown>, inputs: Record<string, unknown>): Promise<boolean>;
  setRoot(component: Type<unknown>, inputs: Record<string, unknown>): Promise<boolean>;
  removeIndex(index: number, count?: number): Promise<boolean>;
  insertPages(index: number, pages: OverlayContent[]): Promise<boolean>;
  getByIndex(index: number): Promise<PageView | undefined>;
  getActive(): Promise<PageView | undefined>;
}

interface PreparedPage {
  readonly component: Type<unknown>;
  readonly inputs: Record<string, unknown>;
}

interface OverlayContent {
  readonly component: Type<unknown>;
  readonly componentProps: Record<string, unknown>;
}

/** A page on the stack, as it can be opened again. */
export interface OpenedPage {
  readonly name: PageName;
  readonly inputs: object;
}

interface ModalOptions {
  readonly cssClass?: string;
  /** Whether a tap beside the dialog closes it; true unless told otherwise. */
  readonly backdropDismiss?: boolean;
  /** Closes the dialog from outside. */
  readonly signal?: AbortSignal;
}

/** Somebody waits for what the page hands back when it closes. */
interface Visit {
  readonly inputs: Record<string, unknown>;
  readonly closed: (result: unknown) => void;
  result?: unknown;
}

const APP_NAME = 'Vantor IHM';

const OVERLAY = 'ion-modal, ion-popover';

/** Of a dialog: the cursor stands there from the beginning, unless a file is to be chosen first. */
const FIRST_FIELD = 'dialog-frame :is(input, textarea):enabled:not([type="file"], .field ~ .field *)';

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
  private readonly focus = inject(Focus);
  private readonly names = new WeakMap<object, PageName>();
  private readonly opening = new Set<string>();
  private stack?: PageStack;
  private lastChange: Promise<unknown> = Promise.resolve();
  private rootRequests = 0;
  private visits: readonly Visit[] = [];
  /** What dialogs hand back unless they close with something else. */
  private readonly answers = new WeakMap<HTMLElement, unknown>();

  /** The pages on the stack, the one in view last. */
  readonly pages = signal<readonly PageName[]>([]);
  /** How many dialogs and popovers lie over them. */
  readonly overlays = signal(0);
  /** The side menu tells. */
  readonly isMenuOpen = signal(false);
  /** Whether there is something to go back from. */
  readonly isAway = computed(
    () => this.pages().length + this.overlays() > 1 || this.isMenuOpen() || !HOME_PAGES.includes(this.pages()[0]),
  );
  /** How many pages are to open as soon as their code is there. */
  readonly awaited = signal(0);
  /** Whether a page is coming or going: what can wait doesn't hold it up. */
  readonly isMoving = signal(false);

  useStack(stack: PageStack): void {
    this.stack = stack;
  }

  /** Opens the page on top of the others; completes when it is open. */
  async push<N extends PageName>(name: N, ...[parameters]: ParametersOf<N>): Promise<void> {
    await this.open(name, parameters);
  }

  /** Opens the page on top of the others; completes with what it hands back when it closes. */
  async visit<N extends PageName>(name: N, ...[parameters]: ParametersOf<N>): Promise<ResultOf<N>> {
    const inputs = await this.open(name, parameters);
    if (!inputs) return undefined;
    return new Promise((closed) => {
      const visit = { inputs, closed: closed as Visit['closed'] };
      this.visits = [...this.visits, visit];
    });
  }

  /** Opens the page in place of the one in view, which stays when the new one can't be had. */
  async replace<N extends PageName>(name: N, ...[parameters]: ParametersOf<N>): Promise<void> {
    const former = (await this.stack?.getActive())?.element;
    if (await this.open(name, parameters)) await this.remove(async () => former);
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

  /** The pages between the root and the one that holds the element, with that one. */
  async pathTo(element: HTMLElement): Promise<OpenedPage[]> {
    const views = this.stack ? await viewsOf(this.stack) : [];
    const path = views.slice(1, views.findIndex((view) => view.element?.contains(element)) + 1);
    return path.flatMap(({ params: inputs }) => {
      const name = this.nameOf(inputs);
      return name && inputs ? { name, inputs } : [];
    });
  }

  /** What the page begins with when it is opened again. */
  async noteInputs(page: HTMLElement, inputs: object): Promise<void> {
    const view = this.stack && (await viewsOf(this.stack)).find(({ element }) => element === page);
    Object.assign(view?.params ?? {}, inputs);
  }

  /** Opens the pages above the root, the last one in view, unless the user has opened others meanwhile. */
  async openAll(path: readonly OpenedPage[]): Promise<void> {
    const pages = await Promise.all(path.map(({ name, inputs }) => this.prepare(name, inputs)));
    const found = pages.flatMap((page) => (page ? { component: page.component, componentProps: page.inputs } : []));
    await this.change(async (stack) => {
      const isFree = this.pages().length === 1 && this.overlays() === 0;
      if (isFree && found.length > 0 && found.length === pages.length) await stack.insertPages(1, found);
    });
  }

  /** Shows the page as a dialog; completes with what it hands back, `undefined` when it is left without an answer. */
  async openModal<N extends PageName>(name: N, ...[parameters, options = {}]: DialogParametersOf<N>) {
    const { signal, ...look } = options;
    const create = async (page: OverlayContent) => {
      const { ModalController } = await import('@ionic/angular/modal-controller');
      return runInInjectionContext(this.injector, () => new ModalController()).create({ ...page, ...look });
    };
    return this.openOverlay(name, parameters, create, signal);
  }

  /** Shows the page as a popover at the tapped element; completes like `openModal`. */
  async openPopover<N extends PageName>(name: N, parameters: PageParameters[N], event: Event) {
    const htmlAttributes = { role: 'dialog', 'aria-label': 'Choices' };
    return this.openOverlay(name, parameters, async (page) => {
      const { PopoverController } = await import('@ionic/angular/popover-controller');
      return runInInjectionContext(this.injector, () => new PopoverController()).create({
        ...page,
        event,
        htmlAttributes,
      });
    });
  }

  /** Closes exactly this page, wherever it stands, and hands `result` to its opener. Pages use `thisPage`. */
  async close(page: HTMLElement, result?: unknown): Promise<void> {
    const overlay = page.closest<HTMLIonModalElement | HTMLIonPopoverElement>(OVERLAY);
    if (overlay) return void (await overlay.dismiss(result));
    const view = this.stack && (await viewsOf(this.stack)).find(({ element }) => element === page);
    const visit = this.visits.find(({ inputs }) => inputs === view?.params);
    if (visit) visit.result = result;
    await this.remove(async () => page);
  }

  handBack(page: HTMLElement, result: unknown): void {
    const overlay = page.closest<HTMLElement>(OVERLAY);
    if (overlay) this.answers.set(overlay, result);
  }

  /** Whether the page in view holds the element, or is it. */
  async isTop(element: HTMLElement): Promise<boolean> {
    return (await this.topElement())?.contains(element) ?? false;
  }

  async topElement(): Promise<HTMLElement | undefined> {
    return (await this.stack?.getActive())?.element;
  }

  async topPage(): Promise<PageName | undefined> {
    return this.nameOf((await this.stack?.getActive())?.params);
  }

  private async open<N extends PageName>(name: N, parameters: PageParameters[N] | undefined) {
    return this.once('push', async () => {
      const page = await this.prepareForOpener(name, parameters);
      if (!page) return undefined;
      this.pages.update((pages) => [...pages, name]);
      await this.change((stack) => stack.push(page.component, page.inputs));
      return page.inputs;
    });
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

  private async openOverlay<N extends PageName>(
    name: N,
    parameters: PageParameters[N] | undefined,
    create: (page: OverlayContent) => Promise<HTMLIonModalElement | HTMLIonPopoverElement>,
    signal?: AbortSignal,
  ): Promise<ResultOf<N>> {
    const open = async () => {
      const page = await this.prepareForOpener(name, parameters);
      if (!page || signal?.aborted) return undefined;
      const overlay = await create({ component: page.component, componentProps: page.inputs });
      this.overlays.update((count) => count + 1);
      const closed = overlay.onDidDismiss<ResultOf<N>>();
      await overlay.present();
      nameDialog(overlay);
      overlay.querySelector<HTMLElement>(FIRST_FIELD)?.focus();
      if (signal?.aborted) void overlay.dismiss();
      signal?.addEventListener('abort', () => void overlay.dismiss());
      return { overlay, closed };
    };
    // A dialog that its opener can close is opened again on purpose.
    const opened = signal ? await open() : await this.once(name, open);
    if (!opened) return undefined;
    const { data } = await opened.closed;
    this.overlays.update((count) => count - 1);
    return data ?? (this.answers.get(opened.overlay) as ResultOf<N>);
  }

  /** Takes one page off the stack. The last one can't be closed: the dashboard takes its place. */
  private async remove(which: (stack: PageStack) => Promise<HTMLElement | undefined>): Promise<void> {
    const isLast = await this.change(async (stack) => {
      const views = await viewsOf(stack);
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
      this.focus.leave(await this.topElement());
      this.isMoving.set(true);
      const result = await action(this.stack).finally(() => this.isMoving.set(false));
      const views = await viewsOf(this.stack);
      this.pages.set(views.flatMap(({ params }) => this.nameOf(params) ?? []));
      this.endVisits(views);
      this.showTitle(views.at(-1)?.element);
      return result;
    });
    this.lastChange = change.catch(() => undefined);
    return change;
  }

  /** Who can't see that another page has come is told by its heading. */
  private showTitle(page: HTMLElement | undefined): void {
    const title = page?.querySelector('h1')?.textContent.trim() ?? '';
    document.title = title.includes(APP_NAME) ? APP_NAME : [title, APP_NAME].filter(Boolean).join(' – ');
    this.focus.comeTo(page);
  }

  /** Tells those who wait for a page that has gone. */
  private endVisits(views: readonly PageView[]): void {
    const isOpen = ({ inputs }: Visit) => views.some(({ params }) => params === inputs);
    const ended = this.visits.filter((visit) => !isOpen(visit));
    this.visits = this.visits.filter(isOpen);
    for (const { closed, result } of ended) closed(result);
  }

  private nameOf(params: object | undefined): PageName | undefined {
    return params && this.names.get(params);
  }

  private async prepareForOpener<N extends PageName>(name: N, parameters: PageParameters[N] | undefined) {
    const opener = await this.topElement();
    const page = await this.prepare(name, parameters);
    return opener?.isConnected === false ? undefined : page;
  }

  private async prepare(name: PageName, parameters: object | undefined): Promise<PreparedPage | undefined> {
    this.awaited.update((count) => count + 1);
    const component = await this.loadPage(name);
    this.awaited.update((count) => count - 1);
    if (!component) return undefined;
    const given: Record<string, unknown> = { pageName: name, ...parameters };
    const declared = reflectComponentType(component)?.inputs.map((input) => input.templateName) ?? [];
    const inputs = Object.fromEntries(Object.entries(given).filter(([key]) => declared.includes(key)));
    this.names.set(inputs, name);
    return { component, inputs };
  }
}

/** A dialog's title lies outside the element that a screen reader takes for the dialog. */
function nameDialog(overlay: HTMLElement): void {
  const title = overlay.querySelector('h1')?.textContent.trim();
  if (title) overlay.shadowRoot?.querySelector('[role="dialog"]')?.setAttribute('aria-label', title);
}

async function viewsOf(stack: PageStack): Promise<PageView[]> {
  const views: PageView[] = [];
  for (let view = await stack.getByIndex(0); view; view = await stack.getByIndex(views.length)) views.push(view);
  return views;
}
