import { TestBed } from '@angular/core/testing';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { NavigationProvider } from '../../providers/screen/navigation';
import { RemarksModalPage } from './remarks-modal-page';

async function open(selectdData: string) {
  const close = vi.fn();
  const showToast = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      { provide: NavigationProvider, useValue: { close } },
      { provide: AppManagerProvider, useValue: { showToast } },
    ],
  });
  const fixture = TestBed.createComponent(RemarksModalPage);
  fixture.componentRef.setInput('selectdData', selectdData);
  await fixture.whenStable();
  const page: HTMLElement = fixture.nativeElement;
  return {
    showToast,
    press: async (text: string) => {
      const buttons = [...page.querySelectorAll<HTMLElement>('button, ion-button, label')];
      buttons.find(({ textContent }) => textContent.trim() === text)?.click();
      await fixture.whenStable();
    },
    type: (text: string) => {
      const field = page.querySelector('text-field input') as HTMLInputElement;
      field.value = text;
      field.dispatchEvent(new Event('input'));
    },
    answer: () => close.mock.lastCall?.[1],
  };
}

describe('RemarksModalPage', () => {
  it.each([
    ['Checked during dry-dock, Confirmed by visual check, Paint flakes', undefined],
    ['Confirmed by visual check,Checked during dry-dock', 'Checked during dry-dock, Confirmed by visual check'],
    ['', ''],
  ])('hands "%s" back as it came, usual remarks first', async (given, expected = given) => {
    const page = await open(given);
    await page.press('Save');
    expect(page.answer()).toBe(expected);
  });

  it('collects what is ticked and typed, the last text too, and takes out what is pressed again', async () => {
    const page = await open('Confirmed by visual check, Old');
    await page.press('Old');
    await page.press('Checked during dry-dock');
    page.type('Behind panel');
    await page.press('Add');
    page.type('Painted over');
    await page.press('Save');
    expect(page.answer()).toBe('Confirmed by visual check, Checked during dry-dock, Behind panel, Painted over');
  });

  it('refuses other alphabets without losing them, and gives no answer on "Cancel"', async () => {
    const page = await open('Old');
    page.type('Schäden');
    await page.press('Save');
    expect(page.showToast).toHaveBeenCalledWith('Please use only english characters in remarks', 'bottom');
    expect(page.answer()).toBeUndefined();
    await page.press('Cancel');
    expect(page.answer()).toBeUndefined();
  });
});
