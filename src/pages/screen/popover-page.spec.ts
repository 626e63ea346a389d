import { TestBed } from '@angular/core/testing';
import type { PageParameters } from '../../models/page-parameters';
import { NavigationProvider } from '../../providers/screen/navigation';
import { PopoverPage } from './popover-page';

async function open(parameters: PageParameters['PopoverPage']) {
  const close = vi.fn();
  TestBed.configureTestingModule({ providers: [{ provide: NavigationProvider, useValue: { close } }] });
  const fixture = TestBed.createComponent(PopoverPage);
  for (const [name, value] of Object.entries(parameters)) fixture.componentRef.setInput(name, value);
  await fixture.whenStable();

  const page: HTMLElement = fixture.nativeElement;
  const all = <E extends HTMLElement>(selector: string) => [...page.querySelectorAll<E>(selector)];
  const boxes = () => all<HTMLInputElement>('input');
  return {
    rows: () => all('ion-list-header, ion-item').map((row) => row.textContent.trim()),
    /** Each box with its state: "[x] Name". */
    boxes: () => boxes().map((box) => `[${box.checked ? 'x' : ' '}] ${box.labels?.[0].textContent.trim()}`),
    tick: async (index: number) => {
      boxes()[index].click();
      await fixture.whenStable();
    },
    press: (label: string) =>
      all('ion-item, ion-button')
        .find((button) => button.textContent.trim() === label)
        ?.click(),
    answer: () => close.mock.lastCall?.[1],
  };
}

describe('PopoverPage', () => {
  it('hands back the tapped text of a plain list', async () => {
    const page = await open({ dataArr: ['All Ships', 'Ships - Closed inspection'] });
    page.press('Ships - Closed inspection');
    expect(page.answer()).toBe('Ships - Closed inspection');
  });

  it('groups the filter of the maintenance records', async () => {
    const page = await open({ dataArr: ['Pending'], recordType: ['Archived'], commentArr: ['Deleted'] });
    const groups = ['Hazardous Materials', 'Pending', 'IHM Library', 'Archived', 'Comments', 'Deleted'];
    expect(page.rows()).toEqual(['All records', ...groups]);
  });

  it('ticks all at once or one by one, and hands back what is ticked', async () => {
    const page = await open({ dataArr: ['Plan', 'Photo'], showCheckboxes: true });
    page.press('Done');
    expect(page.answer()).toEqual([]);
    await page.tick(1);
    expect(page.boxes()).toEqual(['[ ] Select all', '[x] Plan', '[ ] Photo']);
    await page.tick(2);
    expect(page.boxes()).toEqual(['[x] Deselect all', '[x] Plan', '[x] Photo']);
    await page.tick(0);
    expect(page.boxes()).toEqual(['[ ] Select all', '[ ] Plan', '[ ] Photo']);
    await page.tick(0);
    page.press('Done');
    expect(page.answer()).toEqual(['Plan', 'Photo']);
  });
});
